import { computed, signal } from '@angular/core';
import { center } from '../session/center-record';

const MINUTE = 60_000;

const offset = computed(() => center()?.msDiffBetweenLocalAndCenterTime ?? 0);

const ticks = signal(0);
/** The day here and the one at the centre. */
const days = computed(() => {
  ticks();
  return [Date.now(), Date.now() - offset()].map((time) => new Date(time).toDateString()).join();
});
const tick = () => ticks.update((count) => count + 1);
setInterval(tick, MINUTE);
document.addEventListener('visibilitychange', tick);

/**
 * The current time at the centre, to compare with dates of the server. A `computed` or a template that reads it is written anew when a
 * day begins, here or there, and when the device's clock changes.
 */
export const centerNow = (): Date => {
  days();
  return new Date(Date.now() - offset());
};
