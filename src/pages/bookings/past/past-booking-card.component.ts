import { Component, computed, inject, input } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { PastBooking } from '@app/models/bookings/past-booking';
import { ShortDateWithWeekdayPipe } from '@app/shared/components/pickers/short-date-with-weekday.pipe';
import { ModalService } from '@app/shared/modals/modal.service';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';

/** One booking that is over or was cancelled: what, when and where, whether the member came, and what is left to do. */
@Component({
  selector: 'past-booking-card',
  imports: [IonRippleEffect, ShortDateWithWeekdayPipe, TranslatePipe],
  templateUrl: './past-booking-card.component.html',
  styleUrls: [
    '../../../shared/components/cards/card.css',
    '../../../shared/components/rows/tap.css',
    '../booking-card.css',
    './past-booking-card.component.css',
  ],
})
export class PastBookingCardComponent {
  private readonly datesService = inject(DatesService);
  private readonly modalService = inject(ModalService);
  private readonly routingService = inject(RoutingService);

  readonly booking = input.required<PastBooking>();

  protected readonly isWholeCourse = computed(() => this.booking().isCourseType() && !this.booking().isSession);
  protected readonly courseDates = computed(() => {
    const { startDate, timeOrEndDate } = this.booking();
    return [startDate, timeOrEndDate]
      .map((date) => this.datesService.getWeekDayDateMonthYear(this.datesService.parseToDate(date), true))
      .filter(Boolean)
      .join(' > ');
  });
  protected readonly resources = computed(() => (this.booking().blockedResources ?? []).join(', '));
  protected readonly payment = computed(() => (this.booking().isCancelled ? null : describePayment(this.booking())));
  protected readonly canAddResult = computed(() => {
    const { idWod, isCancelled, isResultAdded } = this.booking();
    return !isCancelled && idWod !== null && !isResultAdded;
  });

  protected openSepaInfo(): void {
    void this.modalService.openSepaInfoModal();
  }

  protected addResult(): void {
    this.routingService.goToSaveWodResult(this.booking().idWod!);
  }

  protected goToBooking(): void {
    const { id, isCancelled, type } = this.booking();
    if (type === BookingType.ACTIVITY && isCancelled) this.routingService.goToDeletedUserActivitySession(id);
    else if (this.isWholeCourse()) this.routingService.goToCourseDetails(id);
    else if (type === BookingType.RESOURCE) this.routingService.goToResourceBookingView(id);
    else if (type === BookingType.PACK) this.routingService.goToPackBookingDetails(id);
    else this.routingService.goToSession(id);
  }
}

interface PaymentLine {
  /** The key of a text; the name of a voucher stands for itself. */
  text: string;
  look: 'partial' | 'pending' | '';
}

function describePayment(booking: PastBooking): PaymentLine | null {
  if (booking.hasCourseScheduledPayments()) return { text: 'scheduled_payment', look: 'partial' };
  if (booking.isPartiallyPaid()) return { text: 'partially_paid', look: 'partial' };
  if (booking.hasPendingPayments()) return { text: booking.isCourseType() ? 'unpaid_course' : 'unpaid', look: 'pending' };
  if (booking.voucherName) return { text: booking.voucherName, look: '' };
  return booking.isProcessingSepa() ? { text: 'booking_status.confirmed', look: '' } : null;
}
