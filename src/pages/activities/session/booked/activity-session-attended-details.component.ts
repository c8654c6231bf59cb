import { Component, computed, inject, input, model, output } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { depositOrFull } from '@app/models/payment/deposit';
import { type PaymentOption } from '@app/models/payment/payment-option';
import type { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import { LateCancellationType } from '@app/models/sessions/late-cancellation-type';
import { PaymentsSectionComponent } from '@app/pages/memberships/payments/payments-section.component';
import { WorthWhileVouchersComponent } from '@app/pages/shop/wallet/worth-while-vouchers.component';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { ModalService } from '@app/shared/modals/modal.service';
import { priceText } from '@app/shared/pipes/money/price-text';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import type { LoadedSession } from '../loaded-session';
import type { SessionAction } from '../session-actions';
import { SessionCancelledComponent } from '../session-cancelled.component';
import { SessionDetailsComponent } from '../session-details.component';

/** What still matters of a booking: what is due and until when, how it can be left, and what was paid. */
@Component({
  selector: 'activity-session-attended-details',
  imports: [
    PaymentsSectionComponent,
    SessionCancelledComponent,
    SessionDetailsComponent,
    SharedComponentsModule,
    WorthWhileVouchersComponent,
  ],
  templateUrl: './activity-session-attended-details.component.html',
})
export class ActivitySessionAttendedDetailsComponent {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  readonly loaded = input.required<LoadedSession<ActivitySessionAttended>>();
  /** False as long as nobody knows how the booking stands. */
  readonly canPay = input.required<boolean>();
  readonly actions = input.required<readonly SessionAction[]>();
  readonly paymentMode = model.required<PaymentOption>();
  /** Null without a limit. */
  readonly secondsToPay = input.required<number | null>();

  readonly selectedAction = output<ActivityBookingAction>();
  readonly payLateCancellation = output();

  protected readonly Action = ActivityBookingAction;
  protected readonly modalService = inject(ModalService);

  protected readonly session = computed(() => this.loaded().session);
  protected readonly hasEnded = computed(() => this.session().hasSessionEnded(this.loaded().now));
  protected readonly prices = computed(() => depositOrFull(this.session()));
  protected readonly canPayNow = computed(() => this.loaded().payable.includes(this.paymentMode()));
  protected readonly canCancelOnlyLate = computed(() => {
    const { canCancelStandard, lateCancellation } = this.session();
    return !canCancelStandard && (lateCancellation?.canCancel ?? false);
  });

  /** How the booking can be left; the empty text when there is nothing to say about it. */
  protected readonly cancelMessage = computed(() => {
    const session = this.session();
    const { now } = this.loaded();
    if (session.hasSessionStarted(now) || session.isPaymentOnlinePending()) return '';
    if (this.canCancelOnlyLate()) return this.describeLateCancellation(session);
    if (!session.cancelLimitTimestamp) return session.canCancelStandard ? '' : this.translate('canNotDeleteBooking');
    const hasPassed = session.hasCancelSessionLimitPassed(now);
    if (!session.canCancelStandard && !hasPassed) return this.translate('canNotDeleteBooking');
    return this.translate(session.canCancelStandard ? 'cancelBookingUntil' : 'cancelBookingUntilPast', {
      day: this.datesService.getShortDateWithWeekday(session.cancelLimitTimestamp).toLowerCase(),
      time: this.datesService.getTimeInHoursMinutes(session.cancelLimitTimestamp),
    });
  });

  protected readonly lateCancellationTexts = computed(() =>
    this.session().canCancelWithLateCancellationPaymentOrSlot()
      ? [this.translate('cancel_but_slot_deducted'), this.nameFee('cancel_by_payment_session_recovered')]
      : [],
  );

  private describeLateCancellation(session: ActivitySessionAttended): string {
    if (!session.hasToPayOrUseSlotLateCancellation()) return this.translate('cancel_without_payment');
    switch (session.lateCancellation!.type) {
      case LateCancellationType.PAYMENT:
        return this.nameFee('cancel_by_payment');
      case LateCancellationType.SLOT:
        return this.translate('cancel_by_slot');
      case LateCancellationType.PAYMENT_OR_SLOT:
        return this.translate('cancel_by_slot_or_payment');
    }
  }

  private nameFee(key: string): string {
    return this.translate(key, { amount: priceText(this.session().lateCancellation?.price ?? 0) });
  }

  private translate(key: string, values?: Record<string, string | number>): string {
    return this.translateService.instant(key, values);
  }
}
