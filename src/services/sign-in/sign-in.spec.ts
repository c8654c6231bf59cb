import { HttpBackend, HttpResponse, type HttpRequest } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '@app/core/api/api.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { LanguageService } from '@app/core/language/language.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { NotificationsManager } from '@app/core/push/notifications-manager.service';
import { AccountsService } from '@app/core/session/accounts.service';
import { center } from '@app/core/session/center-record';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LogoutService } from '@app/core/session/logout.service';
import { SessionEvents } from '@app/core/session/session-events.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import { environment } from '@app/environments/environment';
import { LoginError } from '@app/models/accounts/login-error';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { GenericApps } from '@app/models/common/enumerations';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import type { Reply } from '@app/models/common/reply';
import { provideCore, toaster, until } from '@app/testing/core';
import { delay, firstValueFrom, of, Subject } from 'rxjs';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { UnifyBookingsService } from '../bookings/unify-bookings.service';
import { LoginAndLogoutBridgeService } from './login-and-logout-bridge.service';
import { LoginService } from './login.service';
import { showInTurn, SignInModalsService } from './sign-in-modals.service';

const CENTER = customization.filterApp;
const CHECK = 'users/checkUser.php';
const USER = 'users/getUser.php';
const APPLICATION = 'application/getApplication.php';
const BOOKINGS = 'users/getUserFutureBookings.php';

const MEMBERS: Record<string, number> = { marta: 1, leo: 2, emma: 3 };
const credentialsOf = (username: string) => ({ usernameOrEmail: username, password: `${username}-1` });

const remembered = (username: string) =>
  StoredAccount.of({
    username,
    credentials: credentialsOf(username),
    idApplication: CENTER,
    centerName: 'Talvo',
    idUser: MEMBERS[username],
    fullName: `${username} Soler`,
  });

/** Default replies; a test replaces some of them. */
const ANSWERS: Record<string, (params: Reply) => Reply | null> = {
  [CHECK]: ({ username }) => ({
    status: 200,
    data: {
      token: `token-${username}`,
      recovery_token: 'recovery',
      user: { id_type_of_user: 4, id_user: MEMBERS[username], id_application: CENTER, application_name: 'Talvo', username },
    },
  }),
  [USER]: ({ id_user: idUser, id_application: idApplication }) => ({
    status: 200,
    data: {
      user: {
        id_user: idUser,
        id_application: idApplication,
        username: Object.keys(MEMBERS).find((name) => MEMBERS[name] === Number(idUser)) ?? `linked-${idUser}`,
      },
    },
  }),
  [APPLICATION]: ({ id_application: idApplication }) => ({
    status: 200,
    data: {
      application: { id_application: Number(idApplication), name_application: 'Talvo', time: {}, address: {}, currency: {} },
    },
  }),
};

describe('LoginService', () => {
  let answers: typeof ANSWERS;
  let steps: string[];
  let counts: number[];
  const dialogs = {
    showErrorMessage: vi.fn(async () => undefined),
    showMessage: vi.fn(async () => undefined),
    showConfirmationMessage: vi.fn(async () => true),
  };

  const overlayCount = () => counts.at(-1) ?? 0;
  const rememberedNames = () =>
    TestBed.inject(AccountsService)
      .getStoredAccounts()
      .map(({ username }) => username);
  const asked = (path: string) => steps.filter((step) => step.startsWith(path));

  function start(): LoginService {
    answers = { ...ANSWERS };
    steps = [];
    counts = [];
    Object.values(dialogs).forEach((dialog) => dialog.mockClear());
    const count = (change: number) => () => void counts.push(overlayCount() + change);
    const backend: HttpBackend = {
      handle: ({ url, body }: HttpRequest<unknown>) => {
        const path = url.replace(environment.apiUrl, '').split('?')[0];
        const params: Reply = typeof body === 'string' ? Object.fromEntries(new URLSearchParams(body)) : {};
        steps.push(path === CHECK ? `${path} ${params['username']}` : path);
        const answer = path in answers ? answers[path](params) : { status: 200, data: {} };
        return of(new HttpResponse({ status: 200, body: answer })).pipe(delay(0));
      },
    };
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: HttpBackend, useValue: backend },
        { provide: DialogService, useValue: dialogs },
        { provide: LoaderService, useValue: { incrementCounter: count(1), decrementCounter: count(-1) } },
      ),
    });
    vi.spyOn(TestBed.inject(ApiService), 'idle').mockResolvedValue();
    const routing = TestBed.inject(RoutingService);
    for (const way of [
      'goToDashboard',
      'goToLogin',
      'goToNotificationsCenter',
      'goToSelectSocialCenter',
      'goToServerMaintenance',
    ] as const) {
      vi.spyOn(routing, way).mockImplementation(() => void steps.push(way));
    }
    vi.spyOn(TestBed.inject(LanguageService), 'getLanguageDataForLogin').mockImplementation(
      async () => void steps.push('language'),
    );
    vi.spyOn(TestBed.inject(SignInModalsService), 'openModals').mockImplementation(async () => {
      steps.push(`modals under ${overlayCount()}`);
      return true;
    });
    const events = TestBed.inject(SessionEvents);
    events.fullLogout.subscribe(({ quiet }) => TestBed.inject(LogoutService).radicalLogout(quiet));
    events.loginError.subscribe((error) => void TestBed.inject(LoginAndLogoutBridgeService).manageLoginError(error));
    return TestBed.inject(LoginService);
  }

  afterEach(() => {
    NotificationsManager.notificationData = { idUser: null, idApplication: null, otherUserNotification: false };
    center.set(null);
    vi.restoreAllMocks();
  });

  it('stores the session before the first page opens, and then opens the modals', async () => {
    const login = start();
    TestBed.inject(AccountsService).setStoredAccounts([remembered('leo'), remembered('emma')]);
    expect(await login.login(credentialsOf('marta'))).toEqual({ success: true, error: LoginError.NO_ERROR });
    expect(steps.filter((step) => !['general/featureFlags', 'get/getLanguages.php'].includes(step))).toEqual([
      `${CHECK} marta`,
      BOOKINGS,
      USER,
      APPLICATION,
      'language',
      'goToDashboard',
      'modals under 0',
    ]);
    expect(Math.min(...counts)).toBe(0);
    expect(rememberedNames()).toEqual(['leo', 'emma', 'marta']);
    expect(LocalStorageService.getStorageData(StorageKey.SPORT_TOKEN)).toBe('token-marta');
    expect(localStorage.getItem(StorageKey.CREDENTIALS)).not.toContain('marta-1');
    expect(TestBed.inject(LoggedSessionService).getMyCredentialsFromCache()).toEqual(credentialsOf('marta'));
  });

  it.each<[string, Reply | null, number]>([
    ['takes the next bookings that came with the sign-in', { status: 200, data: { bookings: [] } }, 1],
    ['asks again for next bookings that were refused', { status: 403 }, 2],
    ['asks again for next bookings that did not come', null, 2],
  ])('the first page %s', async (_, answer, requests) => {
    const login = start();
    answers[BOOKINGS] = () => (asked(BOOKINGS).length > 1 ? { status: 200, data: { bookings: [] } } : answer);
    // The first page opens before the sign-in has done the rest.
    let first: Promise<FutureBooking[] | null> | null = null;
    const bookings = TestBed.inject(UnifyBookingsService);
    vi.spyOn(TestBed.inject(RoutingService), 'goToDashboard').mockImplementation(
      () => void (first = firstValueFrom(bookings.getMyUpcomingBookings())),
    );
    expect((await login.login(credentialsOf('marta'))).success).toBe(true);
    expect(await first).toEqual([]);
    expect(asked(BOOKINGS)).toHaveLength(requests);
    await firstValueFrom(bookings.getMyUpcomingBookings());
    expect(asked(BOOKINGS)).toHaveLength(requests + 1);
  });

  it('asks the next member nothing of the one before, and keeps no next bookings for them', async () => {
    const login = start();
    await login.login(credentialsOf('marta'));
    let goOn = (): void => undefined;
    vi.spyOn(TestBed.inject(ApiService), 'idle').mockReturnValueOnce(new Promise((resolve) => (goOn = resolve)));
    const leo = login.login(credentialsOf('leo'), true);
    await until(() => expect(steps.filter((step) => step === 'goToDashboard')).toHaveLength(2));
    await login.login(credentialsOf('emma'), true, true);
    steps = [];
    goOn();
    await leo;
    expect(steps).toEqual([]);
    await firstValueFrom(TestBed.inject(UnifyBookingsService).getMyUpcomingBookings());
    expect(asked(BOOKINGS)).toHaveLength(1);
  });

  it('keeps the other accounts on a change, and each once, also when its name was changed elsewhere', async () => {
    const login = start();
    const renamed = { ...remembered('emma'), username: 'emma.before' };
    TestBed.inject(AccountsService).setStoredAccounts([remembered('leo'), renamed, remembered('marta')]);
    await login.login(credentialsOf('emma'), true, true);
    expect(rememberedNames()).toEqual(['leo', 'emma', 'marta']);
    expect(steps).toContain('goToNotificationsCenter');
    expect(dialogs.showMessage).toHaveBeenCalledWith('accountChanged: emma');
  });

  it.each<{ name: string; path: string; answer: Reply | null; error: LoginError; toast?: string; dialog?: string }>([
    { name: 'a wrong password', path: CHECK, answer: { status: 400, error: 1 }, error: LoginError.NO_ERROR, toast: 'error.1' },
    {
      name: 'a blocked member',
      path: CHECK,
      answer: { status: 400, error: 3 },
      error: LoginError.NO_ERROR,
      dialog: 'blocked_user',
    },
    {
      name: 'staff',
      path: CHECK,
      answer: { status: 200, data: { user: { id_type_of_user: 3, username: 'elena' } } },
      error: LoginError.NO_ERROR,
      toast: 'only_users_allowed',
    },
    { name: 'an answer without a member', path: CHECK, answer: { status: 200 }, error: LoginError.NO_ERROR, toast: '' },
    { name: 'maintenance', path: CHECK, answer: { status: 503 }, error: LoginError.SERVER_IN_MAINTENANCE },
    { name: 'a refused user', path: USER, answer: { status: 400, error: 5 }, error: LoginError.NO_ERROR, toast: '' },
    { name: 'a refused centre', path: APPLICATION, answer: { status: 400, error: 5 }, error: LoginError.NO_ERROR, toast: '' },
    { name: 'maintenance of the centre', path: APPLICATION, answer: { status: 503 }, error: LoginError.SERVER_IN_MAINTENANCE },
  ])('fails with $name and hides the loading overlay', async ({ path, answer, error, toast, dialog }) => {
    const login = start();
    answers[path] = () => answer;
    expect(await login.login(credentialsOf('marta'))).toMatchObject({ success: false, error });
    expect(overlayCount()).toBe(0);
    expect(steps).not.toContain('goToDashboard');
    if (toast === '') expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith();
    else if (toast) expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith(toast);
    if (dialog) expect(dialogs.showErrorMessage).toHaveBeenCalledExactlyOnceWith(dialog);
    expect([LocalStorageService.holdsSession(), rememberedNames()]).toEqual([false, []]);
  });

  it.each([
    { name: 'refused', answer: { status: 400, error: 1 }, left: ['marta'], dialog: 'error_change_account' },
    { name: 'blocked', answer: { status: 400, error: 3 }, left: ['marta'], dialog: 'blocked_user' },
    { name: 'not answered', answer: null, left: ['leo', 'marta'], dialog: 'error_change_account' },
  ])(
    'shows the reason of a failed account change, and removes only a refused account: $name',
    async ({ answer, left, dialog }) => {
      const login = start();
      TestBed.inject(AccountsService).setStoredAccounts([remembered('leo'), remembered('marta')]);
      answers[CHECK] = () => answer;
      const unregister = vi.spyOn(TestBed.inject(NotificationsManager), 'unregisterFormerMembers');
      expect(await login.login({ usernameOrEmail: 'LEO', password: 'leo-1' }, true)).toMatchObject({
        success: false,
        error: LoginError.NO_ERROR,
      });
      expect(dialogs.showErrorMessage).toHaveBeenCalledExactlyOnceWith(dialog);
      expect(rememberedNames()).toEqual(left);
      expect(unregister).toHaveBeenCalledTimes(answer ? 1 : 0);
      expect(overlayCount()).toBe(0);
    },
  );

  it('does not ask the server about an account whose password could not be read', async () => {
    const login = start();
    TestBed.inject(AccountsService).setStoredAccounts([remembered('leo')]);
    await login.login({ usernameOrEmail: 'leo', password: '' }, true);
    expect([asked(CHECK), rememberedNames()]).toEqual([[], ['leo']]);
    expect(dialogs.showErrorMessage).toHaveBeenCalledWith('error_change_account');
  });

  it('removes no other account with the same e-mail address', async () => {
    const login = start();
    const shared = { usernameOrEmail: 'home@correo.example', password: 'marta-1' };
    const marta = { ...remembered('marta'), credentials: shared };
    TestBed.inject(AccountsService).setStoredAccounts([marta]);
    answers[CHECK] = () => ({ status: 400, error: 1 });
    await login.login({ ...shared, password: 'leo-1' }, true);
    expect(rememberedNames()).toEqual(['marta']);
  });

  it.each<{ name: string; path: string; answer: Reply | null; error?: LoginError; dialog?: string }>([
    { name: 'without the member', path: USER, answer: null, dialog: 'error_change_account' },
    { name: 'without the centre', path: APPLICATION, answer: null, dialog: 'error_change_account' },
    { name: 'in maintenance', path: USER, answer: { status: 503 }, error: LoginError.SERVER_IN_MAINTENANCE },
  ])('keeps the previous session when an account change fails $name', async ({ path, answer, error, dialog }) => {
    const login = start();
    await login.login(credentialsOf('marta'));
    TestBed.inject(AccountsService).setStoredAccounts(['marta', 'leo'].map(remembered));
    const before = { ...localStorage };
    answers[path] = () => answer;
    expect(await login.login(credentialsOf('leo'), true)).toMatchObject({ success: false, error: error ?? LoginError.NO_ERROR });
    expect(dialogs.showErrorMessage.mock.calls).toEqual(dialog ? [[dialog]] : []);
    expect(rememberedNames()).toEqual(['marta', 'leo']);
    const session = TestBed.inject(LoggedSessionService);
    expect(session.getMyDetails().username).toBe('marta');
    expect(session.getMyCredentialsFromCache()).toEqual(credentialsOf('marta'));
    for (const key of [StorageKey.SPORT_TOKEN, StorageKey.APPLICATION_DATA]) expect(localStorage.getItem(key)).toBe(before[key]);
    expect(center()?.idApplication).toBe(CENTER);
    expect(overlayCount()).toBe(0);
  });

  it('signs in with the first accepted account after a logout', async () => {
    const login = start();
    await login.login(credentialsOf('marta'));
    const accounts = TestBed.inject(AccountsService);
    accounts.setStoredAccounts(['marta', 'leo', 'emma', 'carlos'].map(remembered));
    answers[CHECK] = (params) => (params['username'] === 'leo' ? { status: 400, error: 1 } : ANSWERS[CHECK](params));
    steps = [];
    const bridge = TestBed.inject(LoginAndLogoutBridgeService);
    await Promise.all([bridge.logoutButTryToLoginWithOtherAccount(), bridge.logoutButTryToLoginWithOtherAccount()]);
    expect(asked(CHECK)).toEqual([`${CHECK} leo`, `${CHECK} emma`]);
    expect(rememberedNames()).toEqual(['leo', 'emma', 'carlos']);
    expect(TestBed.inject(LoggedSessionService).getMyIds().idUser).toBe(MEMBERS['emma']);
    expect(dialogs.showMessage).toHaveBeenCalledExactlyOnceWith('accountChanged: emma');
  });

  it.each<[string, Reply | null]>([
    ['refused', { status: 400, error: 1 }],
    ['not answered', null],
    ['in maintenance', { status: 503 }],
  ])('opens the login page when the other account is %s, and keeps it stored', async (_, answer) => {
    const login = start();
    await login.login(credentialsOf('marta'));
    TestBed.inject(AccountsService).setStoredAccounts(['marta', 'leo'].map(remembered));
    answers[CHECK] = () => answer;
    await TestBed.inject(LoginAndLogoutBridgeService).logoutButTryToLoginWithOtherAccount();
    expect(steps.at(-1)).toBe('goToLogin');
    expect(rememberedNames()).toEqual(['leo']);
    expect(TestBed.inject(LoggedSessionService).getMyDetailsFromCache()).toBeUndefined();
    expect(LocalStorageService.getStorageData(StorageKey.SPORT_TOKEN)).toBeNull();
    expect(overlayCount()).toBe(0);
  });

  it('ends the next session too, while its sign-in still asks something', async () => {
    const login = start();
    await login.login(credentialsOf('marta'));
    TestBed.inject(AccountsService).setStoredAccounts(['marta', 'leo', 'emma'].map(remembered));
    const [bridge, modals] = [TestBed.inject(LoginAndLogoutBridgeService), TestBed.inject(SignInModalsService)];
    vi.spyOn(modals, 'openModals').mockImplementationOnce(() => new Promise(() => undefined));
    void bridge.logoutButTryToLoginWithOtherAccount();
    await until(() => expect(modals.openModals).toHaveBeenCalledTimes(2));
    await bridge.logoutButTryToLoginWithOtherAccount();
    expect(rememberedNames()).toEqual(['emma']);
  });

  it('does not treat modals closed by an account change as refused', async () => {
    const login = start();
    await login.login(credentialsOf('leo'));
    const notice = new Subject<boolean>();
    const modals = TestBed.inject(SignInModalsService);
    vi.spyOn(modals, 'openModals').mockImplementationOnce(() => showInTurn(() => firstValueFrom(notice)));
    const first = login.login(credentialsOf('marta'));
    await until(() => expect(modals.openModals).toHaveBeenCalled());
    await login.login(credentialsOf('leo'), true);
    notice.next(false);
    expect(await first).toEqual({ success: true, error: LoginError.NO_ERROR });
    expect(TestBed.inject(LoggedSessionService).getMyDetails().username).toBe('leo');
  });

  it('tries the next account when the member refuses the modals of the second one too', async () => {
    const login = start();
    await login.login(credentialsOf('marta'));
    TestBed.inject(AccountsService).setStoredAccounts(['marta', 'leo', 'emma'].map(remembered));
    vi.spyOn(TestBed.inject(SignInModalsService), 'openModals').mockResolvedValueOnce(false).mockResolvedValue(true);
    await TestBed.inject(LoginAndLogoutBridgeService).logoutButTryToLoginWithOtherAccount();
    expect(rememberedNames()).toEqual(['emma']);
  });

  describe('across centres', () => {
    const linked = (idUser: number, isBlocked = false) => ({
      id_user: idUser,
      username: `linked-${idUser}`,
      token: `token-${idUser}`,
      is_blocked_from_app: isBlocked,
    });
    const noa =
      (...applications: { id_application: string; users: Reply[]; is_blocked_from_app?: boolean }[]) =>
      () => ({
        status: 200,
        data: { user: { is_tesklink_user: true, username: 'noa', id_social_user: '90', jwt_token: 'social', applications } },
      });

    function startGeneric(): LoginService {
      const login = start();
      vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(false);
      answers[`${environment.tesklinkUrl}getApplicationsFromSocialNetwork`] = () => [
        { id_application: 11, name: 'One' },
        { id_application: 12, name: 'Two' },
      ];
      return login;
    }

    it.each([
      { name: 'enters with the only account', users: [linked(5)], entered: 'token-5' },
      { name: 'lets choose when the only account is blocked', users: [linked(5, true)], entered: null },
      { name: 'asks which of several accounts', users: [linked(5), linked(6)], chosen: 6, entered: 'token-6' },
      { name: 'stays at the choice when none is taken', users: [linked(5), linked(6)], entered: null },
    ])('$name', async ({ users, chosen, entered }) => {
      const login = startGeneric();
      answers[CHECK] = noa({ id_application: '11', users });
      const { ModalService } = await import('@app/shared/modals/modal.service');
      vi.spyOn(TestBed.inject(ModalService), 'createSelectSocialUserModal').mockImplementation(async () => {
        expect(overlayCount()).toBe(0);
        return chosen ?? null;
      });
      expect(await login.login(credentialsOf('noa'))).toEqual({ success: true, error: LoginError.NO_ERROR });
      expect(LocalStorageService.getStorageData(StorageKey.SPORT_TOKEN)).toBe(entered);
      expect(steps.includes('goToSelectSocialCenter')).toBe(users.length > 1 || entered === null);
      expect(overlayCount()).toBe(0);
      const [account] = TestBed.inject(AccountsService).getStoredAccounts();
      expect(account).toMatchObject({ username: 'noa', idUser: null, idTesklinkUser: '90', loggedWithSocialAccount: true });
      expect(account.socialLinkedAccountsByCenter).toMatchObject([{ idCenter: 11, centerName: 'One' }]);
    });

    it('signs in to the linked account of a push, and stays there when another one was deleted meanwhile', async () => {
      const login = startGeneric();
      answers[CHECK] = noa({ id_application: '11', users: [linked(5)] }, { id_application: '12', users: [linked(6)] });
      await login.login(credentialsOf('noa'), true, true, false, 6);
      expect(TestBed.inject(LoggedSessionService).getMyIds()).toMatchObject({ idUser: 6, idApplication: 12 });
      answers[CHECK] = noa({ id_application: '12', users: [linked(6)] });
      expect(await login.login(credentialsOf('noa'), true, false, false, 5)).toEqual({
        success: false,
        error: LoginError.NO_ERROR,
      });
      expect(dialogs.showErrorMessage).toHaveBeenCalledExactlyOnceWith('account_is_gone');
      expect(TestBed.inject(LoggedSessionService).getMyIds()).toMatchObject({ idUser: 6, idApplication: 12 });
      const [{ socialLinkedAccountsByCenter }] = TestBed.inject(AccountsService).getStoredAccounts();
      expect(socialLinkedAccountsByCenter.map(({ idCenter }) => idCenter)).toEqual([12]);
      expect(overlayCount()).toBe(0);
    });

    it('stays where it is, and learns of it, when the centre has blocked an account or another device has opened one', async () => {
      const login = startGeneric();
      answers[CHECK] = noa({ id_application: '11', users: [linked(5)] }, { id_application: '12', users: [linked(6)] });
      await login.login(credentialsOf('noa'), true, true, false, 6);
      answers[CHECK] = noa({ id_application: '11', users: [linked(5, true)] }, { id_application: '12', users: [linked(6)] });
      expect(await login.login(credentialsOf('noa'), true, false, false, 5)).toMatchObject({ success: false });
      expect(dialogs.showErrorMessage).toHaveBeenCalledExactlyOnceWith('blocked_user');
      const known = () => TestBed.inject(AccountsService).getStoredAccounts()[0].socialLinkedAccountsByCenter;
      expect(known()[0].linkedAccounts[0].isBlockedFromApp).toBe(true);
      answers[CHECK] = noa({ id_application: '12', users: [linked(6), linked(7)] });
      const renewal = login.renewCenters();
      // Changed meanwhile.
      TestBed.inject(AccountsService).updateAccount('noa', { credentials: { usernameOrEmail: 'noa', password: 'new' } });
      await renewal;
      expect(TestBed.inject(AccountsService).getStoredAccounts()[0].credentials.password).toBe('new');
      expect(known().map(({ linkedAccounts }) => linkedAccounts.map(({ idUser }) => idUser))).toEqual([[6, 7]]);
      expect(TestBed.inject(LoggedSessionService).getMyIds()).toMatchObject({ idUser: 6, idApplication: 12 });
    });

    it('signs in with the password where the tokens of a linked account have run out', async () => {
      const login = startGeneric();
      answers[CHECK] = noa({ id_application: '11', users: [linked(5)] }, { id_application: '12', users: [linked(6)] });
      await login.login(credentialsOf('noa'), true, true, false, 5);
      const [account] = TestBed.inject(AccountsService).getStoredAccounts()[0].socialLinkedAccountsByCenter[1].linkedAccounts;
      answers[USER] = (params) => (params['token'] === 'token-6' ? { status: 450 } : ANSWERS[USER](params));
      answers[CHECK] = noa({ id_application: '12', users: [{ ...linked(6), token: 'fresh' }] });
      await TestBed.inject(LoginAndLogoutBridgeService).continueLoginProcessWithSelectedSocialAccount(account);
      expect(LocalStorageService.getStorageData(StorageKey.SPORT_TOKEN)).toBe('fresh');
      expect(overlayCount()).toBe(0);
    });

    it('ends the session at a centre whose terms the member refuses, and lets choose another', async () => {
      startGeneric();
      answers[CHECK] = noa({ id_application: '11', users: [linked(5)] });
      vi.spyOn(TestBed.inject(SignInModalsService), 'openModals').mockResolvedValue(false);
      await TestBed.inject(LoginAndLogoutBridgeService).standardLogin(credentialsOf('noa'));
      expect(steps.at(-1)).toBe('goToSelectSocialCenter');
      const session = TestBed.inject(LoggedSessionService);
      expect([session.member(), session.getMyCredentialsFromCache()]).toEqual([null, credentialsOf('noa')]);
    });

    it('changes nothing when the platform does not say which centres there are', async () => {
      const login = startGeneric();
      answers[CHECK] = noa({ id_application: '11', users: [linked(5)] });
      answers[`${environment.tesklinkUrl}getApplicationsFromSocialNetwork`] = () => null;
      expect(await login.login(credentialsOf('noa'))).toMatchObject({ success: false, error: LoginError.NO_ERROR });
      expect(toaster.showErrorMessage).toHaveBeenCalledTimes(1);
      expect([LocalStorageService.holdsSession(), rememberedNames(), overlayCount()]).toEqual([false, [], 0]);
    });

    it('signs in to the centre of a personalized edition without a request to the platform', async () => {
      const login = start();
      answers[CHECK] = noa({ id_application: '11', users: [linked(5)] }, { id_application: String(CENTER), users: [linked(6)] });
      expect((await login.login(credentialsOf('noa'))).success).toBe(true);
      expect(steps).toContain('goToDashboard');
      expect(TestBed.inject(LoggedSessionService).getMyIds()).toMatchObject({ idUser: 6, idApplication: CENTER });
      await TestBed.inject(LoginAndLogoutBridgeService).manageLoginError(LoginError.GO_TO_SELECT_SOCIAL_CENTER);
      expect(steps).not.toContain('goToSelectSocialCenter');
    });

    it('is refused by a personalized edition where the account is blocked', async () => {
      const login = start();
      expect(customization.filterApp in GenericApps).toBe(false);
      answers[CHECK] = noa({ id_application: String(CENTER), users: [linked(5)], is_blocked_from_app: true });
      expect((await login.login(credentialsOf('noa'))).success).toBe(false);
      expect(toaster.showErrorMessage).toHaveBeenCalledWith('only_users_allowed');
      expect(rememberedNames()).toEqual([]);
    });
  });
});
