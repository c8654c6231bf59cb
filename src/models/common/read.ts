import type { Reply } from './reply';

/** The list of a reply member, or an empty list when the server sent none. */
export function readList<T = Reply>(value: unknown): T[] {
  return Array.isArray(value) ? (value as T[]) : [];
}

/** A text member; missing or null reads as the empty text. */
export function readText(value: unknown): string {
  return value === null || value === undefined ? '' : String(value);
}

/** A number that may come as a text; anything unreadable gives the fallback. */
export function readNumber(value: unknown, fallback = 0): number {
  if (value === null || value === undefined || value === '') return fallback;
  const number = Number(value);
  return Number.isFinite(number) ? number : fallback;
}

/** A flag that may come as a number or a text: "0", "false" and the empty text are false. */
export function readFlag(value: unknown): boolean {
  return typeof value === 'string' ? !['', '0', 'false'].includes(value) : Boolean(value);
}

/** A value counts as present when it is not null, not 0 and not the empty text. */
export function isPresent<T>(value: T | null | undefined): value is T {
  return value !== null && value !== undefined && value !== 0 && value !== '';
}
