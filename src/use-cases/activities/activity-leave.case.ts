import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { errorAgent } from '@app/core/monitoring/error-agent';
import { FilteredErrorCode } from '@app/core/monitoring/error-filter';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import { CourseSession } from '@app/models/courses/course-session';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';

export enum ActivityLeaveType {
  STANDARD = 1,
  FROM_WAITING_LIST = 2,
}

/** Leaves a session or its waiting list: `confirmationDialog`, `execute`, `responseHandler`. */
@Service()
export class ActivityLeaveCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly dialogService = inject(DialogService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** With what it costs, if it does, said before the question. */
  confirmationDialog(type: ActivityLeaveType, cost = ''): Promise<boolean> {
    const key =
      type === ActivityLeaveType.STANDARD ? 'leaveActivityPreviousConfirmation' : 'leaveWaitingListPreviousConfirmation';
    const question: string = this.translateService.instant(key);
    return this.dialogService.showConfirmationMessage(cost ? `${cost}.<br>${question}` : question);
  }

  /** Without an answer the place may be gone all the same: load the session again. */
  async execute(idSession: number, type: ActivityLeaveType): Promise<UseCaseResult> {
    if (type === ActivityLeaveType.STANDARD) return this.leaveActivity(idSession);
    if (type === ActivityLeaveType.FROM_WAITING_LIST) return this.leaveWaitingList(idSession);
    return { success: ResponseStatus.PROCESS_CANCELLED };
  }

  /**
   * What the lost answer would have said, told by the session loaded again. Who has got a place has not left the waiting list.
   */
  found(type: ActivityLeaveType, now: UserSession | false): UseCaseResult | null {
    if (now instanceof ActivitySessionAttended || now instanceof CourseSession) return null;
    if (type === ActivityLeaveType.STANDARD) return this.succeed('leaveActivityConfirmation');
    return now && now.userInfo.waiting ? null : this.succeed('leaveWaitingListConfirmation');
  }

  responseHandler({ success, message }: UseCaseResult): void {
    if (success === ResponseStatus.API_ERROR && message) this.toasterService.showErrorMessage(message, false);
    if (success === ResponseStatus.SUCCESS) this.toasterService.showSuccessMessage(message, false);
  }

  private async leaveActivity(idSession: number): Promise<UseCaseResult> {
    const reply = await this.send(this.apiRoutes.leaveActivityCalendarUrl(), idSession);
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    if (!error) return this.succeed('leaveActivityConfirmation');
    errorAgent.addMetadata(String(reply['status']), String(error));
    const isBound = Number(error) === FilteredErrorCode.CANNOT_REFUND_ACTIVITY_TRANSACTION;
    return this.refuse(isBound ? 'error.' : 'error.leaveActivity.', error);
  }

  private async leaveWaitingList(idSession: number): Promise<UseCaseResult> {
    const reply = await this.send(this.apiRoutes.leaveWaitingListUrl(), idSession);
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    return error ? this.refuse('error.leaveActivityWaiting.', error) : this.succeed('leaveWaitingListConfirmation');
  }

  private send(url: string, idSession: number) {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_activity_calendar: idSession });
    return firstValueFrom(this.authService.changeAsMember(url, params));
  }

  private succeed(key: string): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant(key) };
  }

  private refuse(keyStart: string, error: number | string): UseCaseResult {
    return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText(keyStart, error) };
  }
}
