import type { BookingType } from './booking-type';

/** One of the next bookings on the dashboard. */
export interface FutureBooking {
  id: number;
  category: string;
  name: string;
  startTimestamp: string;
  endTimestamp: string;
  type: BookingType;
  /** Neither amount is known on a waiting list. */
  totalDueToPay: number | null;
  price: number | null;
  /** Seconds left to pay, 0 without a limit. */
  timeToDead: number;
  /** When they are over, on the clock of `steadyNow()`; null without a limit. */
  payBy: number | null;
  cancelled: boolean;
  isInWaitingList: boolean;
}
