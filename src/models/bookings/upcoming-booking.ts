import { isPresent } from '../common/read';
import { PaidStatus } from '../payment/paid-status';
import { BookingSummary } from './booking-summary';
import { BookingType } from './booking-type';
import { CourseDrawStatus } from './course-draw-status';
import type { PaymentInfo } from './payment-info';

const SETTLED_PACK = [PaidStatus.SCHEDULED_PAYMENT, PaidStatus.PAID, PaidStatus.PROCESSING_SEPA, PaidStatus.PARTIALLY_PAID];

/** A booking that is still to come, or a course still running. */
export class UpcomingBooking extends BookingSummary {
  /** The amount shown; none on a waiting list. */
  readonly price: number | null = null;
  readonly status: PaidStatus = PaidStatus.NOT_APPLICABLE;
  readonly isWaitingList: boolean = false;
  readonly voucherName: string | null = null;
  readonly isCancelledSession: boolean = false;
  readonly courseDrawStatus: CourseDrawStatus | null = null;
  /** Only for a booking with something to pay. */
  readonly paymentInfo: PaymentInfo | null = null;
  /** The name of a booked resource. */
  readonly resource: string = '';
  readonly idActivity: number | null = null;
  /** A single session of a course. */
  readonly isSession: boolean = false;
  /** The names of the resources that the session takes. */
  readonly blockedResources: string[] | null = null;
  /** The equipment's name and the unit that the member booked. */
  readonly equipment: string | null = null;

  hasPackPendingPayments(): boolean {
    return this.type === BookingType.PACK && !SETTLED_PACK.includes(this.status) && isPresent(this.price);
  }

  isCourseScheduledPayment(): boolean {
    return this.isCourseType() && this.status === PaidStatus.SCHEDULED_PAYMENT;
  }

  hasPendingPayment(): boolean {
    const owes = isPresent(this.price) && isPresent(this.paymentInfo?.totalDueToPay);
    return this.hasPackPendingPayments() || (owes && !this.isCourseScheduledPayment() && !this.isWaitingList);
  }

  /** A course is paid as a whole, never session by session. */
  canPayBooking(): boolean {
    const paysNow = isPresent(this.paymentInfo?.selectedPaymentOptions.value);
    return !this.isSession && (this.hasPackPendingPayments() || (this.hasPendingPayment() && paysNow));
  }

  isDeposit(): boolean {
    return this.paymentInfo !== null && isPresent(this.price) && this.paymentInfo.selectedPaymentOptions.value !== this.price;
  }

  /** What a payment made now would take. */
  getBookingPrice(): number {
    if (!isPresent(this.price)) return 0;
    if (this.hasPackPendingPayments()) return this.price;
    if (!this.paymentInfo) return 0;
    return this.paymentInfo.paymentOptions.length > 0 ? this.paymentInfo.selectedPaymentOptions.value : this.price;
  }

  showPrice(): boolean {
    return !this.isSession && !this.isCancelledSession;
  }

  isDrawFinished(): boolean {
    return this.courseDrawStatus === CourseDrawStatus.FINISHED;
  }

  isDrawPending(): boolean {
    return this.courseDrawStatus === CourseDrawStatus.PENDING;
  }

  isProcessingSepa(): boolean {
    return this.status === PaidStatus.PROCESSING_SEPA;
  }

  isPartiallyPaid(): boolean {
    return this.status === PaidStatus.PARTIALLY_PAID;
  }
}
