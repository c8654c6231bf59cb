import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { readNumber } from '@app/models/common/read';
import { defer, map, type Observable } from 'rxjs';

/** What the centre tells the member. */
@Service()
export class NotificationsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loggedSessionService = inject(LoggedSessionService);

  getNumberOfUnread(): Observable<number> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, id_user: idUser };
      return this.authService.callApiTokenized(this.apiRoutes.getNumberOfUserUnreadNotificationUrl(), ApiMethod.POST, params);
      // The number stands beside the reply's data.
    }).pipe(map((reply) => readNumber(reply?.['number_of_notifications'])));
  }
}
