import { signal } from '@angular/core';
import { defer, finalize, type Observable, Subject } from 'rxjs';

const made = signal(0);
/** Those under way. */
export const quietLooks = new Set<symbol>();

/** How many changes the member has made, wherever: what was asked for before the last one may be outdated. */
export const changesMade = made.asReadonly();
/** Emits after each of them. */
export const changeEnded = new Subject<void>();

/** Runs a request that changes something; then every load on the screen asks again. `Load.change` does this by itself. */
export async function recordChange<T>(run: () => Promise<T>): Promise<T> {
  try {
    return await run();
  } finally {
    made.update((count) => count + 1);
    changeEnded.next();
  }
}

/** For a look at what has become of a change: whoever looks says so, and no failed request shows the general error. */
export function quietly<T>(look: Observable<T>): Observable<T> {
  return defer(() => {
    const turn = Symbol();
    quietLooks.add(turn);
    return look.pipe(finalize(() => quietLooks.delete(turn)));
  });
}
