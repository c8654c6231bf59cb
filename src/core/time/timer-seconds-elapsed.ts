import { TimeUnit, type WodTimer } from '@app/models/wod/wod-timer';

/** The elapsed seconds of the current round: 0 at the end of each round, but the full length at the end of the last one. */
export function timerSecondsElapsed(elapsedMilliseconds: number, timer: WodTimer): number {
  const seconds = Math.ceil(elapsedMilliseconds / 1000);
  const round = timer.getTime(true, true, TimeUnit.SECONDS);
  return seconds === timer.getTime(false, true, TimeUnit.SECONDS) ? round : seconds % round;
}
