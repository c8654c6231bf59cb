import { parseDate } from '../common/parse-date';
import { readNumber } from '../common/read';
import type { Reply } from '../common/reply';

/** The time that a member has left to pay a booking before it is released. */
export interface PaymentCountdown {
  bookedTimestamp: Date;
  deadTimeStamp: Date;
  secondsToDead: number;
}

/** The countdown of a booking reply, or null when the booking has no payment limit. */
export function buildPaymentCountdown(booking: Reply): PaymentCountdown | null {
  const secondsToDead = readNumber(booking['time_to_dead']);
  if (secondsToDead <= 0) return null;
  return {
    bookedTimestamp: parseDate(booking['booked_at_timestamp']),
    deadTimeStamp: parseDate(booking['dead_timestamp']),
    secondsToDead,
  };
}
