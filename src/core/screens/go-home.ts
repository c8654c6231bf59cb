import { inject } from '@angular/core';
import { RoutePath } from '../navigation/route-path';
import { RoutingService } from '../navigation/routing.service';
import { LoggedSessionService } from '../session/logged-session.service';
import { LogoutService } from '../session/logout.service';

/** The way out of a screen for trouble: the dashboard, or the login page for who is not signed in. */
export function injectGoHome(): () => Promise<void> {
  const logoutService = inject(LogoutService);
  const routingService = inject(RoutingService);
  const sessionService = inject(LoggedSessionService);
  return async () => {
    // A public address does not tell who is signed in: the start of the app finds out.
    if (routingService.routeIsAnEntryPoint()) window.location.assign(RoutePath.ROOT);
    else if (await sessionService.isLoggedIn()) routingService.goToDashboard();
    // Also ends a sign-in that stopped halfway.
    else logoutService.radicalLogout(true);
  };
}
