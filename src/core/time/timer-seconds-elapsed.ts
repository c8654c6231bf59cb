import { TimeUnit, type WodTimer } from '@app/models/wod/wod-timer';

/** The seconds elapsed within the current round: 0 at every round's end, but the full round at the end of the last. */
export function timerSecondsElapsed(elapsedMilliseconds: number, timer: WodTimer): number {
  const seconds = Math.ceil(elapsedMilliseconds / 1000);
  const round = timer.getTime(true, true, TimeUnit.SECONDS);
  return seconds === timer.getTime(false, true, TimeUnit.SECONDS) ? round : seconds % round;
}
