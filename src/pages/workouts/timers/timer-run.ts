import { computed, DestroyRef, inject, signal } from '@angular/core';
import { CountdownService } from '@app/core/time/countdown.service';
import { TimerStatus } from '@app/models/wod/timer-status';
import type { WodTimer } from '@app/models/wod/wod-timer';
import type { Subscription } from 'rxjs';
import { GO, planSounds, TimerSounds } from './timer-sounds';
import type { WodTimerType } from './wod-timer-type';

const GET_READY = 10_000;

/** In ms. A sound that is later, as after the screen was locked, stays silent. */
const LATE = 1500;

/**
 * One run of a workout timer, from the seconds to get ready to its end. All that it shows and plays follows from the elapsed
 * time, so it is right whenever the device wakes up.
 */
export class TimerRun {
  private readonly countdownService = inject(CountdownService);
  private sounds?: TimerSounds;
  private clock?: Subscription;

  /** In ms, from the start of the workout; below 0 while the member gets ready. */
  readonly elapsed = signal(-GET_READY - GO);
  readonly status = signal(TimerStatus.STOP);
  readonly hasStarted = computed(() => this.elapsed() >= 0);
  readonly period = computed(() => this.timer().getPeriod(Math.max(0, this.elapsed())));
  /** The ms before "GO". */
  readonly timeToGetReady = computed(() => Math.max(0, -GO - this.elapsed()));

  private readonly plan = computed(() => planSounds(this.timer(), this.type()));

  constructor(
    private readonly timer: () => WodTimer,
    private readonly type: () => WodTimerType,
    private readonly onEnd: () => void,
  ) {
    inject(DestroyRef).onDestroy(() => this.pause());
  }

  startOrPause(): void {
    if (this.status() === TimerStatus.START) {
      this.pause();
      return;
    }
    this.status.set(TimerStatus.START);
    this.sounds ??= new TimerSounds();
    this.sounds.resume();
    this.clock = this.countdownService
      .startStopWatch(this.elapsed(), this.timer().getDuration())
      .subscribe((elapsed) => this.tick(elapsed));
  }

  pause(): void {
    if (this.status() !== TimerStatus.START) return;
    this.status.set(TimerStatus.PAUSE);
    this.clock?.unsubscribe();
    this.sounds?.pause();
  }

  private tick(elapsed: number): void {
    const before = this.elapsed();
    this.elapsed.set(elapsed);
    for (const [time, sound] of this.plan()) {
      if (before < time && time <= elapsed && elapsed - time < LATE) this.sounds?.play(sound);
    }
    if (elapsed < this.timer().getDuration()) return;
    this.status.set(TimerStatus.STOP);
    this.onEnd();
  }
}
