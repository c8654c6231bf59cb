import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DatesService } from '@app/core/time/dates.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import type { CancelMembershipReason } from '@app/models/memberships/cancel-membership-reason';
import { UserMembershipStatus } from '@app/models/memberships/user-membership';
import { MembershipService } from '@app/services/memberships/membership.service';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** Ends a membership on a day that the member chose. */
@Service()
export class CancelMembershipCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly membershipService = inject(MembershipService);

  async execute(
    idUserMembership: number,
    lastDay: Date,
    reason: CancelMembershipReason,
    otherReasonText: string,
  ): Promise<UseCaseResult> {
    const reply = await firstValueFrom(
      this.authService.callAsMember(this.apiRoutes.cancelUserMembershipByUserUrl(), (ids) => ({
        id_user: null,
        ...asAuthor(ids),
        cancellation_date: this.datesService.getDateMonthYearNumericFormat(lastDay),
        id_user_membership: idUserMembership,
        cancel_reason: reason,
        other_cancel_reason_text: otherReasonText || null,
      })),
    );
    const error = reply && replyError(reply);
    if (error) {
      const message = this.errorTextService.getErrorText('cancel_membership_error.', error);
      return { success: ResponseStatus.API_ERROR, message };
    }
    const isDone = reply !== null || (await this.endsOn(idUserMembership, lastDay));
    return { success: isDone ? ResponseStatus.SUCCESS : ResponseStatus.API_ERROR };
  }

  /** The answer was lost: the membership itself tells whether it was cancelled. */
  private async endsOn(idUserMembership: number, lastDay: Date): Promise<boolean> {
    const membership = await firstValueFrom(this.membershipService.getMyMembership(idUserMembership));
    if (!membership) return false;
    return membership.status === UserMembershipStatus.CANCELLED || this.datesService.isSameDay(membership.validUntil, lastDay);
  }
}
