import { PaidStatus } from '../payment/paid-status';
import { BookingSummary } from './booking-summary';
import { BookingType } from './booking-type';
import type { UserOnBooking } from './user-on-booking';

/** A booking that is over or was cancelled. */
export class PastBooking extends BookingSummary {
  readonly idWod: number | null = null;
  /** An entry of the list of cancelled bookings. */
  readonly isCancelled: boolean = false;
  /** The centre cancelled the session. */
  readonly isSessionCancelled: boolean = false;
  readonly assisted: boolean = false;
  readonly totalDueToPay: number = 0;
  readonly status: PaidStatus = PaidStatus.NOT_APPLICABLE;
  readonly voucherName: string | null = null;
  /** The member saved a result of the session's workout. */
  readonly isResultAdded: boolean = false;
  readonly usersOnBooking: UserOnBooking[] | null = null;
  /** A single session of a course. */
  readonly isSession: boolean = false;
  readonly blockedResources: string[] | null = null;
  readonly equipment: string | null = null;
  /** Cancelling late cost a use of the voucher. */
  readonly isLateCancelled: boolean = false;

  /** A course on instalments owes nothing here: its instalments are collected one by one. */
  hasPendingPayments(): boolean {
    const isPartlyPaidPack = this.type === BookingType.PACK && this.isPartiallyPaid();
    return !this.isSession && !isPartlyPaidPack && !this.hasCourseScheduledPayments() && this.totalDueToPay > 0;
  }

  isPartiallyPaid(): boolean {
    return this.status === PaidStatus.PARTIALLY_PAID;
  }

  isProcessingSepa(): boolean {
    return this.status === PaidStatus.PROCESSING_SEPA;
  }

  hasCourseScheduledPayments(): boolean {
    return this.isCourseType() && this.status === PaidStatus.SCHEDULED_PAYMENT;
  }
}
