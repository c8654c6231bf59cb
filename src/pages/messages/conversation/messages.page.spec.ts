import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { Chat } from '@app/models/chats/chat';
import { ChatsService } from '@app/services/chats/chats.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { messagesRoutes } from '../messages.routes';

it('shows the conversation of a notice that is opened over another one, without what was typed there', async () => {
  const getChat = (idChat: number) => of(Chat.of({ title: `Chat ${idChat}` }));
  const providers = provideCore({}, { provide: ChatsService, useValue: { getChat } }, provideRouter(messagesRoutes));
  TestBed.configureTestingModule({ providers });
  const { privacySettings } = signIn();
  signIn({ privacySettings: { ...privacySettings, allowMessages: true } });
  const harness = await RouterTestingHarness.create();
  const page = () => harness.routeNativeElement!;

  TestBed.inject(RoutingService).goToMessage(801);
  await until(() => expect(page().querySelector('h1')?.textContent).toBe('Chat 801'));
  const field = page().querySelector('textarea')!;
  field.value = 'For 801';
  field.dispatchEvent(new Event('input'));

  TestBed.inject(RoutingService).goToMessage(802);
  await until(() => expect(page().querySelector('h1')?.textContent).toBe('Chat 802'));
  expect(page().querySelector('textarea')?.value).toBe('');
});
