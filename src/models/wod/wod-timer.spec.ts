import { beforeEach, describe, expect, it, vi } from 'vitest';
import { TimerStatus } from './timer-status';
import { NO_TIME_LIMIT, TimerTimeFormat, TimeUnit, WodTimer } from './wod-timer';

const { MINUTES, SECONDS } = TimerTimeFormat;

describe('WodTimer', () => {
  const played: string[] = [];

  beforeEach(() => {
    played.length = 0;
    vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
    vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function (this: HTMLMediaElement) {
      played.push(this.src.split('/').pop() ?? '');
      return Promise.reject(new Error('refused'));
    });
  });

  it.each`
    what                        | timer                                                                | isWork   | all     | round
    ${'3 rounds of 10 minutes'} | ${() => new WodTimer(10, MINUTES, 3)}                                | ${true}  | ${1800} | ${600}
    ${'4 rests of 20 seconds'}  | ${() => new WodTimer(1, MINUTES, 4, TimerStatus.START, 20, SECONDS)} | ${false} | ${80}   | ${20}
    ${'no limit'}               | ${() => new WodTimer(NO_TIME_LIMIT, SECONDS)}                        | ${true}  | ${60}   | ${60}
  `('$what: $all seconds in all, $round a round', ({ timer: create, isWork, all, round }) => {
    const timer: WodTimer = create();
    timer.isWorkTimer = isWork;
    expect([timer.getTime(false, true, TimeUnit.SECONDS), timer.getTime(true, true, TimeUnit.SECONDS)]).toEqual([all, round]);
    expect(timer.formatTime(TimeUnit.MILLISECONDS)).toBe(all * 1000);
  });

  it('counts down the last three seconds once, and again after a pause', () => {
    const timer = new WodTimer(20, SECONDS, 1, TimerStatus.START);
    for (const remaining of [3001, 3000, 2000]) timer.playCountdownAudio(remaining);
    expect(played).toEqual(['countdown.wav']);
    timer.pauseCountdownAudio();
    timer.playCountdownAudio(1500);
    expect(played).toHaveLength(1);
    timer.currentStatus = TimerStatus.PAUSE;
    timer.pauseCountdownAudio();
    timer.playCountdownAudio(1500);
    expect(played).toHaveLength(2);
  });

  it.each`
    rounds | remaining | sounds
    ${9}   | ${7000}   | ${['halfway-there.wav']}
    ${9}   | ${6001}   | ${['halfway-there.wav']}
    ${9}   | ${6000}   | ${[]}
    ${8}   | ${7000}   | ${[]}
  `('$rounds rounds of 14 s with $remaining ms left play $sounds', ({ rounds, remaining, sounds }) => {
    const timer = new WodTimer(14, SECONDS, rounds);
    timer.playHalfwayThereAudio(120, remaining);
    timer.playHalfwayThereAudio(120, remaining);
    expect(played).toEqual(sounds);
  });
});
