import { Component, computed, DestroyRef, inject, input, model, output } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { SessionRecords } from '@app/core/session/session-records.service';
import { countDownTo } from '@app/core/time/count-down-to';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { parseDate } from '@app/models/common/parse-date';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import type { PaymentOption } from '@app/models/payment/payment-option';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivityWodComponent } from '@app/pages/workouts/activity-wod.component';
import { ConversationComponent } from '@app/pages/messages/conversation/conversation.component';
import { WhiteboardComponent } from '@app/pages/workouts/details/whiteboard.component';
import { AccessControlService } from '@app/services/access-control/access-control.service';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { SessionsService } from '@app/services/activities/sessions.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { priceText } from '@app/shared/pipes/money/price-text';
import { ActivityLeaveCase, ActivityLeaveType } from '@app/use-cases/activities/activity-leave.case';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { LoadedSession, SessionLoad } from '../loaded-session';
import type { SessionAction } from '../session-actions';
import { sessionSections } from '../session-sections';
import { SessionTrainingComponent } from '../session-training.component';
import { SessionUsersComponent } from '../session-users.component';
import { ActivitySessionAttendedDetailsComponent } from './activity-session-attended-details.component';
import { ActivityTicketsComponent } from './activity-tickets.component';
import { LiveVideoComponent } from './live-video.component';

/** A session that the member has booked: to pay, to see, to enter and to leave. */
@Component({
  selector: 'activity-session-attended',
  imports: [
    ActivitySessionAttendedDetailsComponent,
    ActivityTicketsComponent,
    ActivityWodComponent,
    ConversationComponent,
    LiveVideoComponent,
    SessionTrainingComponent,
    SessionUsersComponent,
    WhiteboardComponent,
  ],
  template: `
    @let session = loaded().session;
    @switch (section()) {
      @case (Action.GO_USERS) {
        <session-users [users]="session.attendingUsers" />
      }
      @case (Action.GO_WOD) {
        <activity-wod [wod]="loaded().wod!" />
      }
      @case (Action.GO_WHITEBOARD) {
        @defer (on immediate) {
          <whiteboard [canSaveResults]="hasStarted()" [idWod]="session.idWod!" [wodDetails]="loaded().whiteboard!" />
        }
      }
      @case (Action.GO_CONVERSATION) {
        @defer (on immediate) {
          <conversation
            [canIWrite]="session.conversation.canIWrite"
            [idActivityCalendar]="session.idSession"
            [idChat]="session.conversation.id!"
          />
        }
      }
      @case (Action.GO_TRAINING) {
        <session-training [html]="session.trainingDescriptionHtml" />
      }
      @case (Action.GO_LIVE_VIDEO) {
        <live-video
          [startTime]="session.startTimestamp"
          [youtubeHtml]="session.youtubeBroadcastHtml"
          [zoomBroadcastData]="session.zoomBroadcastData"
        />
      }
      @case (Action.GO_TICKETS) {
        @defer (on immediate) {
          <activity-tickets
            [bookingQRs]="session.bookingQRs"
            [fullName]="member()?.fullName ?? ''"
            [totalDueToPay]="session.totalDueToPay"
          />
        }
      }
      @default {
        <activity-session-attended-details
          [actions]="actions()"
          [canPay]="page().isCurrent()"
          [loaded]="loaded()"
          [(paymentMode)]="paymentMode"
          [secondsToPay]="secondsToPay()"
          (payLateCancellation)="payLateCancellation()"
          (selectedAction)="selectedActionId.set($event)"
        />
      }
    }
  `,
})
export class ActivitySessionAttendedComponent {
  private readonly accessControlService = inject(AccessControlService);
  private readonly activityLeaveCase = inject(ActivityLeaveCase);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly payUseCase = inject(PayUseCase);
  private readonly sessionsService = inject(SessionsService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  readonly loaded = input.required<LoadedSession<ActivitySessionAttended>>();
  readonly page = input.required<SessionLoad>();
  readonly actions = input.required<readonly SessionAction[]>();
  readonly paymentMode = model.required<PaymentOption>();
  readonly selectedActionId = model.required<ActivityBookingAction>();

  /** The member has given the place up. */
  readonly left = output();
  /** It was not paid in time. */
  readonly timeOver = output();

  protected readonly Action = ActivityBookingAction;
  protected readonly member = inject(SessionRecords).member;

  protected readonly hasStarted = computed(() => this.loaded().now >= parseDate(this.loaded().session.startTimestamp));

  /** While the payment page is open, its result decides. */
  protected readonly secondsToPay = countDownTo(
    () => this.loaded().session.payBy,
    () => {
      if (this.pay.isReady()) this.timeOver.emit();
    },
  );

  protected readonly section = sessionSections(
    this.selectedActionId,
    async (selected) => {
      if (selected === ActivityBookingAction.PAY_BOOKING) await this.pay();
      if (selected === ActivityBookingAction.OPEN_DOOR) await this.openDoor();
      if (selected === ActivityBookingAction.DELETE_BOOKING) await this.leave();
    },
    {
      [ActivityBookingAction.GO_TICKETS]: () => import('./activity-tickets.component'),
      [ActivityBookingAction.GO_WHITEBOARD]: () => import('@app/pages/workouts/details/whiteboard.component'),
      [ActivityBookingAction.GO_CONVERSATION]: () => import('@app/pages/messages/conversation/conversation.component'),
    },
  );

  protected readonly pay = action(async () => {
    const { idSession, deposit, totalDueToPay, bookedAtTimestamp, deadTimestamp } = this.loaded().session;
    const request = { id: idSession, deposit, totalDueToPay, isCourse: false, mode: this.paymentMode() };
    const secondsToDead = this.secondsToPay();
    const open = () => {
      if (!secondsToDead) return this.payUseCase.standardExecute(request);
      const times = { bookedTimestamp: parseDate(bookedAtTimestamp), deadTimestamp: parseDate(deadTimestamp), secondsToDead };
      return this.payUseCase.executeWithCountdown({ ...request, ...times });
    };
    await this.paymentsService.payFor(this.page(), open, (now) => !isBooked(now));
  }, this.page);

  /** The fee is paid on the centre's page, which takes the member out of the class. */
  protected readonly payLateCancellation = action(() => this.payFee(this.loaded().session), this.page);

  private readonly openDoor = action(() => this.accessControlService.openOneOf(() => this.loaded().session.readers));

  /** Nobody agrees to a price that they haven't read: when it has changed below the question, that is asked again. */
  private readonly leave = action(async () => {
    // The page may show another session by the time of the answer.
    const { idSession } = this.loaded().session;
    let session = await this.look(idSession);
    while (session) {
      const wayOut = await this.chooseWayOut(session);
      const now = wayOut && (await this.look(idSession));
      if (now && costOf(now) === costOf(session)) return wayOut === 'pay' ? this.payFee(now) : this.giveUp(now);
      session = now;
    }
    // Its time to pay may have run out below the question.
    if (this.secondsToPay() === 0 && !this.destroyRef.destroyed) this.timeOver.emit();
    else this.page().reload();
  }, this.page);

  private async look(idSession: number): Promise<ActivitySessionAttended | null> {
    const session = await firstValueFrom(withLoader(this.loaderService, this.sessionsService.getUserSession(idSession)));
    return session instanceof ActivitySessionAttended ? session : null;
  }

  private async chooseWayOut(session: ActivitySessionAttended): Promise<'leave' | 'pay' | null> {
    if (!session.canCancelWithoutLateCancellationPayment()) {
      this.toasterService.showInfoMessage('error.leaveActivity.3');
      return null;
    }
    if (session.canCancelWithLateCancellationPaymentOrSlot()) {
      const choice = await this.dialogService.openOptionsDialog<'leave' | 'pay'>(
        this.translate('cancel_by_slot_or_payment'),
        this.translate('cancel_booking'),
        [
          { id: 'leave', name: this.translate('deduct_one_use') },
          { id: 'pay', name: `${this.translate('pay_restore_use')} (${priceText(session.lateCancellation!.price)})` },
        ],
      );
      return choice ?? null;
    }
    const cost = losesUse(session) ? this.translate('cancel_by_slot') : '';
    return (await this.activityLeaveCase.confirmationDialog(ActivityLeaveType.STANDARD, cost)) ? 'leave' : null;
  }

  private giveUp({ idSession }: ActivitySessionAttended): Promise<void> {
    const request = () => this.activityLeaveCase.execute(idSession, ActivityLeaveType.STANDARD);
    return this.leaveBy(request);
  }

  private payFee({ idSession, lateCancellation }: ActivitySessionAttended): Promise<void> {
    const fee = { id: idSession, price: lateCancellation?.price ?? 0, type: PaymentItemType.ACTIVITY_LATE_CANCELLATION };
    const url = this.paymentsService.prepareBookingOnlinePayments([fee]);
    const done = { success: ResponseStatus.SUCCESS, message: this.translate('leaveActivityConfirmation') };
    const pay = async () => ((await this.paymentsService.pay(url)) ? done : NO_ANSWER);
    return this.leaveBy(pay, { success: ResponseStatus.PROCESS_CANCELLED });
  }

  /** `stays`: what it means that the member still has the place although no answer came. */
  private async leaveBy(request: () => Promise<Sent>, stays: UseCaseResult | null = null): Promise<void> {
    const type = ActivityLeaveType.STANDARD;
    const result = await this.page().change(request, (now) => this.activityLeaveCase.found(type, now && now.session) ?? stays);
    this.activityLeaveCase.responseHandler(result);
    if (result.success === ResponseStatus.SUCCESS && !this.destroyRef.destroyed) this.left.emit();
  }

  private translate(key: string): string {
    return this.translateService.instant(key);
  }
}

const losesUse = (session: ActivitySessionAttended): boolean =>
  !session.canCancelStandard && session.hasToPayOrUseSlotLateCancellation();

/** As the question tells it. */
function costOf(session: ActivitySessionAttended): string {
  const fee = session.canCancelWithLateCancellationPaymentOrSlot() && session.lateCancellation!.price;
  return [session.canCancelWithoutLateCancellationPayment(), losesUse(session), fee].join();
}

function isBooked(loaded: LoadedSession | false): loaded is LoadedSession<ActivitySessionAttended> {
  return loaded !== false && loaded.session instanceof ActivitySessionAttended;
}
