import { inject, Service } from '@angular/core';
import { ApiMethod, ApiResultMarker } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { ApiService } from '@app/core/api/api.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { defer, map, type Observable } from 'rxjs';

/** Tells the server that the member accepts the service's own terms. */
@Service()
export class AcceptTermsUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly apiService = inject(ApiService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly routingService = inject(RoutingService);

  acceptCorvixTerms(): Observable<boolean> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, id_user: idUser };
      return this.apiService.callApiTokenized(this.apiRoutes.acceptCorvixTermsUrl(), ApiMethod.POST, params).pipe(
        map((result) => {
          if (result === ApiResultMarker.SERVER_IN_MAINTENANCE) this.routingService.goToServerMaintenance();
          return result !== null && !ApiService.isMarker(result);
        }),
      );
    });
  }
}
