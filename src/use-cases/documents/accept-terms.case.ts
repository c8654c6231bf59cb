import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ChangeService } from '@app/core/loading/change.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DONE, type UseCaseResult } from '@app/models/common/use-case-result';

/** Tells the server that the member accepts the service's own terms. */
@Service()
export class AcceptTermsUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly loggedSessionService = inject(LoggedSessionService);

  /**
   * Any answer will do; without one the member's record tells whether they count as accepted. Whoever still has to is asked at the
   * next start.
   */
  acceptCorvixTerms(): Promise<UseCaseResult> {
    return this.changeService.run({
      request: async () => {
        const result = await this.authService.send(this.apiRoutes.acceptCorvixTermsUrl());
        return result.code ? DONE : result;
      },
      look: async () =>
        (await this.loggedSessionService.reloadUserDetailsData()) ? this.loggedSessionService.getMyDetails() : null,
      found: ({ terms }) => (terms.requiresCorvix ? null : DONE),
    });
  }
}
