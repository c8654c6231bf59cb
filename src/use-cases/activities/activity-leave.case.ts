import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ChangeService } from '@app/core/loading/change.service';
import { FilteredErrorCode } from '@app/core/monitoring/error-filter';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { CourseSession } from '@app/models/courses/course-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';
import { TranslateService } from '@ngx-translate/core';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';

export enum ActivityLeaveType {
  STANDARD = 1,
  FROM_WAITING_LIST = 2,
}

/** Leaves a session or its waiting list: `confirmationDialog`, `execute`, `responseHandler`. */
@Service()
export class ActivityLeaveCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly translateService = inject(TranslateService);

  /** With what it costs, if it does, said before the question. */
  confirmationDialog(type: ActivityLeaveType, cost = ''): Promise<boolean> {
    const key =
      type === ActivityLeaveType.STANDARD ? 'leaveActivityPreviousConfirmation' : 'leaveWaitingListPreviousConfirmation';
    const question: string = this.translateService.instant(key);
    return this.dialogService.showConfirmationMessage(cost ? `${cost}.<br>${question}` : question);
  }

  async execute(idSession: number, type: ActivityLeaveType): Promise<Sent> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_activity_calendar: idSession });
    if (type === ActivityLeaveType.STANDARD) {
      return this.authService.send(this.apiRoutes.leaveActivityCalendarUrl(), params, {
        errors: (code) =>
          Number(code) === FilteredErrorCode.CANNOT_REFUND_ACTIVITY_TRANSACTION ? 'error.' : 'error.leaveActivity.',
        read: () => this.succeed('leaveActivityConfirmation'),
      });
    }
    if (type !== ActivityLeaveType.FROM_WAITING_LIST) return { success: ResponseStatus.PROCESS_CANCELLED };
    return this.authService.send(this.apiRoutes.leaveWaitingListUrl(), params, {
      errors: 'error.leaveActivityWaiting.',
      read: () => this.succeed('leaveWaitingListConfirmation'),
    });
  }

  /**
   * What the lost answer would have said, told by the session loaded again. Who has got a place has not left the waiting list.
   */
  found(type: ActivityLeaveType, now: UserSession | false): UseCaseResult | null {
    if (now instanceof ActivitySessionAttended || now instanceof CourseSession) return null;
    if (type === ActivityLeaveType.STANDARD) return this.succeed('leaveActivityConfirmation');
    return now && now.userInfo.waiting ? null : this.succeed('leaveWaitingListConfirmation');
  }

  responseHandler(result: UseCaseResult): void {
    this.changeService.tell(result);
  }

  private succeed(key: string): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant(key) };
  }
}
