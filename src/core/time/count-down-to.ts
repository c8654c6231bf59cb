import { computed, effect, inject, type Signal, signal, untracked } from '@angular/core';
import { CountdownService } from './countdown.service';
import { steadyNow } from './steady-now';

/** The seconds left until a time of `steadyNow()`, or null without one. Calls `onEnd` once at that time. */
export function countDownTo(moment: () => number | null, onEnd: () => void = () => undefined): Signal<number | null> {
  const countdownService = inject(CountdownService);
  const secondsLeft = signal<number | null>(null);
  const end = computed(moment);
  effect((onCleanup) => {
    const duration = end() === null ? 0 : (end()! - steadyNow()) / 1000;
    const countdown = countdownService.startCountdown(duration).subscribe((seconds) => {
      secondsLeft.set(seconds);
      if (seconds === 0) untracked(onEnd);
    });
    onCleanup(() => countdown.unsubscribe());
  });
  return secondsLeft.asReadonly();
}

/** The time of `steadyNow()` so many seconds after another one; null for 0, which means no limit. */
export function momentIn(seconds: number, from = steadyNow()): number | null {
  return seconds > 0 ? from + seconds * 1000 : null;
}
