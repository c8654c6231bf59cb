/*
 * Turns the state of a TimerRun into the texts of a workout timer. TimerRun gets the inputs and a
 * callback, and the computed signals here derive title, clock and font size from its elapsed time,
 * current period and time to get ready. The run calls finish() through the callback, which pauses
 * it and sends the seconds to the parent. Times are in milliseconds until then.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { TimerStatus } from '@app/models/wod/timer-status';
import type { WodTimer } from '@app/models/wod/wod-timer';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { FinishSliderComponent } from './finish-slider.component';
import { TimerRun } from './timer-run';
import { WodTimerType } from './wod-timer-type';

/** Font size of what stands in the ring, in % of its width. */
function fitText(text: string): number {
  // It has five characters like "00:05", and would otherwise get the 33 of that length.
  if (text === 'Ready') return 29;
  return { 1: 64, 2: 58, 8: 21 }[text.length] ?? 33;
}

/** A running workout timer. It lies on the floor and is read from two metres. */
@Component({
  selector: 'wod-timer',
  imports: [FinishSliderComponent, SharedComponentsModule],
  templateUrl: './wod-timer.component.html',
  styleUrl: './wod-timer.component.css',
  host: { '[class.rests]': '!run.period().isWork' },
})
export class WodTimerComponent {
  private readonly clockText = inject(GetHoursMinutesSecondsPipe);

  readonly timer = input.required<WodTimer>();
  readonly type = input.required<WodTimerType>();
  /** The rounds without it. */
  readonly titleText = input('');

  /** With the seconds that the workout took. */
  readonly timerFinished = output<number>();

  /**
   * Gets the input signals themselves, since required inputs have no value yet while the fields
   * are set up. They must be declared above this line.
   */
  protected readonly run = new TimerRun(this.timer, this.type, () => this.finish());
  protected readonly isRunning = computed(() => this.run.status() === TimerStatus.START);
  protected readonly isPaused = computed(() => this.run.status() === TimerStatus.PAUSE);
  protected readonly countsUp = computed(() => this.type() === WodTimerType.FOR_TIME);

  protected readonly rounds = computed(() => `${this.run.period().round}/${this.timer().rounds}`);
  protected readonly kind = computed(() => {
    if (this.type() !== WodTimerType.TABATA || !this.run.hasStarted()) return '';
    return this.run.period().isWork ? 'mnarrowcast.work' : 'mgym.rest';
  });

  protected readonly time = computed(() => {
    const { elapsed, period, timeToGetReady } = this.run;
    // A remaining time of 0 falls through to the workout's own clock. Elapsed time below zero is
    // shown as zero.
    return this.clockText.transform(timeToGetReady() || (this.countsUp() ? Math.max(0, elapsed()) : period().left), true);
  });

  protected readonly text = computed(() => {
    const { hasStarted, period, timeToGetReady } = this.run;
    if (!hasStarted()) {
      const seconds = Math.ceil(timeToGetReady() / 1000);
      // With 9.5 seconds left it rounds up to 10 and reads Ready, with 4.5 it reads 5, and at 0 it
      // reads GO until the workout has started.
      return seconds === 10 ? 'Ready' : String(seconds || 'GO');
    }
    const { round, isWork, duration, left } = period();
    // True in the first second of a period, from round 2 on and only for a tabata. In a work
    // period of 20 seconds, 19.4 left gives WORK and 18.4 gives the clock.
    const hasJustChanged = this.kind() && round > 1 && left > duration - 1000;
    return hasJustChanged ? (isWork ? 'WORK' : 'REST') : this.time();
  });
  protected readonly textSize = computed(() => fitText(this.text()));

  protected readonly totalLeft = computed(() => {
    if (this.type() !== WodTimerType.EMOM || !this.run.hasStarted()) return '';
    return this.clockText.transform(this.timer().getDuration() - this.run.elapsed(), true);
  });

  protected finish(): void {
    // The pause comes before the elapsed time is read for the result.
    this.run.pause();
    this.timerFinished.emit(Math.ceil(this.run.elapsed() / 1000));
  }
}
