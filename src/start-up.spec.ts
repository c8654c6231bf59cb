import { HttpTestingController } from '@angular/common/http/testing';
import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { provideListeners } from './app.listeners';
import { load } from './core/loading/load';
import { RoutingService } from './core/navigation/routing.service';
import { openedNotification } from './core/push/opened-notification';
import { AccountsService } from './core/session/accounts.service';
import { ApplicationService } from './core/session/application.service';
import { SessionRecords } from './core/session/session-records.service';
import { LocalStorageService } from './core/storage/local-storage.service';
import { StorageKey } from './core/storage/storage-key';
import { DatesService } from './core/time/dates.service';
import { UtilitiesService } from './core/utilities/utilities.service';
import { environment } from './environments/environment';
import { StoredAccount } from './models/accounts/stored-account';
import type { Reply } from './models/common/reply';
import { NextBookingsRequest } from './services/bookings/next-bookings-request';
import { UnifyBookingsService } from './services/bookings/unify-bookings.service';
import { AppAccessModalsService } from './services/sign-in/app-access-modals.service';
import { LoginAndLogoutBridgeService } from './services/sign-in/login-and-logout-bridge.service';
import { startUp } from './start-up';
import { answer, provideCore, settle, signIn, until } from './testing/core';
import { ScriptedDevice } from './testing/device';

const CENTER = { status: 200, data: { application: { id_application: 7, name_application: 'Talvo' } } };
const MEMBER = { status: 200, data: { user: { id_user: 3, id_application: 7, username: 'marta' } } };
const LANGUAGES = { status: 200, data: { languages: [{ id_language: 2, name_language: 'Español', short: 'es' }] } };

interface Start {
  name: string;
  device?: Parameters<typeof provideCore>[0];
  address?: string;
  /** What the browser has kept of the page. */
  state?: object;
  isSignedIn?: boolean;
  openedFor?: number;
  member?: Reply;
  /** Where the member ends, and whether the session is still there. */
  way: string[];
  staysSignedIn: boolean;
  /** What must not be asked of the server. */
  unasked?: string;
}

const STARTS: Start[] = [
  { name: 'nobody', isSignedIn: false, way: ['goToLogin'], staysSignedIn: false, unasked: 'users/' },
  { name: 'a member', way: [], staysSignedIn: true },
  { name: 'a member who opens the login page', address: '/login', way: ['goToDashboard'], staysSignedIn: true },
  {
    name: 'a device without network',
    device: { platform: 'android', isConnected: false },
    way: ['goToLostConnectionView'],
    staysSignedIn: true,
    unasked: 'users/',
  },
  { name: 'a public link', address: '/7/guest-tickets/5', way: [], staysSignedIn: true, unasked: 'users/' },
  {
    name: 'the maintenance page that a link led to',
    address: '/server-maintenance',
    state: { isFromLink: true },
    isSignedIn: false,
    way: [],
    staysSignedIn: false,
    unasked: 'users/',
  },
  { name: 'a push for another account', openedFor: 8, way: [], staysSignedIn: true, unasked: 'users/' },
  { name: 'a push without a session', openedFor: 8, isSignedIn: false, way: [], staysSignedIn: false, unasked: 'users/' },
  { name: 'maintenance', member: { status: 503 }, way: ['goToServerMaintenance'], staysSignedIn: true },
  { name: 'a refused member', member: { status: 400, error: 5 }, way: ['goToLogin'], staysSignedIn: false },
  { name: 'a member of whom the server tells nothing', member: { status: 200, data: {} }, way: [], staysSignedIn: true },
];

describe('the start', () => {
  afterEach(() => {
    history.replaceState(null, '', '/');
    openedNotification.data = { idUser: null, idApplication: null, otherUserNotification: false };
    vi.restoreAllMocks();
  });

  it.each(STARTS)('for $name', async (start) => {
    const { device, address = '/', state, isSignedIn = true, openedFor = null, member = MEMBER } = start;
    history.replaceState(state, '', address);
    openedNotification.data = { idUser: openedFor, idApplication: 7, otherUserNotification: openedFor !== null };
    const openModals = vi.fn(async () => undefined);
    const accessModals = { provide: AppAccessModalsService, useValue: { openModals } };
    TestBed.configureTestingModule({ providers: provideCore(device, provideListeners(), accessModals) });
    const way: string[] = [];
    for (const name of ['goToLogin', 'goToDashboard', 'goToLostConnectionView', 'goToServerMaintenance'] as const) {
      vi.spyOn(TestBed.inject(RoutingService), name).mockImplementation(() => void way.push(name));
    }
    if (isSignedIn) {
      const { username } = signIn();
      const account = StoredAccount.of({
        username,
        credentials: { usernameOrEmail: username, password: 'secret' },
        idApplication: 7,
        centerName: 'Talvo',
        idUser: 3,
        fullName: username,
      });
      TestBed.inject(AccountsService).setStoredAccounts([account]);
    }

    const asked = serve({
      'users/getUser.php': member,
      'application/getApplication.php': CENTER,
      'get/getLanguages.php': LANGUAGES,
    });
    await startUp(TestBed.inject(Injector));
    await asked.settled();

    expect([...new Set(way)]).toEqual(start.way);
    expect(localStorage.getItem(StorageKey.USER_DETAILS) !== null).toBe(start.staysSignedIn);
    if (start.unasked) expect(asked.paths.filter((path) => path.startsWith(start.unasked!))).toEqual([]);
    const hasArrived = start.staysSignedIn && asked.paths.includes('users/getUser.php') && member === MEMBER;
    expect(openModals).toHaveBeenCalledTimes(hasArrived ? 1 : 0);
    expect(localStorage.getItem(StorageKey.APP_VERSION)).toBe(hasArrived ? environment.version : null);
  });

  it('leads a cross-centre member who has not entered a centre back to the choice, without signing in again', async () => {
    TestBed.configureTestingModule({ providers: provideCore({}, provideListeners()) });
    vi.spyOn(TestBed.inject(UtilitiesService), 'isPersonalizedApp').mockReturnValue(false);
    const goToSelectSocialCenter = vi.spyOn(TestBed.inject(RoutingService), 'goToSelectSocialCenter').mockReturnValue();
    const credentials = { usernameOrEmail: 'noa', password: 'secret' };
    const records = TestBed.inject(SessionRecords);
    records.setMyCredentials(credentials);
    records.setMySocialUsername('noa');
    TestBed.inject(AccountsService).setStoredAccounts([StoredAccount.of({ username: 'noa', credentials })]);
    await startUp(TestBed.inject(Injector));
    expect(goToSelectSocialCenter).toHaveBeenCalledOnce();
    TestBed.inject(HttpTestingController).verify();
    // As a page of the centre does that the browser's back button brings.
    records.getMyDetails();
    expect(goToSelectSocialCenter).toHaveBeenCalledTimes(2);
    expect(records.getMyCredentialsFromCache()).toEqual(credentials);
  });

  it('leaves a member, whose session the server refused meanwhile, on the login page', async () => {
    const enterWithRememberedAccount = vi.fn();
    const bridge = { provide: LoginAndLogoutBridgeService, useValue: { enterWithRememberedAccount } };
    TestBed.configureTestingModule({ providers: provideCore({}, bridge) });
    signIn();
    TestBed.inject(AccountsService).setStoredAccounts([StoredAccount.of({ username: 'leo' })]);
    const started = startUp(TestBed.inject(Injector));
    LocalStorageService.clearStorageWithoutRemoveStorageAccount();
    await started;
    expect(enterWithRememberedAccount).not.toHaveBeenCalled();
  });

  it.each([
    ['/', true, [1, 1]],
    ['/dashboard', true, [1, 1]],
    ['/user-profile', true, [0, 1]],
    ['/', false, [0, 1]],
  ])('asks for the next bookings at %s while the dashboard is on its way: member %s', async (address, isSignedIn, requests) => {
    history.replaceState(null, '', address);
    TestBed.configureTestingModule({ providers: provideCore() });
    if (isSignedIn) signIn();
    const asked = serve({});
    const count = () => asked.paths.filter((path) => path === 'users/getUserFutureBookings.php').length;
    TestBed.inject(NextBookingsRequest).sendAtStart();
    await asked.settled();
    expect(count()).toBe(requests[0]);
    if (!isSignedIn) return;
    const bookings = firstValueFrom(TestBed.inject(UnifyBookingsService).getMyUpcomingBookings());
    await asked.settled();
    expect(await bookings).toEqual([]);
    expect(count()).toBe(requests[1]);
  });

  it("follows the centre's time when the member returns from another zone, and asks for what is shown again", async () => {
    TestBed.configureTestingModule({ providers: provideCore({}, provideListeners()) });
    signIn();
    const applicationService = TestBed.inject(ApplicationService);
    const ask = vi.fn(() => of('Yoga'));
    TestBed.runInInjectionContext(() => load({ ask }));
    TestBed.tick();
    const clockOf = (hoursAhead: number) => {
      const now = TestBed.inject(DatesService).getYearMonthDateTimestamp(new Date(Date.now() + hoursAhead * 3_600_000));
      return { status: 200, data: { application: { id_application: 7, time: { current_timeStamp: now } } } };
    };
    const asked: number[] = [];
    for (const hoursAhead of [1, 1, -5.5]) {
      TestBed.inject(ScriptedDevice).resumed.next();
      answer('application/getApplication.php', clockOf(hoursAhead));
      await settle();
      TestBed.tick();
      asked.push(ask.mock.calls.length);
      const offset = applicationService.getApplicationDataFromCache()!.msDiffBetweenLocalAndCenterTime;
      expect(offset).toBe(-hoursAhead * 3_600_000);
    }
    expect(asked).toEqual([1, 1, 2]);
  });

  it('leaves the member where they are when the centre cannot be loaded on their return', async () => {
    TestBed.configureTestingModule({ providers: provideCore({}, provideListeners()) });
    signIn();
    const goToServerMaintenance = vi.spyOn(TestBed.inject(RoutingService), 'goToServerMaintenance');
    for (const reply of [{ status: 503 }, { status: 400, error: 5 }]) {
      TestBed.inject(ScriptedDevice).resumed.next();
      answer('application/getApplication.php', reply);
      await settle();
    }
    expect(goToServerMaintenance).not.toHaveBeenCalled();
    expect(TestBed.inject(SessionRecords).member()).not.toBeNull();
  });

  it('asks for the member again, once the app is looked at, when there was no answer', async () => {
    const openModals = vi.fn(async () => undefined);
    const accessModals = { provide: AppAccessModalsService, useValue: { openModals } };
    TestBed.configureTestingModule({ providers: provideCore({}, provideListeners(), accessModals) });
    signIn();
    const replies = {
      'users/getUser.php': { status: 500 },
      'application/getApplication.php': CENTER,
      'get/getLanguages.php': LANGUAGES,
    };
    const asked = serve(replies);
    await startUp(TestBed.inject(Injector));
    expect(openModals).not.toHaveBeenCalled();
    replies['users/getUser.php'] = MEMBER;
    TestBed.inject(ScriptedDevice).resumed.next();
    await until(() => expect(openModals).toHaveBeenCalledOnce());
    await asked.settled();
  });
});

/** Answers whatever is asked, until the test ends. */
function serve(replies: Record<string, Reply>) {
  const http = TestBed.inject(HttpTestingController);
  const paths: string[] = [];
  const answerAll = () =>
    http
      .match(() => true)
      .forEach((request) => {
        const path = request.request.url.split('?')[0].replace(environment.apiUrl, '');
        paths.push(path);
        if (!request.cancelled) request.flush(replies[path] ?? { status: 200, data: {} });
      });
  const timer = setInterval(answerAll);
  return {
    paths,
    /** Each answer may lead to the next question. */
    async settled() {
      for (let quietRounds = 0; quietRounds < 5; quietRounds++) {
        const known = paths.length;
        await settle();
        answerAll();
        if (paths.length > known) quietRounds = 0;
      }
      clearInterval(timer);
    },
  };
}
