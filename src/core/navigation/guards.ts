import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '../session/logged-session.service';
import { RoutingService } from './routing.service';

/** Keeps the dashboard for signed-in members. */
@Service()
export class LoggedInGuard {
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);

  async check(): Promise<boolean> {
    if (await this.sessionService.isLoggedIn()) return true;
    this.routingService.goToLogin();
    return false;
  }
}

/** Shows the error page for unknown addresses to members, and to anybody on a public address. */
@Service()
export class EntryPointOrLoggedInGuard {
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);

  async canActivate(): Promise<boolean> {
    return this.routingService.routeIsAnEntryPoint() || this.sessionService.isLoggedIn();
  }
}
