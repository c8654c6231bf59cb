/** The longest time in ms between the two taps of a double one. */
const DOUBLE_TAP = 400;
/** In ms: long enough to see that somebody has come or gone, and that the next tap would mean somebody else. */
export const TIME_TO_LOOK = 1000;

/** Another step has taken the place of the last one: the second tap of a double one must not answer it unseen. */
export function skipSecondTap(element: Element | null, time = DOUBLE_TAP): void {
  element?.animate({ pointerEvents: ['none', 'none'] }, time);
}
