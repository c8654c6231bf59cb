import { inject, Injector, provideEnvironmentInitializer } from '@angular/core';
import { LogoutService } from './core/session/logout.service';
import { SessionEvents } from './core/session/session-events.service';
import { SessionRecords } from './core/session/session-records.service';
import { TokenService } from './core/storage/token.service';

/**
 * The upper services act on what the lower ones announce. Several requests of one page can learn at once that the
 * session has ended: the first ends it, the others find nobody signed in.
 */
function connectSessionEvents(): void {
  const events = inject(SessionEvents);
  const injector = inject(Injector);
  const logoutService = inject(LogoutService);
  const sessionRecords = inject(SessionRecords);
  const tokenService = inject(TokenService);

  /** A member who only types a password needs none of the sign-in yet. */
  const loadBridge = async () => {
    const { LoginAndLogoutBridgeService } = await import('./services/sign-in/login-and-logout-bridge.service');
    return injector.get(LoginAndLogoutBridgeService);
  };

  events.fullLogout.subscribe(({ quiet }) => logoutService.radicalLogout(quiet));
  events.standardLogout.subscribe(() => {
    if (tokenService.getSportTokenFromCache() || sessionRecords.getMyDetailsFromCache()) void logoutService.logOut(false);
  });
  events.loginError.subscribe(async (error) => (await loadBridge()).manageLoginError(error));
  events.otherAccountNeeded.subscribe(async () => (await loadBridge()).logoutButTryToLoginWithOtherAccount());
}

export const provideListeners = () => provideEnvironmentInitializer(connectSessionEvents);
