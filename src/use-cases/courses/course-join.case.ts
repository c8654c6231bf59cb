import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { BOOKED_ON } from '@app/core/api/api.enumerations';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ChangeService } from '@app/core/loading/change.service';
import { AnalyticsEvent, GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { DatesService } from '@app/core/time/dates.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readFlag } from '@app/models/common/read';
import { DONE, JoinFullError, type Sent, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';
import type { Course } from '@app/models/courses/course';
import type { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import type { UserCourse } from '@app/services/courses/courses.service';
import { priceText } from '@app/shared/pipes/money/price-text';
import { TranslateService } from '@ngx-translate/core';
import { BookingAgreementService } from '../bookings/booking-agreement.service';

export enum CourseJoinType {
  STANDARD = 1,
  TO_WAITING_LIST = 2,
  WITH_CODE = 3,
  DRAW_LIST = 4,
}

/** The server's code for a course without a free place. */
const FULL = 5;

/** The way in that a course offers; null without one. */
export function joinTypeOf(course: CourseOption): CourseJoinType | null {
  if (course.joinError) return null;
  if (course.canStandardJoin) return CourseJoinType.STANDARD;
  if (course.canJoinWaitingList) return CourseJoinType.TO_WAITING_LIST;
  if (course.canJoinDraw) return CourseJoinType.DRAW_LIST;
  return course.canJoinWithCode ? CourseJoinType.WITH_CODE : null;
}

const isDirect = (type: CourseJoinType): boolean => type === CourseJoinType.STANDARD || type === CourseJoinType.WITH_CODE;

/**
 * Gives the member a place in a course, or one on its waiting list or in its draw: `getFormData`,
 * `confirmMessageAndGetInputCode`, `execute`, `handleResponse`.
 */
@Service()
export class CourseJoinUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bookingAgreementService = inject(BookingAgreementService);
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly translateService = inject(TranslateService);

  /** Null: the member has turned back. */
  getFormData({ formFields, specialTerms }: Course, type: CourseJoinType): Promise<Record<string, unknown> | null> {
    return this.bookingAgreementService.ask(isDirect(type) ? specialTerms : '', formFields);
  }

  /** The typed code where one is needed. False: the member has turned back. */
  async confirmMessageAndGetInputCode(course: Course, type: CourseJoinType): Promise<string | boolean> {
    if (type !== CourseJoinType.WITH_CODE) return this.dialogService.showConfirmationMessage(this.buildJoinMessage(course));
    const dialog = () =>
      import('@app/shared/dialogs/course-registration-code.dialog').then((m) => m.CourseRegistrationCodeDialog);
    return (await this.dialogService.open<string>(dialog))?.trim() || false;
  }

  /** Without an answer the member may be in the course all the same: load it again. */
  async execute(
    { idCourse }: Course,
    type: CourseJoinType,
    formValues: Record<string, unknown>,
    code: string | null = null,
    reportFull = false,
  ): Promise<Sent> {
    if (type === CourseJoinType.WITH_CODE && !code) return { success: ResponseStatus.PROCESS_CANCELLED };
    const isDirectJoin = isDirect(type);
    const params = (ids: MyIds): ApiParams => ({
      ...asAuthor(ids),
      id_course: idCourse,
      ...(isDirectJoin ? { booked_on: BOOKED_ON } : {}),
      ...(formValues as ApiParams),
      ...(code ? { pre_registration_code: code } : {}),
    });
    const url = isDirectJoin ? this.apiRoutes.getJoinCourseUrl() : this.apiRoutes.getJoinWaitingCourseUrl();
    const result = await this.authService.send(url, params, {
      errors: isDirectJoin ? 'error.joinCourse.' : '',
      read: ({ data }) => (readFlag(data?.joined) ? DONE : null),
    });
    if (isDirectJoin && result.success === ResponseStatus.SUCCESS) GoogleAnalyticsService.trackEvent(AnalyticsEvent.BOOK);
    if (!reportFull || Number(result.code) !== FULL) return result;
    return { ...TOLD, joinSuccess: JoinFullError.API_COURSE_FULL_ERROR };
  }

  /** What the lost answer would have said, told by the course loaded again. Who still waits has not got a place. */
  found(type: CourseJoinType, now: UserCourse | false): UseCaseResult | null {
    const isIn = now instanceof CourseUserAttended || (!isDirect(type) && now instanceof CourseUserOnWaitingList);
    return isIn ? DONE : null;
  }

  handleResponse(result: UseCaseResult, skipSuccess = false): void {
    this.changeService.tell(result, skipSuccess ? '' : 'action_performed_successfully');
  }

  /** Markup, one line for each thing that the member should check. */
  private buildJoinMessage({ name, startDate, endDate, totalSessions, computedPrice }: Course): string {
    const dates = [startDate, endDate].map((date) => this.datesService.getShortDateWithWeekday(date));
    return dialogMessage(this.translateService, '', {}, [
      ['', name],
      ...(dates.every(Boolean) ? [['', dates.join(' - ')] as const] : []),
      ['sessions', totalSessions],
      ['price', priceText(computedPrice)],
    ]);
  }
}
