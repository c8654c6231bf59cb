import { Service } from '@angular/core';
import { TimerStatus } from '@app/models/wod/timer-status';
import type { WodTimer } from '@app/models/wod/wod-timer';
import { distinctUntilChanged, NEVER, Observable, startWith } from 'rxjs';
import { timerSecondsElapsed } from './timer-seconds-elapsed';

/** A reading of a clock that runs, and the milliseconds to the next one; none when it stands. */
interface Reading {
  value: number;
  next: number | null;
}

const SECOND = 1000;

/** Between two values that count milliseconds: one picture of the screen. */
const FRAME = 16;

const NOTHING_RUNS: Observable<null> = NEVER.pipe(startWith(null));

/**
 * All that counts: what is left of a time limit, workout timers. It reads a clock that no change of the device's time
 * disturbs, afresh at every tick. Its streams never complete; a clock stops with its listener.
 */
@Service()
export class CountdownService {
  private keptCountdown: AbortController | null = null;
  private stopWatch: AbortController | null = null;

  /** The time left: whole seconds rounded up, or milliseconds. Any call ends the countdown that was started to be kept. */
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

  /** The milliseconds elapsed, up to the timer's end. A pause ends them; resuming is a new call from the offset reached. */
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

  /** Whether the timer stands at the end of a round; the caller passes the last answer, so that each end counts once. */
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

/** Brings the timer into view and starts its ring's animation again. */
function restartTimerView(): void {
  const container = document.querySelector('.timer-container__div');
  container?.scrollIntoView();
  const ring = container?.querySelector<HTMLElement>('.timer__div');
  ring?.classList.remove('timer__div');
  // Without a layout in between the browser sees no change.
  void ring?.offsetWidth;
  ring?.classList.add('timer__div');
}
