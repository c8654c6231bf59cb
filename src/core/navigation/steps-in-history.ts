import { DestroyRef, effect, inject, type Signal } from '@angular/core';
import { isOverlayOpen } from '../overlays/is-overlay-open';

/** In the state of a history entry: the step that its page had reached. */
const STEP = 'pageStep';

/**
 * Gives each step within a page an entry in the browser's history, so that its back button does what the page's arrow does.
 * `goBack` takes the page back by one step; where it does nothing, the member stays.
 */
export function stepsInHistory(step: Signal<number>, goBack: () => void): void {
  const ownPath = location.pathname;
  const reached = () => Number(history.state?.[STEP] ?? 0);
  // The browser moves through its history only after a while.
  let isMoving = false;

  const moveTo = (wanted: number) => {
    isMoving = wanted !== reached();
    if (isMoving) history.go(wanted - reached());
  };
  const follow = (wanted: number) => {
    if (isMoving || location.pathname !== ownPath) return;
    while (reached() < wanted) history.pushState({ ...history.state, [STEP]: reached() + 1 }, '');
    moveTo(wanted);
  };
  const onPopState = () => {
    const isByMember = !isMoving;
    isMoving = false;
    if (location.pathname !== ownPath) return;
    if (isByMember) {
      for (let steps = step() - reached(); steps > 0 && !isCovered(); steps--) goBack();
      // Back to where the page is, without a new entry: browsers skip those that nobody's tap has made.
      moveTo(step());
    } else {
      follow(step());
    }
  };

  effect(() => follow(step()));
  window.addEventListener('popstate', onPopState);
  inject(DestroyRef).onDestroy(() => window.removeEventListener('popstate', onPopState));
}

/** A member who pays or waits for an answer cannot tap the page's arrow either. */
function isCovered(): boolean {
  return isOverlayOpen() || document.querySelector('ion-loading') !== null;
}
