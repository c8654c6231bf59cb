import { defer, Observable } from 'rxjs';

/**
 * Asks when no other tab of this browser asks under the same name. A tab that the browser has frozen may never end: after
 * `longestWait` ms this one asks all the same.
 */
export function oneTabAtATime<T>(name: string, longestWait: number, ask: () => Observable<T>): Observable<T> {
  // Older browsers have no locks.
  if (!navigator.locks) return defer(ask);
  return new Observable((subscriber) => {
    const waiting = new AbortController();
    const timer = setTimeout(() => waiting.abort(), longestWait);
    subscriber.add(() => waiting.abort());
    const run = () => {
      clearTimeout(timer);
      if (!subscriber.closed) ask().subscribe(subscriber);
    };
    const runLocked = () =>
      new Promise<void>((release) => {
        subscriber.add(release);
        run();
      });
    navigator.locks.request(name, { signal: waiting.signal }, runLocked).catch(run);
  });
}
