import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { firstValueFrom } from 'rxjs';

/** Tells the server that the member accepts the service's own terms. */
@Service()
export class AcceptTermsUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loggedSessionService = inject(LoggedSessionService);

  /** Without an answer the member's record tells whether they count as accepted. */
  async acceptCorvixTerms(): Promise<boolean> {
    if (await firstValueFrom(this.authService.changeAsMember(this.apiRoutes.acceptCorvixTermsUrl()))) return true;
    const isReloaded = await this.loggedSessionService.reloadUserDetailsData();
    return isReloaded && !this.loggedSessionService.getMyDetails().terms.requiresCorvix;
  }
}
