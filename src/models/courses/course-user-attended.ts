import { PaidStatus } from '../payment/paid-status';
import type { PaymentCountdown } from '../payment/payment-countdown';
import { Course } from './course';

/** A course that the member is in. */
export class CourseUserAttended extends Course {
  readonly canLeaveCourse: boolean = false;
  readonly leaveLimitDate: string | null = null;
  /** The day on which the member drops out, when one is set. */
  readonly currentLeaveProgrammedDate: string | null = null;
  readonly paidStatus: PaidStatus = PaidStatus.NOT_APPLICABLE;
  readonly totalPaid: number = 0;
  readonly dueToPay: number = 0;
  /** The centre lets the member pay the course in the app. */
  readonly canPay: boolean = false;
  readonly paymentCountDown: PaymentCountdown | null = null;
  readonly idCategory: number = 0;
  readonly drawResultUrl: string = '';

  isPaymentProcessingSepa(): boolean {
    return this.paidStatus === PaidStatus.PROCESSING_SEPA;
  }

  isScheduledPayment(): boolean {
    return this.paidStatus === PaidStatus.SCHEDULED_PAYMENT;
  }
}
