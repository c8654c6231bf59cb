import { inject, Service } from '@angular/core';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import type { PaymentCountdown } from '@app/models/payment/payment-countdown';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import { PaymentOption } from '@app/models/payment/payment-option';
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
  execute({ id, price, mode, users }: ResourcePayment, countdown: PaymentCountdown | null = null): Promise<boolean> {
    const type = mode === PaymentOption.FULL ? PaymentItemType.RESOURCE : PaymentItemType.RESOURCE_DEPOSIT;
    const url = this.paymentsService.prepareBookingOnlinePayments([{ id, price, type, users }]);
    return this.paymentsService.pay(url, countdown);
  }
}
