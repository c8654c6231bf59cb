import { inject, Service } from '@angular/core';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { sumOf } from '@app/models/payment/amount';
import type { PaymentCountdown } from '@app/models/payment/payment-countdown';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import { PaymentOption } from '@app/models/payment/payment-option';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { PaymentsService } from '@app/services/payments/payments.service';

export interface ResourcePayment {
  id: number;
  price: number;
  mode: PaymentOption;
  /** Those who `willBePaid` are paid now, except by a deposit. */
  users: readonly UserOnBooking[];
}

@Service()
export class PayResourceBookingUseCase {
  private readonly paymentsService = inject(PaymentsService);

  /** True when the payment page says that the money has come. */
  async execute({ id, price, mode, users }: ResourcePayment, countdown: PaymentCountdown | null = null): Promise<boolean> {
    const type = mode === PaymentOption.FULL ? PaymentItemType.RESOURCE : PaymentItemType.RESOURCE_DEPOSIT;
    const url = this.paymentsService.prepareBookingOnlinePayments([{ id, price, type, users }]);
    return (await this.paymentsService.payOnline(url, countdown)).success === ResponseStatus.SUCCESS;
  }

  /** What these players still owe: others may pay their part meanwhile. Null when the booking is gone. */
  due({ cancelled, usersOnBooking }: ResourceBookingAttended, users: readonly UserOnBooking[]): number | null {
    const ids = users.filter(({ willBePaid }) => willBePaid).map(({ idUser }) => idUser);
    const paid = usersOnBooking.filter(({ idUser }) => ids.includes(idUser));
    return cancelled ? null : sumOf(paid, ({ totalDueToPay }) => totalDueToPay);
  }
}
