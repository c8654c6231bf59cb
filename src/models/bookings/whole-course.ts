import { parseDate } from '../common/parse-date';
import { readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { restOf } from '../payment/amount';
import { PaidStatus } from '../payment/paid-status';

/** Of a row in the list of the member's courses. One that ends on a bare date still runs on that day. */
export function hasEnded(course: Reply, now: Date): boolean {
  const lastDate = readText(course['last_date']);
  const end = parseDate(lastDate);
  if (!lastDate.includes(':')) end.setHours(24);
  return end < now;
}

/** While the bank collects the rest, paying it here would pay it twice. */
const NOTHING_DUE = [PaidStatus.NOT_APPLICABLE, PaidStatus.PAID, PaidStatus.PROCESSING_SEPA];

/** The list doesn't say what is due. */
export function dueOf(course: Reply): number {
  if (NOTHING_DUE.includes(readNumber(course['paid']))) return 0;
  return restOf(readNumber(course['price']), readNumber(course['amount_paid']));
}
