import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';

/** Pays a booked session with a voucher of the member. */
@Service()
export class PayWithVoucherCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idSession: number, idVoucherUser: number): Promise<Sent> {
    const params = (ids: MyIds) => ({
      ...asAuthor(ids),
      id_voucher_user: idVoucherUser,
      id_activity_calendar: idSession,
      type_of_payment: 'all',
    });
    return this.authService.send(this.apiRoutes.payWithVoucherUrl(), params);
  }

  /** What the lost answer would have said, told by the session loaded again. */
  found(now: UserSession | false): UseCaseResult | null {
    const isPaid = now instanceof ActivitySessionAttended && !now.canPay();
    return isPaid ? DONE : null;
  }
}
