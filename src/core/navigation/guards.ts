import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '../session/logged-session.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { RoutingService } from './routing.service';

/** Opens the dashboard only with a session. */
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

/**
 * Shows the error page for unknown addresses to members, also to a cross-centre member who has not entered a centre yet,
 * and to anybody on a public address.
 */
@Service()
export class EntryPointOrLoggedInGuard {
  private readonly routingService = inject(RoutingService);

  canActivate(): boolean {
    return this.routingService.routeIsAnEntryPoint() || LocalStorageService.holdsSession();
  }
}
