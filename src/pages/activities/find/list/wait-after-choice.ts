import { type Observable, switchMap, timer } from 'rxjs';

/**
 * Delays the request for a newly chosen day or month, so that of several quick choices only the last one is asked for.
 * The first request and reloads go out at once.
 */
export function waitAfterChoice(milliseconds: number) {
  let last: Date | null = null;
  return <T>(choice: Date, request: Observable<T>): Observable<T> => {
    const isNew = last !== null && last !== choice;
    last = choice;
    return isNew ? timer(milliseconds).pipe(switchMap(() => request)) : request;
  };
}
