import { DestroyRef, effect, inject, type Signal } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, type Router } from '@angular/router';
import { filter, firstValueFrom, fromEvent, switchMap } from 'rxjs';
import { isOverlayOpen } from '../overlays/is-overlay-open';

/** In the state of a history entry: the step that its page had reached. */
const STEP = 'pageStep';

let leaving: Promise<unknown> | null = null;
let isMovingItself = false;

/**
 * Gives each step within a page an entry in the browser's history, so that its back button does what the page's arrow does.
 * `goBack` takes the page back by one step; where it does nothing, the member stays.
 */
export function stepsInHistory(step: Signal<number>, goBack: () => void): void {
  const ownPath = location.pathname;
  // The browser moves through its history only after a while.
  let isMoving = false;

  const moveTo = (wanted: number) => {
    isMoving = wanted !== stepReached();
    if (isMoving) moveBy(wanted - stepReached());
  };
  const follow = (wanted: number) => {
    if (isMoving || leaving || location.pathname !== ownPath) return;
    while (stepReached() < wanted) history.pushState({ ...history.state, [STEP]: stepReached() + 1 }, '');
    moveTo(wanted);
  };
  const onPopState = () => {
    const isByMember = !isMoving;
    isMoving = false;
    if (leaving || location.pathname !== ownPath) return;
    if (isByMember) {
      for (let steps = step() - stepReached(); steps > 0 && !isCovered(); steps--) goBack();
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

/** Moves without the member's doing: nothing closes by it. */
function moveBy(steps: number): void {
  isMovingItself = true;
  window.addEventListener('popstate', () => (isMovingItself = false), { capture: true, once: true });
  history.go(steps);
}

/** Whether the page itself moves through the history, and not the member. */
export function isOwnMove(): boolean {
  return isMovingItself;
}

export function stepReached(): number {
  return Number(history.state?.[STEP] ?? 0);
}

/** Back to the first entry of a page without a step back in it: what takes its place takes that of all its steps. */
export function leaveSteps(router: Router): Promise<unknown> {
  // The router looks at each move, and would drop a navigation that has begun before.
  if (!leaving) {
    const ends = [NavigationSkipped, NavigationEnd, NavigationCancel, NavigationError];
    const seen = router.events.pipe(filter((event) => ends.some((end) => event instanceof end)));
    leaving = firstValueFrom(fromEvent(window, 'popstate').pipe(switchMap(() => seen))).finally(() => (leaving = null));
    moveBy(-stepReached());
  }
  return leaving;
}

/** A member who pays or waits for an answer cannot tap the page's arrow either. */
function isCovered(): boolean {
  return isOverlayOpen() || document.querySelector('ion-loading') !== null;
}
