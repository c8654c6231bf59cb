import { Component, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { centerNow } from '@app/core/time/center-now';
import { countDownTo, momentIn } from '@app/core/time/count-down-to';
import { DatesService } from '@app/core/time/dates.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { instanceOrNull } from '@app/models/common/instance-or-null';
import { CourseOption } from '@app/models/courses/course-option';
import { CourseUserAttended } from '@app/models/courses/course-user-attended';
import { CourseUserOnWaitingList } from '@app/models/courses/course-user-on-waiting-list';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentOption } from '@app/models/payment/payment-option';
import { CoursesService } from '@app/services/courses/courses.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { ModalService } from '@app/shared/modals/modal.service';
import { iconSections } from '@app/shared/components/headers/icon-sections';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CourseJoinType, CourseJoinUseCase, joinTypeOf } from '@app/use-cases/courses/course-join.case';
import { CourseLeaveType, CourseLeaveUseCase } from '@app/use-cases/courses/course-leave.case';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { TranslateService } from '@ngx-translate/core';
import { from } from 'rxjs';
import { PaymentsSectionComponent } from '../../memberships/payments/payments-section.component';
import { dropOutData, leaveNotice } from '../leaving/leave-rules';
import { courseActions, CourseBookingAction } from './course-actions';
import { CourseDetailsComponent } from './course-details.component';
import { CourseSessionsInfoComponent } from './course-sessions-info.component';
import { DrawResultCardComponent } from './draw-result-card.component';

const JOIN_TEXTS: Record<CourseJoinType, string> = {
  [CourseJoinType.STANDARD]: 'join',
  [CourseJoinType.TO_WAITING_LIST]: 'joinWaitingList',
  [CourseJoinType.WITH_CODE]: 'joinWithCode',
  [CourseJoinType.DRAW_LIST]: 'joinDrawList',
};

const LEAVE_QUESTIONS: Record<CourseLeaveType, string> = {
  [CourseLeaveType.STANDARD]: 'leaveCoursePreviousConfirmation',
  [CourseLeaveType.FROM_WAITING_LIST]: 'leaveWaitingCoursePreviousConfirmation',
  [CourseLeaveType.FROM_DRAW_LIST]: 'leaveCourseDrawPreviousConfirmation',
};

/** One course as it stands for the member: to join, joined or waited for. */
@Component({
  selector: 'app-course-details',
  imports: [
    CourseDetailsComponent,
    CourseSessionsInfoComponent,
    DrawResultCardComponent,
    PaymentsSectionComponent,
    SharedComponentsModule,
  ],
  templateUrl: './course-details.page.html',
})
export class CourseDetailsPage {
  private readonly coursesService = inject(CoursesService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly joinUseCase = inject(CourseJoinUseCase);
  private readonly leaveUseCase = inject(CourseLeaveUseCase);
  private readonly modalService = inject(ModalService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly payUseCase = inject(PayUseCase);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  private readonly state = pageState('idCourse');
  /** False: there is no such course any more. */
  protected readonly loaded = load({
    params: () => this.state()?.idCourse,
    ask: (id) => this.coursesService.getUserCourse(id),
  });
  protected readonly course = computed(() => this.loaded.value() || undefined);
  protected readonly option = computed(() => instanceOrNull(this.course(), CourseOption));
  protected readonly attended = computed(() => instanceOrNull(this.course(), CourseUserAttended));
  protected readonly waiting = computed(() => instanceOrNull(this.course(), CourseUserOnWaitingList));

  protected readonly canPay = computed(() => {
    const course = this.attended();
    return course !== null && this.coursesService.canPayCourse(course);
  });
  protected readonly actions = computed(() => {
    const course = this.course();
    return course ? courseActions(course, this.canPay()) : [];
  });
  protected readonly iconButtons = computed(() =>
    this.actions().map(({ id, iconClass, label }) => ({ id, class: iconClass, label: this.translateService.instant(label) })),
  );

  protected readonly marked = linkedSignal({
    source: () => this.state()?.idCourse,
    computation: () => CourseBookingAction.GO_HOME,
  });
  protected readonly section = iconSections(this.marked, async (id) => {
    if (id === CourseBookingAction.LEAVE) return this.leave();
    if (id !== CourseBookingAction.PAY) return id;
    await this.pay();
    return CourseBookingAction.GO_HOME;
  });

  private readonly payBy = computed(() => momentIn(this.attended()?.paymentCountDown?.secondsToDead ?? 0));
  protected readonly secondsLeft = countDownTo(this.payBy, () => this.onTimeOver());
  private readonly isShown = pageIsShown();

  protected readonly joinText = computed(() => {
    const type = this.option() && joinTypeOf(this.option()!);
    return type ? JOIN_TEXTS[type] : '';
  });
  protected readonly leaveNotice = computed(() => {
    const course = this.attended();
    if (!course || course.paidStatus === PaidStatus.ONLINE_PENDING) return '';
    const key = leaveNotice(course, centerNow());
    if (!key) return '';
    const limit = course.leaveLimitDate ?? '';
    return this.translateService.instant(key, {
      day: this.datesService.getShortDateWithWeekday(limit).toLowerCase(),
      time: this.datesService.getTimeInHoursMinutes(limit),
    });
  });
  protected readonly showsDrawResults = toSignal(
    from(inject(FeatureFlagsService).isFeatureDone(FeatureFlag.AYUNTAMIENTO_VERDANZA_V2)),
  );

  protected readonly CourseBookingAction = CourseBookingAction;

  constructor() {
    effect(() => {
      if (this.loaded.value() === false) untracked(() => void this.routingService.goToBackPage());
    });
    const name = computed(() => this.course()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Course - ${name()}`);
    });
  }

  protected readonly join = action(
    async () => {
      const course = this.option();
      const type = course && joinTypeOf(course);
      if (!type) return;
      const formValues = await this.joinUseCase.getFormData(course, type);
      if (!formValues) return;
      const answer = await this.joinUseCase.confirmMessageAndGetInputCode(course, type);
      if (answer === false) return;
      const code = answer === true ? null : answer;
      const join = () => this.joinUseCase.execute(course, type, formValues, code);
      this.joinUseCase.handleResponse(await this.loaded.change(join, (now) => this.joinUseCase.found(type, now)));
    },
    () => this.loaded,
  );

  private readonly pay = action(
    async () => {
      const course = this.attended();
      if (!course) return;
      const request = {
        id: course.idCourse,
        deposit: 0,
        totalDueToPay: course.dueToPay,
        isCourse: true,
        mode: PaymentOption.FULL,
      };
      const [countdown, secondsToDead] = [course.paymentCountDown, this.secondsLeft()];
      const open = () => {
        if (!countdown || !secondsToDead) return this.payUseCase.standardExecute(request);
        const { bookedTimestamp, deadTimeStamp: deadTimestamp } = countdown;
        return this.payUseCase.executeWithCountdown({ ...request, bookedTimestamp, deadTimestamp, secondsToDead });
      };
      await this.paymentsService.payFor(this.loaded, open, isGone);
    },
    () => this.loaded,
  );

  private readonly leave = action(
    async () => {
      const course = this.course();
      if (!course) return;
      const dropOutCourseData = course instanceof CourseUserAttended && dropOutData(course, centerNow());
      if (dropOutCourseData) {
        this.routingService.goToCourseProgrammedLeavePage(dropOutCourseData);
        return;
      }
      const type = this.leaveTypeOf(course);
      const isSure = await this.dialogService.showConfirmationMessage(this.translateService.instant(LEAVE_QUESTIONS[type]));
      // Its time to pay may have run out below the question.
      if ((this.secondsLeft() === 0 && (await this.isLost())) || !isSure) return;
      const leave = () => this.leaveUseCase.execute(course.idCourse, type);
      const result = await this.loaded.change(leave, (now) => this.leaveUseCase.found(now));
      this.leaveUseCase.handleResponse(result);
      if (result.success === ResponseStatus.SUCCESS && this.isShown()) this.routingService.goToCoursesList();
    },
    () => this.loaded,
  );

  protected openSepaInfo(): void {
    void this.modalService.openSepaInfoModal();
  }

  private leaveTypeOf(course: CourseOption | CourseUserAttended | CourseUserOnWaitingList): CourseLeaveType {
    if (!(course instanceof CourseUserOnWaitingList)) return CourseLeaveType.STANDARD;
    return course.isOnDraw ? CourseLeaveType.FROM_DRAW_LIST : CourseLeaveType.FROM_WAITING_LIST;
  }

  /** While a payment is open, its end decides. */
  private async onTimeOver(): Promise<void> {
    if (this.isShown() && this.pay.isReady()) await this.isLost();
  }

  private async isLost(): Promise<boolean> {
    const isLost = await this.paymentsService.isLost(this.loaded, isGone);
    if (isLost && this.isShown()) await this.routingService.goToBackPage();
    return isLost;
  }
}

const isGone = (now: unknown): boolean => !(now instanceof CourseUserAttended);
