import { Service } from '@angular/core';
import { distinctUntilChanged, NEVER, Observable, startWith } from 'rxjs';
import { steadyNow } from './steady-now';

/** The current value of a clock, and the milliseconds until the next one; null when it has stopped. */
interface Reading {
  value: number;
  next: number | null;
}

const SECOND = 1000;

/** Time in ms between two values of a clock that counts milliseconds: one frame. */
const FRAME = 16;

/** Countdowns and stopwatches, each on its own. The observables never complete; unsubscribing stops the clock. */
@Service()
export class CountdownService {
  /** Emits the time left, in whole seconds rounded up or in milliseconds; null at once when there is none. */
  startCountdown(duration: number, inSeconds = true): Observable<number | null> {
    if (duration === 0) return NEVER.pipe(startWith(null));
    const deadline = steadyNow() + duration * (inSeconds ? SECOND : 1);
    return run(() => {
      const left = Math.max(0, deadline - steadyNow());
      if (!inSeconds) return { value: left, next: left ? FRAME : null };
      return { value: Math.ceil(left / SECOND), next: left ? Math.ceil(left % SECOND) || SECOND : null };
    });
  }

  /** Emits the elapsed milliseconds, from those that a pause interrupted, up to the limit. */
  startStopWatch(offset: number, limit: number): Observable<number> {
    const start = steadyNow() - offset;
    return run(() => {
      const elapsed = Math.min(limit, steadyNow() - start);
      return { value: elapsed, next: elapsed < limit ? FRAME : null };
    });
  }
}

function run(read: () => Reading): Observable<number> {
  return new Observable<number>((subscriber) => {
    let timeout: ReturnType<typeof setTimeout> | undefined;
    const tick = () => {
      const { value, next } = read();
      subscriber.next(value);
      if (next !== null && !subscriber.closed) timeout = setTimeout(tick, next);
    };
    tick();
    return () => clearTimeout(timeout);
  }).pipe(distinctUntilChanged());
}
