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
    what                        | timer                                                                                                                                   | isWork   | all     | round
    ${'3 rounds of 10 minutes'} | ${() => WodTimer.of({ timeLimit: 10, format: MINUTES, rounds: 3 })}                                                                     | ${true}  | ${1800} | ${600}
    ${'4 rests of 20 seconds'}  | ${() => WodTimer.of({ timeLimit: 1, format: MINUTES, rounds: 4, currentStatus: TimerStatus.START, restTime: 20, restFormat: SECONDS })} | ${false} | ${80}   | ${20}
    ${'no limit'}               | ${() => WodTimer.of({ timeLimit: NO_TIME_LIMIT, format: SECONDS })}                                                                     | ${true}  | ${60}   | ${60}
  `('$what: $all seconds in all, $round a round', ({ timer: create, isWork, all, round }) => {
    const timer: WodTimer = create();
    timer.isWorkTimer = isWork;
    expect([timer.getTime(false, true, TimeUnit.SECONDS), timer.getTime(true, true, TimeUnit.SECONDS)]).toEqual([all, round]);
    expect(timer.formatTime(TimeUnit.MILLISECONDS)).toBe(all * 1000);
  });

  it('counts down the last three seconds once, and again after a pause', () => {
    const timer = WodTimer.of({ timeLimit: 20, format: SECONDS, currentStatus: TimerStatus.START });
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
    const timer = WodTimer.of({ timeLimit: 14, format: SECONDS, rounds });
    timer.playHalfwayThereAudio(120, remaining);
    timer.playHalfwayThereAudio(120, remaining);
    expect(played).toEqual(sounds);
  });
});
