import { signal } from '@angular/core';
import { defer, firstValueFrom, Observable, type ObservableInput, of, Subject, timeout } from 'rxjs';
import { sessionIdentity } from '../storage/session-identity';

const made = signal(0);
let isQuiet = false;

/** How many changes the member has made, wherever: what was asked for before the last one may be outdated. */
export const changesMade = made.asReadonly();
/** Emits after each of them. */
export const changeEnded = new Subject<void>();

/** What was asked for until now may be outdated: every load on the screen asks again. */
export function askAgain(): void {
  made.update((count) => count + 1);
  changeEnded.next();
}

/** Runs a request that changes something; then every load on the screen asks again. `ChangeService` does this by itself. */
export async function recordChange<T>(run: () => Promise<T>): Promise<T> {
  const session = sessionIdentity.current;
  try {
    return await run();
  } finally {
    // The pages of a session that has ended would ask for the next member.
    if (session === sessionIdentity.current) askAgain();
  }
}

/** No request sent at once in it shows the general error: whoever sends it says how it ended. */
export function quietly<T>(request: Observable<T>): Observable<T> {
  return new Observable((subscriber) => {
    const before = isQuiet;
    isQuiet = true;
    try {
      return request.subscribe(subscriber);
    } finally {
      isQuiet = before;
    }
  });
}

/** How something stands; null without an answer. Who hasn't asked for this look doesn't wait for it longer than ten seconds. */
export function glance<T>(look: () => ObservableInput<T | null>, longest = 10_000): Promise<T | null> {
  const answer = quietly(defer(look)).pipe(timeout({ first: longest, with: () => of(null) }));
  return firstValueFrom(answer, { defaultValue: null });
}

/** For a request, in the moment in which it is sent. */
export const isSentQuietly = (): boolean => isQuiet;
