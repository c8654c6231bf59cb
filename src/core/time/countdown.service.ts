import { Service } from '@angular/core';
import { TimerStatus } from '@app/models/wod/timer-status';
import type { WodTimer } from '@app/models/wod/wod-timer';
import { distinctUntilChanged, NEVER, Observable, startWith } from 'rxjs';
import { timerSecondsElapsed } from './timer-seconds-elapsed';

/** The current value of a clock, and the milliseconds until the next one; null when it has stopped. */
interface Reading {
  value: number;
  next: number | null;
}

const SECOND = 1000;

/** Time in ms between two values of a clock that counts milliseconds: one frame. */
const FRAME = 16;

const NOTHING_RUNS: Observable<null> = NEVER.pipe(startWith(null));

/**
 * Countdowns and workout timers. They use `performance.now()`, which a change of the device's time does not affect. The
 * observables never complete; unsubscribing stops the clock.
 */
@Service()
export class CountdownService {
  private keptCountdown: AbortController | null = null;
  private stopWatch: AbortController | null = null;

  /**
   * Emits the time left, in whole seconds rounded up or in milliseconds. Each call stops the countdown that was started with
   * `keep`.
   */
  startCountdown(duration: number, inSeconds = true, status = TimerStatus.START, keep = false): Observable<number | null> {
    this.keptCountdown?.abort();
    this.keptCountdown = null;
    if (duration === 0 || status === TimerStatus.STOP) return NOTHING_RUNS;
    if (status === TimerStatus.PAUSE) return NEVER;
    const stop = new AbortController();
    if (keep) this.keptCountdown = stop;
    const deadline = performance.now() + duration * (inSeconds ? SECOND : 1);
    return this.run(stop.signal, () => {
      const left = Math.max(0, deadline - performance.now());
      if (!inSeconds) return { value: left, next: left ? FRAME : null };
      return { value: Math.ceil(left / SECOND), next: left ? Math.ceil(left % SECOND) || SECOND : null };
    });
  }

  /**
   * Emits the elapsed milliseconds until the timer's end. A pause stops it; to resume, call it again with the elapsed time as
   * offset.
   */
  startPauseAndStopStopWatch(timer: WodTimer, offset = 0): Observable<number | null> {
    this.stopWatch?.abort();
    if (timer.currentStatus === TimerStatus.STOP) return NOTHING_RUNS;
    const stop = (this.stopWatch = new AbortController());
    const limit = timer.timerHasNoLimit() ? Infinity : timer.getTime(false);
    const start = performance.now();
    return this.run(stop.signal, () => {
      if (timer.currentStatus !== TimerStatus.START) return null;
      const elapsed = Math.min(limit, offset + performance.now() - start);
      return { value: elapsed, next: elapsed < limit ? FRAME : null };
    });
  }

  /**
   * Returns whether the timer is at the end of a round. Pass the last result as `alreadyHandled`, so that each end is handled
   * once.
   */
  roundFinished(timer: WodTimer, onRoundEnd: () => void, elapsedMilliseconds: number, alreadyHandled: boolean): boolean {
    if (timerSecondsElapsed(elapsedMilliseconds, timer) !== 0) return false;
    if (alreadyHandled) return true;
    onRoundEnd();
    if (timer.currentStatus !== TimerStatus.STOP) restartTimerView();
    return true;
  }

  private run(stop: AbortSignal, read: () => Reading | null): Observable<number> {
    return new Observable<number>((subscriber) => {
      let timeout: ReturnType<typeof setTimeout> | undefined;
      const tick = () => {
        const reading = stop.aborted ? null : read();
        if (!reading) return;
        subscriber.next(reading.value);
        if (reading.next !== null && !subscriber.closed) timeout = setTimeout(tick, reading.next);
      };
      tick();
      return () => clearTimeout(timeout);
    }).pipe(distinctUntilChanged());
  }
}

/** Scrolls to the timer and restarts the animation of its ring. */
function restartTimerView(): void {
  const container = document.querySelector('.timer-container__div');
  container?.scrollIntoView();
  const ring = container?.querySelector<HTMLElement>('.timer__div');
  ring?.classList.remove('timer__div');
  // Forces a reflow; without it the animation does not restart.
  void ring?.offsetWidth;
  ring?.classList.add('timer__div');
}
