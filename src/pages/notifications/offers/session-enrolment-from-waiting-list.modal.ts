import { Component, computed, DestroyRef, effect, inject, input, linkedSignal, untracked } from '@angular/core';
import { action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { glance } from '@app/core/loading/changes';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { ModalController } from '@app/core/overlays/modal-controller';
import { ApplicationService } from '@app/core/session/application.service';
import { countDownTo, momentIn } from '@app/core/time/count-down-to';
import { DatesService } from '@app/core/time/dates.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { ActivitySessionOption, type SameDaySession } from '@app/models/sessions/activity-session-option';
import { SessionsService, type UserSession } from '@app/services/activities/sessions.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ActivityJoinCase, ActivityJoinType } from '@app/use-cases/activities/activity-join.case';
import { PayUseCase } from '@app/use-cases/payments/pay.case';
import { MoveActivityCase } from '@app/use-cases/waiting-list/move-activity.case';
import { PayWithVoucherCase } from '@app/use-cases/waiting-list/pay-with-voucher.case';
import { SkipWaitingListCase } from '@app/use-cases/waiting-list/skip-waiting-list.case';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslateService } from '@ngx-translate/core';
import { hasNoPlace } from './has-no-place';
import { HeldTimeComponent } from './held-time.component';

/**
 * A place that came free is held for the member, who takes it or gives it away in time. Closes with true when the offer is
 * over, whichever way it ended.
 */
@Component({
  selector: 'session-enrolment-from-waiting-list-modal',
  imports: [HeldTimeComponent, SharedComponentsModule],
  templateUrl: './session-enrolment-from-waiting-list.modal.html',
  styleUrls: ['./offer.css', './session-enrolment-from-waiting-list.modal.css'],
  host: { class: 'offer__modal' },
})
export class SessionEnrolmentFromWaitingListModal {
  private readonly activityJoinCase = inject(ActivityJoinCase);
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly loaderService = inject(LoaderService);
  private readonly modalController = inject(ModalController);
  private readonly modalElement = inject(IonModalToken);
  private readonly moveActivityCase = inject(MoveActivityCase);
  private readonly paymentsService = inject(PaymentsService);
  private readonly payUseCase = inject(PayUseCase);
  private readonly payWithVoucherCase = inject(PayWithVoucherCase);
  private readonly sessionsService = inject(SessionsService);
  private readonly skipWaitingListCase = inject(SkipWaitingListCase);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly vouchersService = inject(VouchersService);

  /** The offered session. */
  readonly idActivityCalendar = input(0);
  /** To decide, counted when the modal opens. */
  readonly secondsLeft = input(0);
  readonly maxSeconds = input(0);

  protected readonly session = load({
    params: () => this.idActivityCalendar(),
    ask: (id) => this.sessionsService.getUserSession(id),
    once: true,
  });
  private readonly ofSession = () => this.session;
  protected readonly offer = computed(() => {
    const session = this.session.value();
    return session instanceof ActivitySessionOption ? session : null;
  });
  protected readonly timeLeft = countDownTo(() => momentIn(this.secondsLeft()));

  protected readonly hasChoices = computed(() => {
    const offer = this.offer();
    return offer !== null && offer.paymentData.vouchers.length + offer.sameTodayAttendingSessions.length > 0;
  });
  protected readonly titleKey = computed(() => {
    const hasOthers = Boolean(this.offer()?.sameTodayAttendingSessions.length);
    if (this.offer()?.userInfo.membershipsLimitsExceeded) {
      return hasOthers ? 'membership_bookings_limit_and_today_other_bookings' : 'membership_bookings_limit';
    }
    return hasOthers ? 'today_other_bookings' : 'you_can_enroll_paying';
  });
  protected readonly selectedSessionToCancel = linkedSignal<SameDaySession | null>(() => {
    const [first, ...more] = this.offer()?.sameTodayAttendingSessions ?? [];
    return first && !more.length ? first : null;
  });
  protected readonly moveSessionText = computed(() => {
    const chosen = this.selectedSessionToCancel();
    if (!chosen) return this.translate('select_class_to_change');
    return this.translate('cancel_activity_and_move', {
      canceledTimestamp: chosen.startTime,
      bookedTimestamp: this.datesService.getTimeInHoursMinutes(this.offer()!.startTimestamp),
    });
  });
  protected readonly vouchersText = computed(() => {
    const [voucher, ...more] = this.offer()?.paymentData.vouchers ?? [];
    if (!voucher) return '';
    return more.length && !this.offer()!.autoPayWithVoucher
      ? this.translate('ableToUseVouchersToPay', { vouchersNames: [voucher, ...more].map(({ name }) => name).join(', ') })
      : this.translate('autoVoucherPayment', { nSlots: voucher.neededSlots, voucherName: voucher.name });
  });

  constructor() {
    // What an action has found is told at its end.
    effect(() => {
      const session = this.session.value();
      if (session === undefined || session instanceof ActivitySessionOption || this.session.busy()) return;
      untracked(() => void this.closeWithoutOffer(session));
    });
    // Whatever the member has begun is brought to its end: the server decides whether it was in time.
    effect(() => {
      const isOver = this.timeLeft() === 0 || this.secondsLeft() <= 0;
      if (isOver && this.offer() && this.enrollAndPay.isReady()) untracked(() => void this.endTurn());
    });
  }

  protected readonly enrollAndPay = action(async () => {
    const offer = this.offer()!;
    const due = await this.enroll(offer);
    if (due === null) return;
    if (due > 0) await this.pay(offer.idSession, due);
    else this.toasterService.showSuccessMessage('bookConfirmation');
    await this.close();
  }, this.ofSession);

  protected readonly enrollAndPayWithVoucher = action(async () => {
    const offer = this.offer()!;
    const { autoPayWithVoucher, idSession, paymentData } = offer;
    const [first, ...more] = paymentData.vouchers;
    // Where a voucher pays by itself, it is the first, whatever the member would choose.
    const idVoucherUser =
      more.length && !autoPayWithVoucher
        ? await this.vouchersService.openPayWithVouchersSheet(paymentData.vouchers)
        : first!.idVoucherUser;
    const vouchers = paymentData.vouchers.filter((voucher) => voucher.idVoucherUser === idVoucherUser);
    if (idVoucherUser === null || !vouchers.length) return;
    // What the member agrees to names the voucher, not an amount.
    const due = await this.enroll(offer, offer.copy({ autoPayWithVoucher: true, paymentData: { ...paymentData, vouchers } }));
    if (due === null) return;
    const pay = () => this.payWithVoucherCase.execute(idSession, idVoucherUser);
    const result = due === 0 ? DONE : await this.change(pay, (now) => this.payWithVoucherCase.found(now));
    await this.close();
    if (result.success === ResponseStatus.SUCCESS) {
      this.toasterService.showSuccessMessage('bookConfirmation');
    } else {
      this.changeService.tell(result);
      await this.openPayment();
    }
  }, this.ofSession);

  protected readonly moveActivitySession = action(async () => {
    const { idSession } = this.offer()!;
    const move = () => this.moveActivityCase.execute(this.selectedSessionToCancel()!.idSession, idSession);
    const result = await this.change(move, (now) => this.moveActivityCase.found(now));
    if (!this.changeService.tell(result)) return;
    const isUnpaid = await this.isUnpaid();
    await this.close();
    this.toasterService.showSuccessMessage();
    if (isUnpaid) await this.openPayment();
  }, this.ofSession);

  protected readonly skipWaitingList = action(async () => {
    const skip = () => this.skipWaitingListCase.execute(this.idActivityCalendar());
    const result = await this.change(skip, (now) => this.skipWaitingListCase.found(now));
    if (this.changeService.tell(result)) await this.close();
  }, this.ofSession);

  /**
   * Takes the place. Gives what is left to pay for it, or null when the member has turned back or has not got it. The offer may be
   * older than what it costs now.
   */
  private async enroll(offer: ActivitySessionOption, shown = offer): Promise<number | null> {
    const type = ActivityJoinType.JOIN_STANDARD;
    const options = { payRightAfter: true };
    const formValues = await this.activityJoinCase.getFormData(type, shown, ApplicationService.center()!);
    if (!formValues) return null;
    const join = () => this.activityJoinCase.execute(offer, formValues, type, options);
    const result = await this.change(join, (now) => this.activityJoinCase.found(type, now, options));
    if (!this.changeService.tell(result)) return null;
    const now = await this.look();
    return now instanceof ActivitySessionAttended ? now.totalDueToPay : (result.price ?? 0);
  }

  /** A place that stays unpaid is lost: whoever leaves the payment is told. */
  private async pay(id: number, totalDueToPay: number): Promise<void> {
    const request = { id, deposit: 0, totalDueToPay, isCourse: false, mode: PaymentOption.FULL };
    // A lost answer may be found only after the member has closed the offer: then no payment page opens unasked.
    const open = async () => !this.destroyRef.destroyed && this.payUseCase.standardExecute(request);
    const { success } = await this.paymentsService.payFor(this.session, open, hasNoPlace);
    const now = this.session.value();
    const isUnpaid = now instanceof ActivitySessionAttended && now.totalDueToPay > 0;
    if (isUnpaid && success !== ResponseStatus.SUCCESS) this.toasterService.showInfoMessage('you_enrolled_pay');
  }

  private change(
    request: () => Promise<Sent>,
    found: (now: UserSession | false) => UseCaseResult | null,
  ): Promise<UseCaseResult> {
    return this.session.change(request, found);
  }

  private async closeWithoutOffer(session: UserSession | false): Promise<void> {
    if (!(await this.close()) || !(session instanceof ActivitySessionAttended)) return;
    if (session.canPay()) await this.openPayment();
    else this.toasterService.showErrorMessage('error.joinActivity.5');
  }

  /** The place may have been taken on another device just before. */
  private readonly endTurn = action(async () => {
    const look = await this.session.change(null, () => ({ success: ResponseStatus.PROCESS_CANCELLED }));
    if (look.canRetry || !this.offer() || !(await this.close())) return;
    const { WaitingListTurnPassedModal } = await import('./waiting-list-turn-passed.modal');
    const modal = await this.modalController.create({ component: WaitingListTurnPassedModal, titleKey: 'your_turn_passed' });
    await modal.present();
  }, this.ofSession);

  private async openPayment(): Promise<void> {
    const { ActivitySessionPaymentModal } = await import('./activity-session-payment.modal');
    const componentProps = { idActivityCalendar: this.idActivityCalendar() };
    const modal = await this.modalController.create({
      component: ActivitySessionPaymentModal,
      componentProps,
      titleKey: 'payment',
    });
    await modal.present();
  }

  /** Closes this modal, whatever lies above it. False when it was closed before. */
  private close(): Promise<boolean> {
    return this.modalElement.dismiss(true);
  }

  /** Without an answer it may be unpaid: the payment finds out. */
  private async isUnpaid(): Promise<boolean> {
    const session = await this.look();
    return session === null || (session instanceof ActivitySessionAttended && session.canPay());
  }

  private look(): Promise<UserSession | false | null> {
    const session = () => this.sessionsService.getUserSession(this.idActivityCalendar());
    return whileLoading(this.loaderService, () => glance(session));
  }

  private translate(key: string, values?: Record<string, string | number>): string {
    return this.translateService.instant(key, values);
  }
}
