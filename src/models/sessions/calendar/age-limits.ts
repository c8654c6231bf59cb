import { readNumber } from '../../common/read';

/** An age limit, or null without one; 0 is a limit. */
export function readAge(value: unknown): number | null {
  const age = readNumber(value, Number.NaN);
  return Number.isNaN(age) ? null : age;
}

/** Whoever sets only one age limit means no limit. */
export function isForAge(age: number, { minAge, maxAge }: { minAge: number | null; maxAge: number | null }): boolean {
  return minAge === null || maxAge === null || (minAge <= age && age <= maxAge);
}
