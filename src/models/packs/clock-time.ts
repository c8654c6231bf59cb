const DAY = 24 * 60;

/** Minutes since midnight of a time "HH:mm". */
export function minutesOf(time: string): number {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
}

/** The time of day so many minutes later, after midnight that of the next day. */
export function timeAfter(time: string, minutes: number): string {
  const later = (minutesOf(time) + minutes) % DAY;
  return [Math.floor(later / 60), later % 60].map((part) => String(part).padStart(2, '0')).join(':');
}
