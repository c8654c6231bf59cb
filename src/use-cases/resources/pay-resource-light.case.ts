import { inject, Service } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import { PaymentsService } from '@app/services/payments/payments.service';

@Service()
export class PayResourceLightUseCase {
  private readonly paymentsService = inject(PaymentsService);

  async execute(id: number, price: number): Promise<boolean> {
    const url = this.paymentsService.prepareBookingOnlinePayments([{ id, price, type: PaymentItemType.RESOURCE_LIGHT }]);
    return (await this.paymentsService.payOnline(url)).success === ResponseStatus.SUCCESS;
  }
}
