import { inject, Service } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { PaymentCountdown } from '@app/models/payment/payment-countdown';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import { PaymentOption } from '@app/models/payment/payment-option';
import { PaymentsService } from '@app/services/payments/payments.service';

/** A session or a course to pay, in full or by its deposit. */
export interface OnlinePaymentRequest {
  id: number;
  deposit: number;
  totalDueToPay: number;
  isCourse: boolean;
  mode: PaymentOption;
  /** Of a member who is not signed in but has the link of a booking. */
  myIds?: MyIds;
}

/** The same with the time that is left to pay it. */
export interface TimedPaymentRequest extends OnlinePaymentRequest {
  bookedTimestamp: Date;
  deadTimestamp: Date;
  secondsToDead: number;
}

/**
 * Pays a session or a course online. False says only that the payment page was closed before its message came: the money
 * may have arrived, so load the booking again.
 */
@Service()
export class PayUseCase {
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly paymentsService = inject(PaymentsService);

  standardExecute(request: OnlinePaymentRequest): Promise<boolean> {
    return this.pay(request);
  }

  executeWithCountdown(request: TimedPaymentRequest): Promise<boolean> {
    const { bookedTimestamp, deadTimestamp, secondsToDead } = request;
    return this.pay(request, { bookedTimestamp, deadTimeStamp: deadTimestamp, secondsToDead });
  }

  /** The empty text when nothing is to be paid. */
  async buildUrl({ id, deposit, totalDueToPay, isCourse, mode, myIds }: OnlinePaymentRequest): Promise<string> {
    if (mode === PaymentOption.NOTHING) return '';
    const isDeposit = mode === PaymentOption.DEPOSIT;
    const [full, part] = isCourse
      ? [PaymentItemType.COURSE, PaymentItemType.COURSE_DEPOSIT]
      : [PaymentItemType.ACTIVITY_FULL, PaymentItemType.ACTIVITY_DEPOSIT];
    const item = { id, price: isDeposit ? deposit : totalDueToPay, type: isDeposit ? part : full };
    const isGuest = myIds !== undefined && !(await this.loggedSessionService.isLoggedIn());
    return this.paymentsService.prepareBookingOnlinePayments([item], isGuest ? myIds : undefined);
  }

  private async pay(request: OnlinePaymentRequest, countdown: PaymentCountdown | null = null): Promise<boolean> {
    const url = await this.buildUrl(request);
    return url !== '' && this.paymentsService.pay(url, countdown);
  }
}
