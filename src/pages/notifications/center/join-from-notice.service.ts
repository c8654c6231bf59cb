import { inject, Service } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { quietly } from '@app/core/loading/changes';
import { ModalController } from '@app/core/overlays/modal-controller';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { readNumber } from '@app/models/common/read';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { SwipeType } from '@app/models/notifications/notification-card';
import type { PushNotification } from '@app/models/notifications/push-notification';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import { SessionsService } from '@app/services/activities/sessions.service';
import { CoursesService } from '@app/services/courses/courses.service';
import { ActivityJoinCase, ActivityJoinType } from '@app/use-cases/activities/activity-join.case';
import { CourseJoinType, CourseJoinUseCase } from '@app/use-cases/courses/course-join.case';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';

export interface JoinOutcome {
  /** What the card shows before it goes; null: the place is still offered. */
  swipeType: SwipeType | null;
  idSessionToPay?: number;
}

const STILL_OFFERED: JoinOutcome = { swipeType: null };
/** The member has been told why. */
const REFUSED: JoinOutcome = { swipeType: SwipeType.NOTHING };
const FULL: JoinOutcome = { swipeType: SwipeType.ERROR };
const JOINED: JoinOutcome = { swipeType: SwipeType.SUCCESS };

/** Takes the free place, in a session or a course, that a notice tells of. */
@Service()
export class JoinFromNoticeService {
  private readonly activityJoinCase = inject(ActivityJoinCase);
  private readonly applicationService = inject(ApplicationService);
  private readonly changeService = inject(ChangeService);
  private readonly courseJoinUseCase = inject(CourseJoinUseCase);
  private readonly coursesService = inject(CoursesService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly modalController = inject(ModalController);
  private readonly sessionsService = inject(SessionsService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  join({ extraParams }: PushNotification): Promise<JoinOutcome> {
    const idSession = readNumber(extraParams?.['id_activity_calendar']);
    return idSession ? this.joinSession(idSession) : this.joinCourse(readNumber(extraParams?.['id_course']));
  }

  /** A place that stays unpaid is lost: whoever leaves the payment is told. */
  async pay(idSession: number): Promise<void> {
    if (await this.featureFlagsService.isFeatureDone(FeatureFlag.WAITING_LIST)) {
      const { ActivitySessionPaymentModal } = await import('../offers/activity-session-payment.modal');
      const modal = await this.modalController.create({
        component: ActivitySessionPaymentModal,
        componentProps: { idActivityCalendar: idSession },
        titleKey: 'payment',
      });
      await modal.present();
      await modal.onDidDismiss();
      const session = await firstValueFrom(quietly(this.sessionsService.getUserSession(idSession)));
      if (!(session instanceof ActivitySessionAttended) || !session.canPay()) return;
    }
    this.toasterService.showInfoMessage('you_enrolled_pay');
  }

  private async joinSession(idSession: number): Promise<JoinOutcome> {
    const session = await firstValueFrom(this.sessionsService.getUserSession(idSession));
    if (session instanceof ActivitySessionAttended) {
      this.toasterService.showInfoMessage('error.joinActivity.5');
      return joined(session);
    }
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    if (!(session instanceof ActivitySessionOption) || !center) return STILL_OFFERED;
    if (await this.isPast(session.startTimestamp)) return this.tellPast('activity_past_cannot_book');

    const formValues = await this.activityJoinCase.getFormData(ActivityJoinType.JOIN_STANDARD, session, center);
    if (!formValues) return STILL_OFFERED;
    const type = ActivityJoinType.JOIN_STANDARD;
    const options = { payRightAfter: true, reportFull: true };
    const result = await this.changeService.run({
      request: () => this.activityJoinCase.execute(session, formValues, type, options),
      look: () => this.sessionsService.getUserSession(idSession),
      found: (now) => this.activityJoinCase.found(type, now, options),
    });
    await this.activityJoinCase.handleResponse(result);
    return result.success === ResponseStatus.SUCCESS && result.price
      ? { ...JOINED, idSessionToPay: idSession }
      : outcomeOf(result);
  }

  private async joinCourse(idCourse: number): Promise<JoinOutcome> {
    const course = await firstValueFrom(this.coursesService.getUserCourse(idCourse));
    if (course instanceof CourseUserAttended) {
      this.toasterService.showInfoMessage('error.joinCourse.6');
      return JOINED;
    }
    if (!course) return STILL_OFFERED;
    if (await this.isPast(course.inscriptionEndTimestamp)) return this.tellPast('course_enrolment_ended');

    const needsCode = course instanceof CourseOption && course.canJoinWithCode && !course.canStandardJoin;
    const type = needsCode ? CourseJoinType.WITH_CODE : CourseJoinType.STANDARD;
    const formValues = await this.courseJoinUseCase.getFormData(course, type);
    const code = formValues && (await this.courseJoinUseCase.confirmMessageAndGetInputCode(course, type));
    if (!formValues || !code) return STILL_OFFERED;
    const join = () => this.courseJoinUseCase.execute(course, type, formValues, code === true ? null : code, true);
    const result = await this.changeService.run({
      request: join,
      look: () => this.coursesService.getUserCourse(idCourse),
      found: (now) => this.courseJoinUseCase.found(type, now),
    });
    this.courseJoinUseCase.handleResponse(result, true);
    if (result.success !== ResponseStatus.SUCCESS) return outcomeOf(result);
    const current = await firstValueFrom(quietly(this.coursesService.getUserCourse(idCourse)));
    const isUnpaid = current instanceof CourseUserAttended && this.coursesService.canPayCourse(current);
    if (isUnpaid) this.toasterService.showInfoMessage('you_enrolled_pay');
    return JOINED;
  }

  /** On the centre's clock, as the dates of the server are. */
  private async isPast(timestamp: string): Promise<boolean> {
    return parseDate(timestamp) < (await this.datesService.getCenterCurrentDateTime());
  }

  private async tellPast(key: string): Promise<JoinOutcome> {
    await this.dialogService.showMessage(this.translateService.instant(key));
    return REFUSED;
  }
}

function joined(session: ActivitySessionAttended): JoinOutcome {
  return session.canPay() ? { ...JOINED, idSessionToPay: session.idSession } : JOINED;
}

function outcomeOf({ canRetry, joinSuccess, success }: UseCaseResult): JoinOutcome {
  if (canRetry || success === ResponseStatus.PROCESS_CANCELLED) return STILL_OFFERED;
  if (success === ResponseStatus.SUCCESS) return JOINED;
  return joinSuccess === undefined ? REFUSED : FULL;
}
