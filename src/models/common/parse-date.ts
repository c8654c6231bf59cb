const DATE_TIME = /^\s*(\d{4})-(\d{1,2})-(\d{1,2})(?:[T\s]+(\d{1,2}):(\d{1,2})(?::(\d{1,2})(?:\.\d+)?)?)?/;

/**
 * Reads a server date or date-time as a local wall-clock time. The platform's own parser reads a bare date as UTC,
 * and some web views refuse a blank between date and time. Anything unreadable gives an invalid date.
 */
export function parseDate(text: string | null | undefined): Date {
  const parts = DATE_TIME.exec(text ?? '');
  const [year, month, day, hours, minutes, seconds] = (parts ?? []).slice(1).map((part) => Number(part ?? 0));
  // "0000-00-00" is how the server writes that there is no date.
  return year && month && day ? new Date(year, month - 1, day, hours, minutes, seconds) : new Date(Number.NaN);
}
