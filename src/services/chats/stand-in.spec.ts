import { TestBed } from '@angular/core/testing';
import { HttpBackend, HttpResponse, type HttpRequest } from '@angular/common/http';
import { RoutingService } from '@app/core/navigation/routing.service';
import { TokenService } from '@app/core/storage/token.service';
import { environment } from '@app/environments/environment';
import { DONE, NO_ANSWER } from '@app/models/common/use-case-result';
import { PushNotification } from '@app/models/notifications/push-notification';
import { PushNotificationType as Type } from '@app/models/notifications/push-notification-type';
import { provideCore, signIn, until } from '@app/testing/core';
import { standInAddress, startStandIn } from '@app/testing/stand-in';
import { firstValueFrom, from, type Observable } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { NotificationsService } from '../notifications/notifications.service';
import { ChatsService } from './chats.service';

const IDS = { marta: 1201, leo: 1202, emma: 1203 };

startStandIn();

const control = (command: object) => fetch(`${standInAddress()}__control`, { method: 'POST', body: JSON.stringify(command) });

/** Sends the app's requests to the running stand-in. */
async function forward({ body, method, urlWithParams }: HttpRequest<unknown>) {
  const address = urlWithParams.replace(environment.apiUrl, `${standInAddress()}api/`);
  const reply = await fetch(address, { method, body: new URLSearchParams(String(body)) });
  return new HttpResponse({ status: 200, body: await reply.json() });
}

async function enter(username: keyof typeof IDS): Promise<void> {
  const { u, p, version } = environment.apiCredentials;
  const body = new URLSearchParams({ u, p, app_version: version, username, password: `${username}-2027` });
  const { data } = await (await fetch(`${standInAddress()}api/users/checkUser.php`, { method: 'POST', body })).json();
  signIn({ idUser: IDS[username], idApplication: 50441501, username });
  TestBed.inject(TokenService).setSportTokens(data.token, data.recovery_token);
}

const ask = <T>(request: Observable<T>) => firstValueFrom(request);

beforeEach(async () => {
  const backend = { provide: HttpBackend, useValue: { handle: (request: HttpRequest<unknown>) => from(forward(request)) } };
  TestBed.configureTestingModule({ providers: provideCore({}, backend) });
  await enter('marta');
});

describe('conversations', () => {
  const chats = () => TestBed.inject(ChatsService);

  it('come with the unread ones first, then those that have just begun', async () => {
    const list = await ask(chats().getMyChats());
    expect(list?.map(({ idChat, totalUnreadMessages }) => [idChat, totalUnreadMessages])).toEqual([
      [803, 2],
      [801, 1],
      [805, 1],
      [804, 0],
      [802, 0],
    ]);
    expect(list?.[3].lastMessageInfo).toBeNull();
    const groups = await Promise.all([801, 803, 805].map((id) => ask(chats().getChat(id))));
    expect(groups.map((chat) => chat?.isGroupChat())).toEqual([false, true, true]);
  });

  it('reach the other member, who has read them once they are open', async () => {
    const idChat = (await chats().createChat(`${IDS.marta}, ${IDS.emma}`)).idChat!;
    expect(await chats().sendMessage(idChat, '<b>Hola</b>')).toEqual(DONE);
    expect(await chats().createChat(`${IDS.marta}, ${IDS.emma}`)).toEqual({ ...DONE, idChat });
    await enter('emma');
    const unread = async () => (await ask(chats().getMyChats()))?.find((chat) => chat.idChat === idChat)?.totalUnreadMessages;
    expect(await unread()).toBe(1);
    expect((await ask(chats().getChat(idChat)))?.messages).toMatchObject([{ idUser: IDS.marta, text: '<b>Hola</b>' }]);
    expect(await unread()).toBe(0);
  });

  it('begin once, also when the answer gets lost', async () => {
    await control({ for: 'conversations/createConversation.php', lost: true, times: 1 });
    const users = `${IDS.marta}, ${IDS.emma}`;
    expect(await chats().createChat(users)).toEqual(NO_ANSWER);
    const idChat = chats().findChatOf(users, (await ask(chats().getMyChats()))!);
    expect(idChat).toBeGreaterThan(805);
    expect(await chats().createChat(users)).toEqual({ ...DONE, idChat });
  });

  it('tell a refusal from no answer', async () => {
    expect((await chats().sendMessage(99, 'Hola')).message).toBe('error.8');
    expect((await chats().createChat(`${IDS.marta}, 99`)).message).toBe('error.8');
    await control({ body: null });
    expect([await ask(chats().getMyChats()), await chats().sendMessage(801, 'Hola')]).toEqual([null, NO_ANSWER]);
  });
});

describe('notices', () => {
  const notices = () => TestBed.inject(NotificationsService);

  it('come newest first, with a picture where they have one, and are gone once they are read', async () => {
    const list = await ask(notices().getAllUnreadNotifications());
    expect(list?.map(({ type, img }) => [type, img.replace(standInAddress(), '')])).toEqual([
      [Type.BOOKING_REMINDER, 'no_image'],
      [Type.CONVERSATION, 'no_image'],
      [Type.POST, 'public/pictures/padel.svg'],
    ]);
    expect(await notices().markAsOpen(list![0].id)).toEqual(DONE);
    expect(await ask(notices().getNumberOfUnread())).toBe(2);
    await control({ for: 'notifications/setAllNotificationsAsRead.php', body: { status: 400, error: 5 }, times: 1 });
    expect((await notices().markAllAsRead()).message).toBe('error.8');
    expect(await notices().markAllAsRead()).toEqual(DONE);
    expect(await ask(notices().getAllUnreadNotifications())).toEqual([]);
    await control({ body: null });
    expect(await ask(notices().getNumberOfUnread())).toBeNull();
  });

  it('offer a place that is held for a quarter of an hour, and say when the turn has passed', async () => {
    const offer = async () => (await ask(notices().getAllUnreadNotifications()))![0];
    await control({ user: 'marta', holdPlace: 502 });
    const { extraParams, type } = await offer();
    expect([type, extraParams?.['id_activity_calendar'], extraParams?.['max_seconds']]).toEqual([
      Type.WAITING_LIST_ENROLMENT,
      502,
      900,
    ]);
    expect(extraParams?.['seconds']).toBeGreaterThan(800);
    await control({ user: 'marta', holdPlace: 502, seconds: 0.1 });
    await until(async () => expect((await offer()).type).toBe(Type.WAITING_LIST_EXPIRED));
  });

  it.each([
    ['conversation', { id_conversation: '801' }, 'goToMessage', [801]],
    ['my-courses', null, 'goToCoursesList', []],
    ['confirm-activity', { id_activity_calendar: 500 }, 'goToSession', [500]],
    ['documents', [1, 2], 'goToSelectedDocument', [[1, 2]]],
    ['documents', {}, 'goToDocuments', []],
    ['whiteboard', { id_wod: 7 }, 'goToWodDetails', [7]],
    ['not known yet', null, 'goToDashboard', []],
  ] as const)('lead from "%s" with %j to %s', (pageRedirect, extraParams, way, state) => {
    const go = vi.spyOn(TestBed.inject(RoutingService), way).mockReturnValue();
    notices().goToItsView(PushNotification.of({ pageRedirect, extraParams }));
    expect(go).toHaveBeenCalledExactlyOnceWith(...(state as []));
  });
});
