/** The longest time in ms between the two taps of a double one. */
const DOUBLE_TAP = 400;

/** Another step has taken the place of the last one: the second tap of a double one must not answer it unseen. */
export function skipSecondTap(element: Element | null): void {
  element?.animate({ pointerEvents: ['none', 'none'] }, DOUBLE_TAP);
}
