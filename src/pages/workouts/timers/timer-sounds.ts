import type { WodTimer } from '@app/models/wod/wod-timer';
import { WodTimerType } from './wod-timer-type';

/** How long "GO" is shown before the workout, in ms. */
export const GO = 1000;

/** Three beeps that end with what they announce. */
const COUNTDOWN = 3000;

const SOUNDS = ['countdown', 'double-beep', 'halfway-there', 'lets-go', 'long-beep', 'next-round', 'rest', 'yeah-buddy'] as const;

export type TimerSound = (typeof SOUNDS)[number];

/** Each sound of a workout, with its time in ms. */
export function planSounds(timer: WodTimer, type: WodTimerType): [number, TimerSound][] {
  const hasRounds = type === WodTimerType.EMOM || type === WodTimerType.TABATA;
  const total = timer.getWorkTime();
  const plan: [number, TimerSound][] = [
    [-GO - COUNTDOWN, 'countdown'],
    [-GO, !hasRounds && total > 120 && total < Infinity ? 'lets-go' : 'long-beep'],
  ];
  if (timer.timerHasNoLimit()) return plan;

  const end = timer.getDuration();
  const [work, rest] = [1000 * timer.timeLimit, 1000 * timer.restTime];
  const secondHalf = 1000 * Math.ceil(timer.timeLimit / 2);
  if (!hasRounds && total >= 120) {
    // A clock that counts up shows the seconds that have begun.
    plan.push([type === WodTimerType.FOR_TIME ? secondHalf - 1000 : end - secondHalf, 'halfway-there']);
  }
  for (let round = 0; hasRounds && round < timer.rounds; round++) {
    const start = round * (work + rest);
    if (round > 0) plan.push([start, 'next-round']);
    if (total >= 20) plan.push([start + work - secondHalf, 'double-beep']);
    if (rest && round < timer.rounds - 1) plan.push([start + work, 'rest']);
  }
  plan.push([end - COUNTDOWN, 'countdown'], [end, 'yeah-buddy']);
  return plan;
}

/**
 * All sounds, loaded before they are needed: a beep that waits for the network comes too late. Create it in the handler of a
 * tap, so that browsers let them play later without one.
 */
export class TimerSounds {
  private readonly audios = new Map(SOUNDS.map((name) => [name, loadAudio(name)]));
  private interrupted: HTMLAudioElement[] = [];

  play(sound: TimerSound): void {
    play(this.audios.get(sound)!);
  }

  pause(): void {
    this.interrupted = [...this.audios.values()].filter((audio) => !audio.paused);
    this.interrupted.forEach((audio) => audio.pause());
  }

  resume(): void {
    this.interrupted.forEach(play);
    this.interrupted = [];
  }
}

function loadAudio(name: TimerSound): HTMLAudioElement {
  const audio = new Audio(`assets/audios/wod-timer/${name}.wav`);
  audio.load();
  return audio;
}

/** A device that refuses a sound must not disturb the timer. */
function play(audio: HTMLAudioElement): void {
  audio.play().catch(() => undefined);
}
