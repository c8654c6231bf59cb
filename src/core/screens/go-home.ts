import { inject } from '@angular/core';
import { RoutePath } from '../navigation/route-path';
import { RoutingService } from '../navigation/routing.service';
import { LoggedSessionService } from '../session/logged-session.service';
import { LogoutService } from '../session/logout.service';

/** Leaves an error screen: opens the dashboard, the choice of centre, or the login page without a session. */
export function injectGoHome(): () => Promise<void> {
  const logoutService = inject(LogoutService);
  const routingService = inject(RoutingService);
  const sessionService = inject(LoggedSessionService);
  return async () => {
    // The session is not read on a public address: the app starts again and checks it.
    if (routingService.routeIsAnEntryPoint()) window.location.assign(RoutePath.ROOT);
    else if (await sessionService.isLoggedIn()) routingService.goToDashboard();
    else if (sessionService.isChoosingCenter()) routingService.goToSelectSocialCenter();
    // Also ends an incomplete sign-in.
    else logoutService.radicalLogout(true);
  };
}
