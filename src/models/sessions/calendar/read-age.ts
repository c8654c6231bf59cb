import { readNumber } from '../../common/read';

/** An age limit, or null without one; 0 is a limit. */
export function readAge(value: unknown): number | null {
  const age = readNumber(value, Number.NaN);
  return Number.isNaN(age) ? null : age;
}
