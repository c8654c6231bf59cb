import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, model } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { countDownTo } from '@app/core/time/count-down-to';
import { DatesService } from '@app/core/time/dates.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { PaymentOption } from '@app/models/payment/payment-option';
import { ModalService } from '@app/shared/modals/modal.service';
import { ShortDatePipe } from '@app/shared/pipes/dates/short-date.pipe';
import { PricePipe } from '@app/shared/pipes/money/price.pipe';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';
import { BadgeTextPipe } from './badge-text.pipe';

/** One coming booking: what, when and where, whether it is paid, and how much of it the member pays next. */
@Component({
  selector: 'upcoming-booking-card',
  imports: [AsyncPipe, BadgeTextPipe, IonRippleEffect, PricePipe, ShortDatePipe, TranslatePipe],
  templateUrl: './upcoming-booking-card.component.html',
  styleUrls: [
    '../../../shared/components/cards/card.css',
    '../../../shared/components/rows/tap.css',
    '../booking-card.css',
    './upcoming-booking-card.component.css',
  ],
})
export class UpcomingBookingCardComponent {
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** A fresh record goes out when the member chooses how much to pay. */
  readonly booking = model.required<UpcomingBooking>();

  protected readonly timeToDead = countDownTo(() => this.booking().paymentInfo?.payBy ?? null);
  protected readonly isWholeCourse = computed(() => this.booking().isCourseType() && !this.booking().isSession);
  protected readonly resourceText = computed(() => this.booking().resource || (this.booking().blockedResources ?? []).join(', '));
  protected readonly timeText = computed(() => {
    const { startDate, timeOrEndDate } = this.booking();
    if (!this.isWholeCourse()) return timeOrEndDate;
    return [startDate, timeOrEndDate]
      .map((date) => this.datesService.getWeekDayDateMonthYear(this.datesService.parseToDate(date), true))
      .filter(Boolean)
      .join(' > ');
  });
  protected readonly payment = computed(() => describePayment(this.booking()));
  protected readonly statusIcon = computed(() => {
    if (this.booking().isCancelledSession) return 'fal fa-seal-exclamation';
    return this.booking().isDrawPending() ? 'fal fa-dice' : 'fal fa-clock';
  });
  protected readonly hasStatusIcon = computed(() => {
    const { isCancelledSession, isWaitingList, courseDrawStatus } = this.booking();
    return isCancelledSession || isWaitingList || courseDrawStatus !== null;
  });
  protected readonly selectedPaymentOption = computed(() => {
    const { isWaitingList, paymentInfo } = this.booking();
    return isWaitingList || this.booking().isCourseType() ? null : paymentInfo?.selectedPaymentOptions;
  });

  protected readonly PaymentOption = PaymentOption;

  protected async choosePaymentOption(): Promise<void> {
    const choices = this.booking().paymentInfo?.paymentOptions ?? [];
    const option = await this.dialogService.openPriceDialog(
      choices.map(({ id, value }) => this.utilitiesService.buildPriceItem(id, value)),
    );
    const { paymentInfo } = this.booking();
    const selectedPaymentOptions = choices.find(({ id }) => id === option);
    if (!paymentInfo || !selectedPaymentOptions) return;
    this.booking.update((booking) => booking.copy({ paymentInfo: { ...paymentInfo, selectedPaymentOptions } }));
  }

  protected openSepaInfo(): void {
    void this.modalService.openSepaInfoModal();
  }

  protected goToBooking(): void {
    const { id, idActivity, isSession, isWaitingList, type } = this.booking();
    if (type === BookingType.COURSE && isWaitingList && idActivity) this.routingService.goToCourseDetails(idActivity);
    else if (type === BookingType.COURSE && !isSession) this.routingService.goToCourseDetails(id);
    else if (type === BookingType.ACTIVITY || type === BookingType.COURSE) this.routingService.goToSession(id);
    else if (type === BookingType.RESOURCE) this.routingService.goToResourceBookingView(id);
    else if (type === BookingType.PACK) this.routingService.goToPackBookingDetails(id);
    else this.toasterService.showErrorMessage();
  }
}

type PaymentLook = 'paid' | 'partial' | 'pending';

/** The payment line and the colour of the price. A voucher's name stands for itself. */
function describePayment(booking: UpcomingBooking): { text: string; isKey: boolean; line: PaymentLook; price: PaymentLook } {
  const isScheduled = booking.isCourseScheduledPayment();
  const isPending = booking.hasPendingPayment();
  const isPartial = isScheduled || booking.isPartiallyPaid();
  const price = isPending ? 'pending' : isScheduled || (booking.type === BookingType.PACK && isPartial) ? 'partial' : 'paid';
  const line = isPartial ? 'partial' : isPending ? 'pending' : 'paid';
  const of = (text: string, isKey = true) => ({ text, isKey, line, price }) as const;
  if (isScheduled) return of('scheduled_payment');
  if (booking.isPartiallyPaid()) return of('partially_paid');
  if (isPending) return of(booking.isCourseType() ? 'unpaid_course' : 'unpaid');
  if (booking.isProcessingSepa()) return of('booking_status.confirmed');
  return of(booking.voucherName ?? '', false);
}
