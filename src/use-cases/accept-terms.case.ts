import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { map, type Observable } from 'rxjs';

/** Tells the server that the member accepts the service's own terms. */
@Service()
export class AcceptTermsUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  acceptCorvixTerms(): Observable<boolean> {
    return this.authService.callAsMember(this.apiRoutes.acceptCorvixTermsUrl()).pipe(map((reply) => reply !== null));
  }
}
