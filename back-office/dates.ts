const two = (value: number): string => String(value).padStart(2, '0');

/** "yyyy-MM-dd" on the centre's clock, which is this machine's. */
export function dayText(date: Date): string {
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

export function timeText(date: Date): string {
  return `${two(date.getHours())}:${two(date.getMinutes())}`;
}

export function stamp(date: Date | number): string {
  const moment = new Date(date);
  return `${dayText(moment)} ${timeText(moment)}:${two(moment.getSeconds())}`;
}

/** How many days ahead members see what can be booked. */
export const VISIBLE_DAYS = 30;

/** A moment so many days from today: `at(1, '18:30')` is tomorrow evening. */
export function at(days: number, time = '00:00'): Date {
  const [hours, minutes] = time.split(':').map(Number);
  const date = new Date();
  date.setHours(hours, minutes, 0, 0);
  date.setDate(date.getDate() + days);
  return date;
}

/**
 * Moves every date in the data by whole days, so that the centre's programme follows today in a process that runs for
 * days. Moments that belong to the real clock (a time to pay, a token) are numbers and stay.
 */
export function moveDates(data: unknown, days: number, seen = new Set<unknown>()): void {
  if (data === null || typeof data !== 'object' || ArrayBuffer.isView(data) || seen.has(data)) return;
  seen.add(data);
  if (data instanceof Date) data.setDate(data.getDate() + days);
  else for (const value of data instanceof Map ? data.values() : Object.values(data)) moveDates(value, days, seen);
}
