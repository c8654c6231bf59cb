import { TestBed } from '@angular/core/testing';
import { LoginAccount } from '@app/models/accounts/login-account';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { AppModule, type AppData } from '@app/models/center/app-data';
import { provideScriptedDevice, ScriptedDevice } from '@app/testing/device';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { ApiResultMarker } from '../api/api.enumerations';
import { ApiService, type ApiResult } from '../api/api.service';
import { DialogService } from '../feedback/dialog.service';
import { errorAgent } from '../monitoring/error-agent';
import { RoutingService } from '../navigation/routing.service';
import { AccountsService } from '../session/accounts.service';
import { center } from '../session/center-record';
import { NotificationsManager } from './notifications-manager.service';

const USER = { idUser: 7, idApplication: 3 };
const NOWHERE = { street: '', town: '', postalCode: '', country: '' };

describe('NotificationsManager', () => {
  const reply = () => new Subject<ApiResult>();

  function start(state: Partial<ScriptedDevice> = { platform: 'android' }) {
    const answers: Subject<ApiResult>[] = [];
    const call = vi.fn<ApiService['callApi']>(() => {
      answers.push(reply());
      return answers.at(-1)!;
    });
    const routing = { goToServerMaintenance: vi.fn() };
    const dialogs = { showErrorMessage: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        provideScriptedDevice(state),
        provideTranslateService(),
        { provide: ApiService, useValue: { callApi: call, callApiTokenized: call } },
        { provide: RoutingService, useValue: routing },
        { provide: DialogService, useValue: dialogs },
      ],
    });
    const manager = TestBed.inject(NotificationsManager);
    const device = TestBed.inject(ScriptedDevice);
    const register = async (token: string) => {
      device.pushRegistered.next(token);
      await Promise.resolve();
      await Promise.resolve();
    };
    return { manager, device, call, answers, routing, dialogs, register };
  }

  afterEach(() => {
    NotificationsManager.notificationData = { idUser: null, idApplication: null, otherUserNotification: false };
    center.set(null);
    vi.restoreAllMocks();
  });

  it('registers the device for the member once, and again after an answer', async () => {
    const { manager, device, call, answers, register } = start();
    await manager.initPush(USER.idUser, USER.idApplication);
    expect(device.isPushRegistrationAsked).toBe(true);
    await register('token-1');
    await register('token-2');
    expect(call).toHaveBeenCalledOnce();
    expect(call.mock.lastCall?.[2]).toMatchObject({
      id_application: 3,
      id_user: 7,
      unique_id: 'device-1',
      id_device: 'token-1',
      platform: 'android',
    });
    // An API error also counts as a registration.
    answers[0].next({ status: 400 });
    expect(manager.getRegisteredUsersFromCache()).toEqual([USER]);
    await register('token-2');
    expect(call).toHaveBeenCalledTimes(2);
    expect(manager.getDeviceTokenFromCache()).toBe('token-2');
  });

  it.each<[string, ApiResult, number, object[]]>([
    ['nothing, since the server may have done it', null, 0, [USER]],
    ['a refused token', ApiResultMarker.INVALID_TOKEN, 0, []],
    ['maintenance', ApiResultMarker.SERVER_IN_MAINTENANCE, 1, [USER]],
  ])('notes who may be registered after %s', async (_, answer, maintenancePages, noted) => {
    const track = vi.spyOn(errorAgent, 'track');
    const { manager, answers, routing, register } = start();
    await manager.initPush(USER.idUser, USER.idApplication);
    await register('token');
    answers[0].next(answer);
    expect(manager.getRegisteredUsersFromCache() ?? []).toEqual(noted);
    expect(routing.goToServerMaintenance).toHaveBeenCalledTimes(maintenancePages);
    expect(track).toHaveBeenCalledExactlyOnceWith('PushNotifications registerDevice error1');
  });

  it('does not register while a push opens the app for another account', async () => {
    const { manager, call, register } = start();
    await manager.initPush(USER.idUser, USER.idApplication);
    NotificationsManager.notificationData = { idUser: 8, idApplication: 3, otherUserNotification: true };
    await register('token');
    expect(call).not.toHaveBeenCalled();
    expect(manager.getDeviceTokenFromCache()).toBeNull();
  });

  it.each([
    ['in a browser', { platform: 'web' }],
    ['when the member refuses', { platform: 'ios', isPushAllowed: false }],
  ] as const)('does nothing %s', async (_, state) => {
    const { manager, device } = start(state);
    await manager.initPush(USER.idUser, USER.idApplication);
    expect(device.isPushRegistrationAsked).toBe(false);
    expect(device.pushRegistered.observed).toBe(false);
  });

  it('unregisters with the push token before a logout removes it', () => {
    const { manager, call, answers } = start();
    const results: boolean[] = [];
    manager.unregisterDevice(3, 7, 'device-1').subscribe((result) => results.push(result));
    expect([results, call.mock.calls.length]).toEqual([[false], 0]);

    manager.setDeviceToken('token');
    manager.setRegisteredUsersOnDevice([USER, { idUser: 9, idApplication: 3 }]);
    const request = manager.unregisterDevice(3, 7, 'device-1');
    manager.setDeviceToken('');
    request.subscribe((result) => results.push(result));
    expect(call.mock.lastCall?.[2]).toMatchObject({ id_device: 'token', id_user: 7 });
    answers[0].next({ status: 200 });
    expect(results).toEqual([false, true]);
    expect(manager.getRegisteredUsersFromCache()).toEqual([{ idUser: 9, idApplication: 3 }]);
  });

  it('unregisters who has no account on the device any more, again until the server answers', async () => {
    const { manager, call, answers } = start();
    const accounts = TestBed.inject(AccountsService);
    const credentials = { usernameOrEmail: 'x', password: 'y' };
    const group = { idCenter: 3, centerName: '', centerAddress: NOWHERE, linkedAccounts: [LoginAccount.of({ idUser: 8 })] };
    accounts.setStoredAccounts([
      StoredAccount.of({ username: 'marta', credentials, idUser: 7, idApplication: 3, centerName: 'Talvo', fullName: 'Marta' }),
      StoredAccount.of({
        username: 'noa',
        credentials,
        fullName: 'Noa',
        loggedWithSocialAccount: true,
        idTesklinkUser: '90',
        socialLinkedAccountsByCenter: [group],
      }),
    ]);
    manager.setDeviceToken('token');
    manager.setRegisteredUsersOnDevice([7, 8, 9].map((idUser) => ({ idUser, idApplication: 3 })));
    const unregister = async (answer: ApiResult) => {
      const before = answers.length;
      await manager.unregisterFormerMembers();
      answers.slice(before).forEach((request) => request.next(answer));
      return call.mock.calls.slice(before).map(([, , params]) => params?.['id_user']);
    };
    expect(await unregister(null)).toEqual([9]);
    expect(await unregister(ApiResultMarker.SERVER_IN_MAINTENANCE)).toEqual([9]);
    expect(await unregister({ status: 200 })).toEqual([9]);
    accounts.setStoredAccounts([]);
    expect(await unregister({ status: 200 })).toEqual([7, 8]);
    expect([manager.getDeviceTokenFromCache(), manager.getRegisteredUsersFromCache()?.length]).toEqual([null, undefined]);
  });

  it.each([
    ['7.1', [AppModule.ACTIVITIES], []],
    ['8', [], ['conversation', 'payment', 'document', 'other']],
    ['15', [AppModule.ACTIVITIES, AppModule.NEWS], ['activity', 'post', 'conversation', 'payment', 'document', 'other']],
  ])('creates the notification channels on Android %s', async (osVersion, modules, ids) => {
    center.set({ hasModule: (module) => modules.includes(module) } as AppData);
    const { manager, device } = start({ platform: 'android', osVersion });
    await manager.createChannels();
    expect(device.channels.map(({ id }) => id)).toEqual(ids);
  });

  it.each([
    ['SERVICE: TOO_MANY_REGISTRATIONS', 7, 'Too many registrations notifications register', 1],
    ['TIMEOUT', 7, 'Timeout notifications register', 0],
    ['no play services', 7, 'no play services', 0],
    ['TOO_MANY_REGISTRATIONS', 46, null, 0],
  ])('reports the failure "%s" of user %i', (failure, idUser, report, shownDialogs) => {
    const track = vi.spyOn(errorAgent, 'track');
    const { manager, dialogs } = start();
    manager.registerErrorProcess(failure, idUser);
    expect(track.mock.calls).toEqual(report ? [[report]] : []);
    expect(dialogs.showErrorMessage).toHaveBeenCalledTimes(shownDialogs);
  });
});
