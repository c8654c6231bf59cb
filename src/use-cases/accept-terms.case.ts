import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ChangeService } from '@app/core/loading/change.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import { firstValueFrom } from 'rxjs';

/** Tells the server that the member accepts the service's own terms. */
@Service()
export class AcceptTermsUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly loggedSessionService = inject(LoggedSessionService);

  /** Without an answer the member's record tells whether they count as accepted. Whoever still has to is asked at the next start. */
  acceptCorvixTerms(): Promise<UseCaseResult> {
    const isAccepted = { success: ResponseStatus.SUCCESS };
    const request = this.authService.changeAsMember(this.apiRoutes.acceptCorvixTermsUrl());
    return this.changeService.run({
      request: async () => ((await firstValueFrom(request)) ? isAccepted : NO_ANSWER),
      look: async () =>
        (await this.loggedSessionService.reloadUserDetailsData()) ? this.loggedSessionService.getMyDetails() : null,
      found: ({ terms }) => (terms.requiresCorvix ? null : isAccepted),
    });
  }
}
