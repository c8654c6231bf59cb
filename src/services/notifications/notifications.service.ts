import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { readNumber } from '@app/models/common/read';
import { map, type Observable } from 'rxjs';

/** What the centre tells the member. */
@Service()
export class NotificationsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  /** The reply has it beside its data. */
  getNumberOfUnread(): Observable<number> {
    return this.authService
      .callAsMember(this.apiRoutes.getNumberOfUserUnreadNotificationUrl())
      .pipe(map((reply) => readNumber(reply?.['number_of_notifications'])));
  }
}
