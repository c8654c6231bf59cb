import { createHmac, timingSafeEqual } from 'node:crypto';

/** Survives a restart on purpose: a member who comes back tomorrow is still signed in. */
const SECRET = process.env['BACK_OFFICE_SECRET'] ?? 'stand-in-only';

export type TokenUse = 'session' | 'recovery' | 'social' | 'social-recovery' | 'socket' | 'link';

export interface TokenClaims {
  use: TokenUse;
  /** The id of the member, or of the cross-centre account. */
  sub: number;
  /** Grows with every token, so that all tokens given out so far can be ended at once. */
  serial: number;
  /** Seconds, as in every token of this kind. */
  exp: number;
  /** What a link leads to. */
  to?: string;
}

const encode = (value: unknown): string => Buffer.from(JSON.stringify(value)).toString('base64url');
const HEADER = encode({ alg: 'HS256', typ: 'JWT' });

function sign(text: string): Buffer {
  return createHmac('sha256', SECRET).update(text).digest();
}

let lastSerial = 0;

/** Takes the clock along, so that it keeps growing over restarts. */
export function nextSerial(): number {
  lastSerial = Math.max(lastSerial + 1, Date.now());
  return lastSerial;
}

export function createToken(use: TokenUse, sub: number, seconds: number, to?: string): string {
  const claims: TokenClaims = { use, sub, serial: nextSerial(), exp: Date.now() / 1000 + seconds, to };
  const text = `${HEADER}.${encode(claims)}`;
  return `${text}.${sign(text).toString('base64url')}`;
}

/** The claims of a token that was made here for this use, run out or not; null for anything else. */
export function readToken(token: string, use: TokenUse): TokenClaims | null {
  const [header, payload, signature, ...rest] = token.split('.');
  if (header !== HEADER || !payload || !signature || rest.length > 0) return null;
  const given = Buffer.from(signature, 'base64url');
  const expected = sign(`${header}.${payload}`);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return null;
  const claims = JSON.parse(Buffer.from(payload, 'base64url').toString()) as TokenClaims;
  return claims.use === use ? claims : null;
}

export function hasRunOut(claims: TokenClaims): boolean {
  return claims.exp * 1000 <= Date.now();
}
