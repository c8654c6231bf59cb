import { ChangingRecord } from '../common/data-record';
import { parseDate } from '../common/parse-date';
import { PaidStatus } from '../payment/paid-status';

/** A penalty of the member. */
export class UserPenalty extends ChangingRecord {
  readonly idUserPenalty: number = 0;
  readonly namePenalty: string = '';
  readonly blockAccess: boolean = false;
  readonly blockBookings: boolean = false;
  /** Bookings are blocked only as long as the penalty lasts. */
  readonly blockBookingsMeanwhile: boolean = false;
  readonly deleteBookings: boolean = false;
  /** The first day. */
  readonly penaltySince: string = '';
  /** The last day; null for a penalty without an end. */
  readonly penaltyUntil: string | null = null;
  readonly extraFee: number = 0;
  readonly totalDueToPay: number = 0;
  readonly paymentStatus: PaidStatus = PaidStatus.NOT_APPLICABLE;

  hasBegun(now: Date): boolean {
    return parseDate(this.penaltySince).setHours(0, 0, 0, 0) <= now.getTime();
  }

  isPast(now: Date): boolean {
    return this.penaltyUntil !== null && parseDate(this.penaltyUntil).setHours(0, 0, 0, 0) < new Date(now).setHours(0, 0, 0, 0);
  }
}
