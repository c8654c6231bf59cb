import { inject, Service } from '@angular/core';
import { BookingType } from '@app/models/bookings/booking-type';
import type { PastBooking } from '@app/models/bookings/past-booking';
import type { PreparePaymentItem } from '@app/models/payment/payment-item-type';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { PaymentsService } from '@app/services/payments/payments.service';

/** Pays in one go what the member still owes of bookings that are over. */
@Service()
export class PayPastBookingCase {
  private readonly paymentsService = inject(PaymentsService);

  async execute(bookings: readonly PastBooking[]): Promise<boolean> {
    const items = bookings.flatMap(buildItem);
    if (items.length === 0) return false;
    return this.paymentsService.pay(this.paymentsService.prepareBookingOnlinePayments(items));
  }
}

function buildItem({ id, totalDueToPay, type, usersOnBooking }: PastBooking): PreparePaymentItem[] {
  const itemType = UnifyBookingsService.getBookingTypeForPreparePayments(type);
  if (itemType === null) return [];
  const users = type === BookingType.RESOURCE ? (usersOnBooking ?? []) : undefined;
  return [{ id, price: totalDueToPay, type: itemType, users }];
}
