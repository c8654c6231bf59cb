import { Observable } from 'rxjs';

/**
 * Subscribes to the source when no other tab of this browser runs one of the same name. A tab that the browser has frozen may
 * never end its own: after `longestWait` ms the source runs all the same.
 */
export function oneTabAtATime<T>(name: string, longestWait: number, source: Observable<T>): Observable<T> {
  // Older browsers have no locks.
  if (!navigator.locks) return source;
  return new Observable((subscriber) => {
    const waiting = new AbortController();
    const timer = setTimeout(() => waiting.abort(), longestWait);
    subscriber.add(() => waiting.abort());
    const run = () => {
      clearTimeout(timer);
      if (!subscriber.closed) source.subscribe(subscriber);
    };
    const runLocked = () =>
      new Promise<void>((release) => {
        subscriber.add(release);
        run();
      });
    navigator.locks.request(name, { signal: waiting.signal }, runLocked).catch(run);
  });
}
