import { parseDate } from '../common/parse-date';

/** A course that ends on a bare date still runs on that day. */
export function courseHasEnded(lastDate: string, now: Date): boolean {
  const end = parseDate(lastDate);
  if (!lastDate.includes(':')) end.setHours(24);
  return end < now;
}
