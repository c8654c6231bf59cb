import { TestBed } from '@angular/core/testing';
import { TimerStatus } from '@app/models/wod/timer-status';
import { NO_TIME_LIMIT, TimerTimeFormat, WodTimer } from '@app/models/wod/wod-timer';
import type { Observable } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { CountdownService } from './countdown.service';
import { timerSecondsElapsed } from './timer-seconds-elapsed';

describe('CountdownService', () => {
  let service: CountdownService;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.stubGlobal('Audio', vi.fn());
    service = TestBed.inject(CountdownService);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  function listen(stream: Observable<number | null>) {
    const values: (number | null)[] = [];
    const completed = vi.fn();
    const subscription = stream.subscribe({ next: (value) => values.push(value), complete: completed });
    return { values, completed, stop: () => subscription.unsubscribe() };
  }

  function startTimer(minutes: number, rounds: number): WodTimer {
    return WodTimer.of({ timeLimit: minutes, format: TimerTimeFormat.MINUTES, rounds, currentStatus: TimerStatus.START });
  }

  it('counts down in whole seconds and emits 0 once', () => {
    const { values, completed } = listen(service.startCountdown(3));
    vi.advanceTimersByTime(999);
    expect(values).toEqual([3]);
    vi.advanceTimersByTime(2000);
    expect(values).toEqual([3, 2, 1]);
    vi.advanceTimersByTime(60_000);
    expect(values).toEqual([3, 2, 1, 0]);
    expect(completed).not.toHaveBeenCalled();
    expect(vi.getTimerCount()).toBe(0);
  });

  it('shows the right time after the thread was blocked', () => {
    let now = 0;
    vi.spyOn(performance, 'now').mockImplementation(() => now);
    const { values } = listen(service.startCountdown(3));
    now = 2000;
    vi.advanceTimersByTime(1000);
    expect(values).toEqual([3, 1]);
    now = 3000;
    vi.advanceTimersByTime(1000);
    expect(values).toEqual([3, 1, 0]);
    vi.restoreAllMocks();
  });

  it.each([
    ['0', 0, TimerStatus.START, [null]],
    ['a stopped one', 5, TimerStatus.STOP, [null]],
    ['a paused one', 5, TimerStatus.PAUSE, []],
  ])('does not tick for %s', (_, duration, status, expected) => {
    const { values, completed } = listen(service.startCountdown(duration, true, status));
    vi.advanceTimersByTime(10_000);
    expect(values).toEqual(expected);
    expect(completed).not.toHaveBeenCalled();
  });

  it('keeps one countdown, which any later call ends, and leaves the others running', () => {
    const plain = listen(service.startCountdown(5));
    const kept = listen(service.startCountdown(5, true, TimerStatus.START, true));
    vi.advanceTimersByTime(1000);
    const later = listen(service.startCountdown(9));
    vi.advanceTimersByTime(1000);
    expect([plain.values, kept.values, later.values]).toEqual([
      [5, 4, 3],
      [5, 4],
      [9, 8],
    ]);
    expect(kept.completed).not.toHaveBeenCalled();
  });

  it('stops when unsubscribed', () => {
    listen(service.startCountdown(5000, false)).stop();
    expect(vi.getTimerCount()).toBe(0);
  });

  it('runs a stopwatch from its offset exactly to the end of the timer', () => {
    const { values } = listen(service.startPauseAndStopStopWatch(startTimer(1, 1), 30_000));
    expect(values).toEqual([30_000]);
    vi.advanceTimersByTime(60_000);
    expect(values.at(-1)).toBe(60_000);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('runs a stopwatch without limit until its timer is paused', () => {
    const timer = WodTimer.of({ timeLimit: NO_TIME_LIMIT, format: TimerTimeFormat.MINUTES, currentStatus: TimerStatus.START });
    const { values } = listen(service.startPauseAndStopStopWatch(timer));
    vi.advanceTimersByTime(90_000);
    expect(values.at(-1)).toBeGreaterThan(89_000);
    timer.currentStatus = TimerStatus.PAUSE;
    vi.advanceTimersByTime(1000);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('counts the end of each round once, and restarts the view unless the timer has stopped', () => {
    document.body.innerHTML = '<div class="timer-container__div"><div class="timer__div"></div></div>';
    const container = document.querySelector('.timer-container__div')!;
    container.scrollIntoView = vi.fn();
    const timer = startTimer(1, 3);
    const onRoundEnd = vi.fn();
    const roundFinished = (seconds: number, handled: boolean) =>
      service.roundFinished(timer, onRoundEnd, seconds * 1000, handled);

    expect([roundFinished(59, false), roundFinished(60, false), roundFinished(60, true)]).toEqual([false, true, true]);
    expect(onRoundEnd).toHaveBeenCalledOnce();
    expect(container.scrollIntoView).toHaveBeenCalledOnce();
    expect(container.querySelector('.timer__div')).not.toBeNull();

    onRoundEnd.mockImplementation(() => (timer.currentStatus = TimerStatus.STOP));
    expect(roundFinished(120, false)).toBe(true);
    expect(container.scrollIntoView).toHaveBeenCalledOnce();
  });

  it.each([
    [0, 0],
    [1, 1],
    [59_001, 0],
    [60_500, 1],
    [179_000, 59],
    [180_000, 60],
  ])('%i ms into three rounds of a minute are %i s of the round', (elapsed, seconds) => {
    expect(timerSecondsElapsed(elapsed, startTimer(1, 3))).toBe(seconds);
  });
});
