import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { CancelMembershipReason } from '@app/models/memberships/cancel-membership-reason';
import { type UserMembership, UserMembershipStatus } from '@app/models/memberships/user-membership';
import { TranslateService } from '@ngx-translate/core';

const ALREADY_CANCELLED = 2;

/** Ends a membership on a day that the member chose. */
@Service()
export class CancelMembershipCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  /** The memberships of which nobody knows whether they were cancelled. */
  private readonly unclear = new Set<number>();

  async execute(idUserMembership: number, lastDay: Date, reason: CancelMembershipReason, otherReasonText: string): Promise<Sent> {
    const params = (ids: MyIds) => ({
      id_user: null,
      ...asAuthor(ids),
      cancellation_date: this.datesService.getDateMonthYearNumericFormat(lastDay),
      id_user_membership: idUserMembership,
      cancel_reason: reason,
      other_cancel_reason_text: otherReasonText || null,
    });
    const options = { errors: 'cancel_membership_error.' };
    const result = await this.authService.send(this.apiRoutes.cancelUserMembershipByUserUrl(), params, options);
    if (result.isUnanswered) this.unclear.add(idUserMembership);
    return Number(result.code) === ALREADY_CANCELLED && this.unclear.has(idUserMembership) ? DONE : result;
  }

  /**
   * What the lost answer would have said. Only a last day that was another one before proves that it was cancelled: a membership
   * that renews on that day has had it all the time. It can be sent again.
   */
  found(now: UserMembership, before: UserMembership, lastDay: Date): UseCaseResult {
    const isCancelled = ({ status }: UserMembership) => status === UserMembershipStatus.CANCELLED;
    const endsThen = ({ validUntil }: UserMembership) => this.datesService.isSameDay(validUntil, lastDay);
    if ([isCancelled, endsThen].some((isTrue) => isTrue(now) && !isTrue(before))) return DONE;
    return { success: ResponseStatus.API_ERROR, message: this.translateService.instant('cancel_membership_unclear') };
  }
}
