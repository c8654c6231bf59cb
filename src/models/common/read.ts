import type { Reply } from './reply';

/** The entries of a list in a reply, or an empty list when the server sent none. */
export function readList<T = Reply>(value: unknown): T[] {
  return Array.isArray(value) ? (value as (T | null | undefined)[]).filter((entry) => entry !== null && entry !== undefined) : [];
}

/** A record in a reply. The server writes one without members as an empty list, and that is none. */
export function readRecord(value: unknown): Reply | null {
  return typeof value === 'object' && !Array.isArray(value) ? value : null;
}

/** A text member; what is missing, null or no plain value reads as the empty text. */
export function readText(value: unknown): string {
  return value === undefined || typeof value === 'object' ? '' : String(value);
}

/** A number that may come as a text; anything unreadable gives the fallback. */
export function readNumber(value: unknown, fallback = 0): number {
  if (value === null || value === undefined || value === '') return fallback;
  const number = Number(value);
  return Number.isFinite(number) ? number : fallback;
}

/** Null stands for no number: no limit or no price, which 0 is not. */
export function readOptionalNumber(value: unknown): number | null {
  return value === null || value === undefined || value === '' ? null : readNumber(value);
}

/** One of an enumeration's numbers; the server may know more of them than this version of the app. */
export function readCode<Code extends number>(codes: Record<string, unknown>, value: unknown, fallback: Code): Code {
  const code = readNumber(value, fallback);
  return code in codes ? (code as Code) : fallback;
}

/** A flag that may come as a number or a text: "0", "false" and the empty text are false. */
export function readFlag(value: unknown): boolean {
  return typeof value === 'string' ? !['', '0', 'false'].includes(value) : Boolean(value);
}

/** A value counts as present when it is not null, not 0 and not the empty text. */
export function isPresent<T>(value: T | null | undefined): value is T {
  return value !== null && value !== undefined && value !== 0 && value !== '';
}
