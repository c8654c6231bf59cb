import { inject, Service } from '@angular/core';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import { PaymentsService } from '@app/services/payments/payments.service';

@Service()
export class PayResourceLightUseCase {
  private readonly paymentsService = inject(PaymentsService);

  execute(id: number, price: number): Promise<boolean> {
    const url = this.paymentsService.prepareBookingOnlinePayments([{ id, price, type: PaymentItemType.RESOURCE_LIGHT }]);
    return this.paymentsService.pay(url);
  }
}
