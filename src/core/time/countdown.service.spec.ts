import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { countDownTo, momentIn } from './count-down-to';
import { CountdownService } from './countdown.service';

describe('CountdownService', () => {
  let service: CountdownService;

  beforeEach(() => {
    vi.useFakeTimers();
    service = TestBed.inject(CountdownService);
  });

  afterEach(() => void vi.useRealTimers());

  function listen(stream: Observable<number | null>) {
    const values: (number | null)[] = [];
    const completed = vi.fn();
    const subscription = stream.subscribe({ next: (value) => values.push(value), complete: completed });
    return { values, completed, stop: () => subscription.unsubscribe() };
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

  it('emits null at once when there is nothing to count', () => {
    expect(listen(service.startCountdown(0)).values).toEqual([null]);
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
  });

  it('counts the time in which the device slept, but no change of its time while the app is on the screen', () => {
    const { values } = listen(service.startStopWatch(0, Infinity));
    const seconds = () => Math.round(values.at(-1)! / 1000);
    const show = (state: DocumentVisibilityState) => {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
      document.dispatchEvent(new Event('visibilitychange'));
    };
    vi.advanceTimersByTime(5000);
    vi.setSystemTime(Date.now() + 3_600_000);
    vi.advanceTimersByTime(5000);
    expect(seconds()).toBe(10);

    show('hidden');
    vi.advanceTimersByTime(2000);
    // The clock of the browser stands still, the device's own goes on.
    vi.setSystemTime(Date.now() + 600_000);
    show('visible');
    vi.advanceTimersByTime(1000);
    expect(seconds()).toBe(613);
  });

  it('ends at the moment that it was given last', () => {
    const [moment, ended] = [signal(momentIn(5)), vi.fn()];
    const secondsLeft = TestBed.runInInjectionContext(() => countDownTo(moment, ended));
    TestBed.tick();
    moment.set(momentIn(60));
    TestBed.tick();
    vi.advanceTimersByTime(5000);
    expect(secondsLeft()).toBe(55);
    expect(ended).not.toHaveBeenCalled();
  });

  it('runs clocks side by side, each until it is unsubscribed', () => {
    const workout = listen(service.startStopWatch(-1000, 3000));
    const payment = listen(service.startCountdown(5));
    vi.advanceTimersByTime(2000);
    payment.stop();
    vi.advanceTimersByTime(60_000);
    expect([workout.values[0], workout.values.at(-1)]).toEqual([-1000, 3000]);
    expect(payment.values).toEqual([5, 4, 3]);
    expect(vi.getTimerCount()).toBe(0);
  });
});
