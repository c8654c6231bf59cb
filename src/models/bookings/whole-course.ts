import { parseDate } from '../common/parse-date';
import { readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { PaidStatus } from '../payment/paid-status';

/** Of a row in the list of the member's courses. One that ends on a bare date still runs on that day. */
export function hasEnded(course: Reply, now: Date): boolean {
  const lastDate = readText(course['last_date']);
  const end = parseDate(lastDate);
  if (!lastDate.includes(':')) end.setHours(24);
  return end < now;
}

/** The list doesn't say what is due. While the bank collects the rest, paying it here would pay it twice. */
export function dueOf(course: Reply): number {
  const isBeingCollected = readNumber(course['paid']) === PaidStatus.PROCESSING_SEPA;
  return isBeingCollected ? 0 : readNumber(course['price']) - readNumber(course['amount_paid']);
}
