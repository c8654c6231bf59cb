import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { LoginError } from '@app/models/accounts/login-error';
import { NO_ID } from '@app/models/accounts/my-ids';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { CustomFormBuilder } from '@app/models/forms/custom-form.builder';
import { answer, provideCore, settle, signIn, toaster } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { RoutingService } from '../navigation/routing.service';
import { openedNotification } from '../push/opened-notification';
import { PushNotifications } from '../device/push-notifications';
import { passwordStore } from '../storage/password-store';
import { StorageKey } from '../storage/storage-key';
import { AccountsService } from './accounts.service';
import { ApplicationService } from './application.service';
import { LoggedSessionService } from './logged-session.service';
import { LogoutService } from './logout.service';
import { SessionEvents } from './session-events.service';

const center = (id: number) => ({
  status: 200,
  data: { application: { id_application: id, name_application: `Centre ${id}`, show_user_qr: 1 } },
});

function account(username: string, password = 'secret'): StoredAccount {
  return StoredAccount.of({
    username,
    credentials: { usernameOrEmail: `${username}@home.test`, password },
    idApplication: 7,
    centerName: 'Centre',
    idUser: 3,
    fullName: username,
  });
}

describe('the session', () => {
  let session: LoggedSessionService;
  let fullLogouts: { quiet: boolean }[];

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    session = TestBed.inject(LoggedSessionService);
    fullLogouts = [];
    TestBed.inject(SessionEvents).fullLogout.subscribe((event) => fullLogouts.push(event));
  });

  it('has no member on a new device, without any request', async () => {
    expect(await session.isLoggedIn()).toBe(false);
    expect(session.getMyDetails(true).idUser).toBe(NO_ID);
    expect(fullLogouts).toEqual([]);
    TestBed.inject(HttpTestingController).verify();

    expect(session.getMyIds().idUser).toBe(NO_ID);
    expect(fullLogouts).toEqual([{ quiet: false }]);
  });

  it('is not changed by a public page', async () => {
    signIn();
    vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
    const loginErrors = vi.fn();
    TestBed.inject(SessionEvents).loginError.subscribe(loginErrors);
    const stored = { ...localStorage };
    expect(await session.isLoggedIn()).toBe(false);
    expect(await firstValueFrom(TestBed.inject(ApplicationService).getApplicationData())).toBeNull();
    expect([fullLogouts, loginErrors.mock.calls]).toEqual([[], []]);
    expect({ ...localStorage }).toEqual(stored);
  });

  it('shows the centre of somebody who signs up on a public page, and keeps that of the member', async () => {
    signIn();
    vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
    session.setEntryPointUserDetails({ idUser: 90, idApplication: 9, idLanguage: 2 }, 'of the registrant');
    const stored = { ...localStorage };
    const shown = firstValueFrom(TestBed.inject(ApplicationService).getApplicationData());
    answer('application/getApplication.php', center(9));
    expect((await shown)?.name).toBe('Centre 9');
    expect((await firstValueFrom(TestBed.inject(ApplicationService).getApplicationData()))?.idApplication).toBe(9);
    expect({ ...localStorage }).toEqual(stored);
  });

  it('loads the centre once for simultaneous calls', async () => {
    signIn();
    const asked = [session.isLoggedIn(), session.isLoggedIn()];
    await settle();
    expect(answer('application/getApplication.php', center(7))['token']).toBe('token');
    expect(await Promise.all(asked)).toEqual([true, true]);
    expect(ApplicationService.getCenterName()).toBe('Centre 7');
    expect(await session.isLoggedIn()).toBe(true);
    TestBed.inject(HttpTestingController).verify();
  });

  it('stores a member whose required fields have no section', () => {
    const requiredFields = new CustomFormBuilder().createRequiredFields([{ id_field: '12', field_type: '4', text: 'x' }]);
    signIn({ requiredFields });
    expect(session.getMyDetails().requiredFields[0]).toEqual(requiredFields[0]);
    expect(session.getMyDetails().requiredFields[0].isFieldDateType()).toBe(true);
    localStorage.setItem(
      StorageKey.USER_DETAILS,
      localStorage.getItem(StorageKey.USER_DETAILS)!.replace('"type":4', '"type":42'),
    );
    expect(session.getMyDetailsFromCache()).toBeUndefined();
  });

  const user = (more = {}) => ({
    status: 200,
    data: { user: { id_user: '3', id_application: 7, avatar: 'a', pending_avatar: 'b', ...more } },
  });
  it.each([
    ['a member', user(), { success: true, error: LoginError.NO_ERROR }],
    ['a blocked member', user({ is_blocked_from_app: true }), { success: false, error: LoginError.STANDARD_LOGOUT }],
    ['no member', { status: 200, data: {} }, { success: false, error: LoginError.NO_ERROR }],
    ['an empty member', { status: 200, data: { user: {} } }, { success: false, error: LoginError.NO_ERROR }],
    ['a refusal', { status: 400, error: 5 }, { success: false, error: LoginError.STANDARD_LOGOUT }],
    ['maintenance', { status: 503 }, { success: false, error: LoginError.SERVER_IN_MAINTENANCE }],
  ])('loads %s', async (_, reply, expected) => {
    const loading = firstValueFrom(session.loadMyDataFromAPI(3, 7));
    answer('users/getUser.php', reply);
    expect(await loading).toMatchObject(expected);
    expect(session.getMyDetailsFromCache()?.avatar).toBe(expected.success ? 'b' : undefined);
  });

  it("ignores the member's record while a push opens the app for another account", async () => {
    openedNotification.data = { idUser: 8, idApplication: 2, otherUserNotification: true };
    const loading = firstValueFrom(session.loadMyDataFromAPI(3, 7));
    answer('users/getUser.php', user());
    expect(await loading).toEqual({ success: false, userDetails: null, error: LoginError.NO_ERROR });
    openedNotification.data = { idUser: null, idApplication: null, otherUserNotification: false };
  });

  it('keeps the centre of a member who signs in while the login page is still asking for one', async () => {
    const applications = TestBed.inject(ApplicationService);
    const late = firstValueFrom(applications.standardGetApplication(9, true));
    signIn();
    localStorage.setItem(StorageKey.SOCKET_TOKEN, 'of the member');
    answer('application/getApplication.php', center(9));
    expect(await late).toBeNull();
    expect(applications.getApplicationDataFromCache()).toBeUndefined();
    expect(localStorage.getItem(StorageKey.SOCKET_TOKEN)).toBe('of the member');
  });

  it('finds the stored account again after the centre has changed its user name', async () => {
    signIn();
    const accounts = TestBed.inject(AccountsService);
    accounts.setStoredAccounts([account('marta'), account('leo')]);
    const loading = firstValueFrom(session.loadMyDataFromAPI(3, 7));
    answer('users/getUser.php', user({ username: 'marta.soler', full_name: 'Marta Soler' }));
    await loading;
    expect(accounts.getMyCurrentStoredAccount()).toMatchObject({
      username: 'marta.soler',
      fullName: 'Marta Soler',
      credentials: { usernameOrEmail: 'marta@home.test', password: 'secret' },
    });
    expect(session.getMyCredentialsFromCache()).toEqual({ usernameOrEmail: 'marta.soler', password: 'secret' });
    expect(accounts.getStoredAccounts()).toHaveLength(2);
  });

  it('takes a centre without its id for no answer', async () => {
    signIn();
    const applications = TestBed.inject(ApplicationService);
    const loading = firstValueFrom(applications.standardGetApplication(7));
    answer('application/getApplication.php', { status: 200, data: { application: {} } });
    expect(await loading).toBeNull();
    expect([applications.getApplicationDataFromCache(), session.getMyDetailsFromCache()?.idUser]).toEqual([undefined, 3]);
  });

  it('removes cached data of the previous centre', async () => {
    signIn();
    const applications = TestBed.inject(ApplicationService);
    const load = async (id: number) => {
      const loading = firstValueFrom(applications.standardGetApplication(id));
      answer('application/getApplication.php', center(id));
      await loading;
    };
    await load(7);
    localStorage.setItem(StorageKey.VENUES, '{}');
    await load(7);
    expect(localStorage.getItem(StorageKey.VENUES)).toBe('{}');
    await load(8);
    expect(localStorage.getItem(StorageKey.VENUES)).toBeNull();
  });

  it('compares the user names of stored accounts without regard to case', () => {
    const accounts = TestBed.inject(AccountsService);
    accounts.addNewStoredAccount(account('Ana'));
    accounts.addNewStoredAccount(account('leo'));
    accounts.addNewStoredAccount(account('ANA', 'new'));
    expect(accounts.getStoredAccounts().map(({ username }) => username)).toEqual(['leo', 'ANA']);
    expect(accounts.accountCredentialsAlreadyExist('ana@HOME.test', 'new')).toBe(true);
    accounts.removeAccountByCredentialsUsername('LEO@home.test', 'another');
    expect(accounts.accountExists('leo')).toBe(true);
    accounts.removeAccountByCredentialsUsername('LEO@home.test', 'secret');
    expect(accounts.accountExists('leo')).toBe(false);

    accounts.updateAccount('ana', { credentials: { usernameOrEmail: 'ana', password: 'newest' } });
    expect(accounts.getStoredAccounts()[0].credentials.password).toBe('newest');
    accounts.removeAccountByUsername('ana');
    expect(accounts.getStoredAccounts()).toEqual([]);
    expect(fullLogouts).toEqual([]);
  });
});

describe('logging out', () => {
  beforeEach(async () => {
    await passwordStore.settled();
    TestBed.configureTestingModule({ providers: provideCore({ platform: 'android' }) });
    signIn();
    TestBed.inject(AccountsService).setStoredAccounts([account('marta'), account('leo')]);
    localStorage.setItem(StorageKey.DEVICE_TOKEN, 'push-token');
    vi.spyOn(TestBed.inject(RoutingService), 'goToLogin').mockReturnValue();
  });

  const rememberedNames = () =>
    TestBed.inject(AccountsService)
      .getStoredAccounts()
      .map(({ username }) => username);

  it('removes only the account whose session was refused, and unregisters its device', async () => {
    const logoutService = TestBed.inject(LogoutService);
    await Promise.all([logoutService.logOut(false), logoutService.logOut(false)]);
    const unregistrations = TestBed.inject(HttpTestingController).match(({ url }) => url.endsWith('push/unregisterDevice.php'));
    expect(unregistrations[0].request.body).toContain('id_user=3&');
    expect(rememberedNames()).toEqual(['leo']);
    expect(TestBed.inject(LoggedSessionService).getMyCredentialsFromCache()).toBeUndefined();
    expect(vi.mocked(TestBed.inject(RoutingService).goToLogin).mock.calls).toEqual([['refused']]);
    expect(toaster.showSuccessMessage).not.toHaveBeenCalled();
  });

  it('ends a session once, also when late calls ask for it again', () => {
    const logoutService = TestBed.inject(LogoutService);
    TestBed.inject(SessionEvents).fullLogout.subscribe(({ quiet }) => logoutService.radicalLogout(quiet));
    logoutService.radicalLogout();
    for (let late = 0; late < 5; late++) TestBed.inject(LoggedSessionService).getMyIds();
    expect(TestBed.inject(HttpTestingController).match(({ url }) => url.includes('featureFlags'))).toHaveLength(1);
    expect(toaster.showSuccessMessage).toHaveBeenCalledTimes(1);

    signIn();
    logoutService.radicalLogout();
    expect(TestBed.inject(LoggedSessionService).getMyCredentialsFromCache()).toBeUndefined();
  });

  it('keeps the record for a sign-in with another account', async () => {
    await TestBed.inject(LogoutService).logOut(true);
    expect(rememberedNames()).toEqual(['leo']);
    const session = TestBed.inject(LoggedSessionService);
    expect(session.getMyDetails(true).username).toBe('marta');
    expect(await session.isLoggedIn(), 'after a reload').toBe(false);
    expect(TestBed.inject(RoutingService).goToLogin).not.toHaveBeenCalled();
  });

  it('stays on a public page', () => {
    vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
    vi.spyOn(TestBed.inject(PushNotifications), 'removeListeners');
    TestBed.inject(LogoutService).radicalLogout(true);
    expect(TestBed.inject(PushNotifications).removeListeners).toHaveBeenCalled();
    expect(TestBed.inject(RoutingService).goToLogin).not.toHaveBeenCalled();
    expect(toaster.showSuccessMessage).not.toHaveBeenCalled();
  });
});
