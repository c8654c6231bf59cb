import { inject, provideEnvironmentInitializer } from '@angular/core';
import { LogoutService } from './core/session/logout.service';
import { SessionEvents } from './core/session/session-events.service';
import { SessionRecords } from './core/session/session-records.service';
import { TokenService } from './core/storage/token.service';
import { LoginAndLogoutBridgeService } from './services/sign-in/login-and-logout-bridge.service';

/**
 * The upper services act on what the lower ones announce. Several requests of one page can learn at once that the
 * session has ended: the first ends it, the others find nobody signed in.
 */
function connectSessionEvents(): void {
  const bridge = inject(LoginAndLogoutBridgeService);
  const events = inject(SessionEvents);
  const logoutService = inject(LogoutService);
  const sessionRecords = inject(SessionRecords);
  const tokenService = inject(TokenService);

  events.fullLogout.subscribe(({ quiet }) => logoutService.radicalLogout(quiet));
  events.standardLogout.subscribe(() => {
    if (tokenService.getSportTokenFromCache() || sessionRecords.getMyDetailsFromCache()) void logoutService.logOut(false);
  });
  events.loginError.subscribe((error) => void bridge.manageLoginError(error));
  events.otherAccountNeeded.subscribe(() => void bridge.logoutButTryToLoginWithOtherAccount());
}

export const provideListeners = () => provideEnvironmentInitializer(connectSessionEvents);
