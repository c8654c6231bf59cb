/*
 * Drives the timer through its button and slider on a fake clock, and checks title, clock text,
 * sounds and the seconds reported at the end. open() creates the component, taps it to start and
 * returns helpers; run() moves the clock on and returns the texts of h1 and strong. The media
 * methods are replaced, so each sound is only noted in played.
 */
import { TestBed } from '@angular/core/testing';
import { WodTimer } from '@app/models/wod/wod-timer';
import { provideCore } from '@app/testing/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { WodTimerType } from './wod-timer-type';
import { WodTimerComponent } from './wod-timer.component';

const { AMRAP, EMOM, FOR_TIME, TABATA } = WodTimerType;
const MINUTE = 60_000;

describe('WodTimerComponent', () => {
  /** The sounds and the seconds of the workout at which they played. */
  let played: [string, number][];
  // The moment at which second 0 of the workout falls, set by open(). Sounds from the time of
  // getting ready therefore have negative seconds.
  let start: number;

  beforeEach(() => {
    vi.useFakeTimers();
    played = [];
    vi.spyOn(HTMLMediaElement.prototype, 'load').mockReturnValue();
    vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
    // A function and not an arrow, because this must be the audio element whose src names the
    // sound.
    vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
      played.push([/([\w-]+)\.wav$/.exec(this.src)![1], Math.round((performance.now() - start) / 1000)]);
    });
    TestBed.configureTestingModule({ providers: provideCore() });
  });

  afterEach(() => void vi.useRealTimers());

  function open(type: WodTimerType, timer: Partial<WodTimer>) {
    const fixture = TestBed.createComponent(WodTimerComponent);
    const finished = vi.fn();
    fixture.componentInstance.timerFinished.subscribe(finished);
    // Both inputs are required, so they are set before the first detectChanges reads them.
    fixture.componentRef.setInput('timer', WodTimer.of(timer));
    fixture.componentRef.setInput('type', type);
    fixture.detectChanges();
    const page: HTMLElement = fixture.nativeElement;
    const text = (part: string) => page.querySelector(part)?.textContent?.replace(/\s+/g, ' ').trim();
    const run = (milliseconds: number) => {
      vi.advanceTimersByTime(milliseconds);
      fixture.detectChanges();
      return [text('h1'), text('strong')];
    };
    const tap = () => {
      page.querySelector<HTMLElement>('button')!.click();
      fixture.detectChanges();
    };
    // Ten seconds to get ready and one second of GO come before the workout. It is taken before
    // the tap, while the fake clock stands at the start.
    start = performance.now() + 11_000;
    tap();
    return { fixture, finished, run, tap, text };
  }

  /** The device's own time goes on, that of the browser stands still. */
  function sleep(milliseconds: number): void {
    const show = (state: DocumentVisibilityState) => {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
      document.dispatchEvent(new Event('visibilitychange'));
    };
    show('hidden');
    // Moves the date on without firing the timers that fall due in between, as happens behind a
    // locked screen.
    vi.setSystemTime(Date.now() + milliseconds);
    show('visible');
  }

  it('gets the member ready, shows the round and is right after a pause', () => {
    const { run, tap, text } = open(EMOM, { timeLimit: 60, rounds: 10 });
    expect(run(500)).toEqual(['1/10', 'Ready']);
    expect(run(5000)).toEqual(['1/10', '5']);
    tap();
    // Paused with 4.5 seconds left to get ready, which still reads 00:05 after a minute because
    // the clock text rounds up.
    expect(run(MINUTE)).toEqual(['1/10', '00:05']);
    tap();
    expect(run(5000)).toEqual(['1/10', 'GO']);
    tap();
    expect(run(MINUTE), 'the first round is still whole').toEqual(['1/10', '01:00']);
    tap();
    expect(run(1600)).toEqual(['1/10', '00:59']);
    // 61.1 seconds have been worked: 58.9 are left of round 2, and 538.9 of the whole 600, which
    // reads 08:59.
    expect(run(MINUTE)).toEqual(['2/10', '00:59']);
    expect(text('p')).toBe('total_time: 08:59');
  });

  it('is right to the second after 20 minutes, half of them with the screen locked', () => {
    const { finished, run, text } = open(EMOM, { timeLimit: 60, rounds: 20 });
    run(11_000 + 5 * MINUTE);
    sleep(10 * MINUTE);
    // 5 minutes awake, 10 asleep and 0.1 seconds make 900.1. That is 15 whole rounds, so round 16
    // has 59.9 seconds left, shown as 01:00.
    expect(run(100)).toEqual(['16/20', '01:00']);
    expect(text('p')).toBe('total_time: 05:00');
    run(5 * MINUTE - 1000);
    expect(finished).not.toHaveBeenCalled();
    run(1000);
    expect(finished).toHaveBeenCalledExactlyOnceWith(1200);
  });

  it('tells work from rest, also after a sleep from one into the other', () => {
    const { fixture, run } = open(TABATA, { timeLimit: 20, rounds: 8, restTime: 10 });
    expect(run(11_000 + 25_500)).toEqual(['1/8 - mgym.rest', '00:05']);
    expect(fixture.nativeElement.classList).toContain('rests');
    sleep(90_000);
    // At 115.6 seconds, round 4 has rested since 110 and goes on until 120, so 4.4 are left.
    expect(run(100)).toEqual(['4/8 - mgym.rest', '00:05']);
    expect(run(5000)).toEqual(['5/8 - mnarrowcast.work', 'WORK']);
    expect(run(1000)).toEqual(['5/8 - mnarrowcast.work', '00:19']);
  });

  // No rest follows the last round: two rounds of 20 with one rest of 10 end at 50, not at 60. A
  // limit of -1 means none, so neither a halfway sound nor an ending is expected.
  it.each([
    [
      'a tabata',
      TABATA,
      { timeLimit: 20, rounds: 2, restTime: 10 },
      'countdown -4, long-beep -1, double-beep 10, rest 20, next-round 30, double-beep 40, countdown 47, yeah-buddy 50',
    ],
    [
      'a short tabata',
      TABATA,
      { timeLimit: 5, rounds: 1, restTime: 10 },
      'countdown -4, long-beep -1, countdown 2, yeah-buddy 5',
    ],
    ['two minutes', AMRAP, { timeLimit: 120 }, 'countdown -4, long-beep -1, halfway-there 60, countdown 117, yeah-buddy 120'],
    ['more than two', AMRAP, { timeLimit: 135 }, 'countdown -4, lets-go -1, halfway-there 67, countdown 132, yeah-buddy 135'],
    ['a limit', FOR_TIME, { timeLimit: 180 }, 'countdown -4, lets-go -1, halfway-there 89, countdown 177, yeah-buddy 180'],
    ['no limit', FOR_TIME, { timeLimit: -1 }, 'countdown -4, long-beep -1'],
  ])('plays its sounds in time: %s', (_, type, timer, sounds) => {
    const { run } = open(type, timer);
    run(5 * MINUTE);
    expect(played.map((one) => one.join(' ')).join(', ')).toBe(sounds);
  });

  it('measures a workout without limit until the slider is drawn to its end, and is silent once left', () => {
    const { finished, fixture, run } = open(FOR_TIME, { timeLimit: -1 });
    const page: HTMLElement = fixture.nativeElement;
    expect(run(10_500)[1]).toBe('GO');
    expect(page.querySelector('input')).toBeNull();
    // The workout has lasted 3660.2 seconds, which rounds up to 01:01:01 here and to 3661 in the
    // result below.
    expect(run(500 + 61 * MINUTE + 200)[1]).toBe('01:01:01');
    const slider = page.querySelector('input')!;
    const swipe = vi.fn();
    page.addEventListener('touchstart', swipe);
    slider.dispatchEvent(new Event('touchstart', { bubbles: true }));
    expect(swipe, 'a drag from the edge does not go back').not.toHaveBeenCalled();
    // The check comes before each move, so the second pass proves that 99 did not finish the
    // workout.
    for (const value of ['99', '100']) {
      expect(finished).not.toHaveBeenCalled();
      slider.value = value;
      slider.dispatchEvent(new Event('input'));
    }
    expect(finished).toHaveBeenCalledExactlyOnceWith(3661);
    fixture.destroy();
    expect(vi.getTimerCount()).toBe(0);
  });
});
