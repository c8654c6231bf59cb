import { inject, Service } from '@angular/core';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import type { PreparePaymentItem } from '@app/models/payment/payment-item-type';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { PaymentsService } from '@app/services/payments/payments.service';

/** Pays in one go what the member chose to pay now of their upcoming bookings. */
@Service()
export class PayUpcomingBookingCase {
  private readonly paymentsService = inject(PaymentsService);

  async execute(bookings: readonly UpcomingBooking[]): Promise<boolean> {
    const items = bookings.filter((booking) => booking.canPayBooking()).flatMap(buildItem);
    if (items.length === 0) return false;
    return this.paymentsService.pay(this.paymentsService.prepareBookingOnlinePayments(items));
  }
}

function buildItem(booking: UpcomingBooking): PreparePaymentItem[] {
  const { id, paymentInfo } = booking;
  const type = UnifyBookingsService.getBookingTypeForPreparePayments(booking.type, booking.isDeposit());
  if (type === null) return [];
  const users = booking.type === BookingType.RESOURCE && !booking.isDeposit() ? paymentInfo?.usersOnBooking : undefined;
  return [{ id, price: booking.getBookingPrice(), type, users }];
}
