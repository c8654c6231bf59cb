import { DialogService } from '@app/core/feedback/dialog.service';
import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { UserDetails } from '@app/models/accounts/user-details';
import { AppData } from '@app/models/center/app-data';
import { Chat, type ChatMessage } from '@app/models/chats/chat';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, NO_ANSWER, NOT_DONE, type UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitiesService } from '@app/services/activities/activities.service';
import { ChatsService } from '@app/services/chats/chats.service';
import { UsersService } from '@app/services/users/users.service';
import { provideCore, signIn, toaster, until } from '@app/testing/core';
import { firstValueFrom, of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ConversationComponent } from './conversation.component';

const MARTA = 3;
const LEO = 4;
const getChat = vi.fn();
const sendMessage = vi.fn();
const sendToSession = vi.fn();

const said = (idUser: number, text: string, timestamp = '2026-05-04 10:00:00'): ChatMessage => ({ idUser, text, timestamp });
const chatOf = (...messages: ChatMessage[]) =>
  Chat.of({ title: 'Leo', users: [{ idUser: LEO, fullName: 'Leo', avatar: '' }], messages });

beforeEach(() => {
  for (const mock of [getChat, sendMessage, sendToSession]) mock.mockReset();
  getChat.mockReturnValue(of(chatOf(said(LEO, 'Hi'))));
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: ChatsService, useValue: { getChat, sendMessage } },
      { provide: ActivitiesService, useValue: { sendMessage: sendToSession } },
    ),
  });
});

async function open(privacy: { allowMessages?: boolean; showName?: boolean } = {}, idActivityCalendar?: number) {
  const privacySettings = { ...new UserDetails().privacySettings, allowMessages: true, showName: true, ...privacy };
  signIn({ idUser: MARTA, privacySettings });
  TestBed.inject(UsersService).setPrivacyWarningShown(true);
  const fixture = TestBed.createComponent(ConversationComponent);
  fixture.componentRef.setInput('idChat', 801);
  fixture.componentRef.setInput('idActivityCalendar', idActivityCalendar);
  const host: HTMLElement = fixture.nativeElement;
  await until(() => expect(host.querySelector('.bar')).not.toBeNull());
  const field = host.querySelector('textarea');
  const type = (text: string) => {
    field!.value = text;
    field!.dispatchEvent(new Event('input'));
  };
  const send = async (text: string) => {
    type(text);
    await fixture.whenStable();
    host.querySelector<HTMLButtonElement>('.new button')!.click();
  };
  const texts = () => [...host.querySelectorAll('.text')].map(({ textContent }) => textContent);
  return { fixture, host, field, type, send, texts };
}

it('shows a sent message as text, and keeps what was typed meanwhile', async () => {
  const answer = new Subject<UseCaseResult>();
  sendMessage.mockReturnValue(firstValueFrom(answer));
  const { field, host, send, texts, type } = await open();
  await send(' <b>Yes</b>');
  // Before the next key.
  expect(field!.value).toBe('');
  await until(() => expect(host.querySelector('.sending')).not.toBeNull());
  expect([field!.value, texts(), host.querySelectorAll('time').length]).toEqual(['', ['Hi', ' <b>Yes</b>'], 1]);
  type('And');
  // The conversation is loaded again, but the message is there before that.
  getChat.mockReturnValue(new Subject());
  answer.next(DONE);
  await until(() => expect(host.querySelectorAll('time')).toHaveLength(2));
  expect(texts()).toEqual(['Hi', ' <b>Yes</b>']);
  expect(field!.value).toBe('And');
  expect(sendMessage).toHaveBeenCalledExactlyOnceWith(801, ' <b>Yes</b>');
});

it('writes the time of the centre beside a sent message, as the server does', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 4, 18, 30) });
  ApplicationService.setAppData(AppData.of({ msDiffBetweenLocalAndCenterTime: 6 * 3_600_000 }));
  sendMessage.mockResolvedValue(DONE);
  const { host, send } = await open();
  getChat.mockReturnValue(new Subject());
  await send('Yes');
  await until(() => expect([...host.querySelectorAll('time')].at(-1)?.textContent).toBe('12:30'));
});

it.each([
  ['has arrived', chatOf(said(LEO, 'Hi'), said(MARTA, 'Yes'), said(MARTA, 'Yes')), '', undefined],
  ['has not arrived, unlike the same one before', chatOf(said(LEO, 'Hi'), said(MARTA, 'Yes')), 'Yes', 'message_not_sent'],
])('looks for a message without an answer, which %s', async (_, now, typed, problem) => {
  getChat.mockReturnValue(of(chatOf(said(LEO, 'Hi'), said(MARTA, 'Yes'))));
  const { field, host, send, texts } = await open();
  sendMessage.mockResolvedValue(NO_ANSWER);
  getChat.mockReturnValue(of(null));
  const lookAgain = vi.spyOn(TestBed.inject(DialogService), 'showConfirmationMessage').mockImplementation(async () => {
    await until(() => expect(texts()).toEqual(['Hi', 'Yes', 'Yes']));
    getChat.mockReturnValue(of(now));
    return true;
  });
  await send('Yes');
  await until(() => expect(lookAgain).toHaveBeenCalled());
  await until(() => expect([field!.value, host.querySelector('.problem')?.textContent]).toEqual([typed, problem]));
  expect(sendMessage).toHaveBeenCalledOnce();
});

it.each([
  ['is told, and finds it in the field again', NOT_DONE, 'Late\nAnd', 'message_not_sent', 1],
  ['finds it among the others', DONE, 'And', undefined, 0],
])('who has left before a message was sent %s', async (_, result, typed, problem, told) => {
  const answer = new Subject<UseCaseResult>();
  sendMessage.mockReturnValue(firstValueFrom(answer));
  const left = await open();
  await left.send('Late');
  await until(() => expect(left.texts()).toEqual(['Hi', 'Late']));
  left.fixture.destroy();
  const { field, host, texts, type } = await open();
  await until(() => expect(texts()).toEqual(['Hi', 'Late']));
  expect(host.querySelector('.sending')).not.toBeNull();
  type('And');
  if (!told) getChat.mockReturnValue(of(chatOf(said(LEO, 'Hi'), said(MARTA, 'Late'))));
  answer.next(result);
  await until(() => expect(host.querySelector('.sending')).toBeNull());
  expect([field!.value, host.querySelector('.problem')?.textContent]).toEqual([typed, problem]);
  await until(() => expect(texts()).toEqual(told ? ['Hi'] : ['Hi', 'Late']));
  expect(toaster.showErrorMessage.mock.calls).toEqual(told ? [['message_waits']] : []);

  // Whoever signs in next finds nothing.
  sessionIdentity.renew();
  expect((await open()).field!.value).toBe('');
});

it('sends no more than the server takes, and keeps the rest in the field', async () => {
  sendMessage.mockReturnValue(new Promise(() => undefined));
  const { field, host, send } = await open();
  await send(`${'a'.repeat(1500)}b`);
  await until(() => expect(host.querySelector('.sending')).not.toBeNull());
  expect([field!.value, sendMessage.mock.lastCall?.[1].length]).toEqual(['b', 1500]);
});

it('keeps a refused message, and sends it to the people of a session', async () => {
  sendToSession.mockResolvedValueOnce({ success: ResponseStatus.API_ERROR, message: 'Refused' }).mockResolvedValueOnce(DONE);
  const { field, host, send, texts } = await open({}, 500);
  await send('Yes');
  await until(() => expect(host.querySelector('.problem')?.textContent).toBe('message_not_sent'));
  expect([field!.value, texts()]).toEqual(['Yes', ['Hi']]);
  getChat.mockReturnValue(of(chatOf(said(LEO, 'Hi'), said(MARTA, 'Yes'))));
  await send('Yes');
  await until(() => expect(texts()).toEqual(['Hi', 'Yes']));
  expect(sendToSession).toHaveBeenLastCalledWith(500, 'Yes');
});

it.each([
  [{}, undefined, true],
  [{ allowMessages: false }, undefined, false],
  [{ showName: false }, undefined, true],
  [{ showName: false }, 500, false],
])('with %o in the chat of session %s, the member may write: %s', async (privacy, idSession, mayWrite) => {
  const { field } = await open(privacy, idSession);
  expect(field !== null).toBe(mayWrite);
});

it('begins a new day after midnight, and keeps a message without a time where it came', async () => {
  const times = ['2026-05-04 23:59:00', '', '2026-05-05 00:01:00', '2026-05-05 00:02:00'];
  getChat.mockReturnValue(of(chatOf(...times.map((time, index) => said(LEO, String(index), time)))));
  const { host } = await open();
  const days = [...host.querySelectorAll('section')].map((day) => day.querySelectorAll('message-card').length);
  expect(days).toEqual([2, 2]);
});
