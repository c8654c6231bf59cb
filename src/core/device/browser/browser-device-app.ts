import { filter, fromEvent, map } from 'rxjs';
import { isOwnMove } from '../../navigation/steps-in-history';
import { isOverlayOpen } from '../../overlays/is-overlay-open';
import { DeviceApp } from '../device-app';

export class BrowserDeviceApp extends DeviceApp {
  readonly resumed = fromEvent(document, 'visibilitychange').pipe(
    filter(() => document.visibilityState === 'visible'),
    map(() => undefined),
  );

  constructor() {
    super();
    if ('navigation' in window) window.navigation.addEventListener('navigate', (event) => closeOverlayInstead(event));
    else closeOverlayAndReturn();
    layWayOut();
  }

  exit(): Promise<void> {
    return Promise.resolve();
  }
}

/** The browser's back button closes what is open above the page, as the hardware back button does. */
function closeOverlayInstead(event: NavigateEvent): void {
  const isByMember = event.navigationType === 'traverse' && event.userInitiated;
  if (!isByMember || !event.cancelable || !isOverlayOpen()) return;
  event.preventDefault();
  document.dispatchEvent(new Event('backbutton'));
}

/** For browsers that tell only after they have gone back: they return before the router hears of it. */
function closeOverlayAndReturn(): void {
  let isReturning = false;
  const onPopState = (event: PopStateEvent) => {
    if (isOwnMove() || (!isReturning && !isOverlayOpen())) return;
    event.stopImmediatePropagation();
    isReturning = !isReturning;
    if (!isReturning) return;
    history.forward();
    document.dispatchEvent(new Event('backbutton'));
  };
  window.addEventListener('popstate', onPopState, { capture: true });
}

/** In the state of the entry below the first page. */
const WAY_OUT = 'isWayOut';

/**
 * A browser asks the page only before it moves within it. So the first page of a tab has a second entry below its own: the back
 * button can close what is open there too. With nothing open, whoever comes to that entry goes on and leaves.
 */
function layWayOut(): void {
  const isWayOut = () => Boolean(history.state?.[WAY_OUT]);
  window.addEventListener(
    'popstate',
    (event) => {
      if (!isWayOut()) return;
      event.stopImmediatePropagation();
      history.back();
    },
    { capture: true },
  );
  // Kept by the browser as it was left, and shown again.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted && isWayOut()) history.forward();
  });

  // Where nothing lies before, the browser itself has no way back.
  // Not every browser tells that the member has come back to the first page: its entry does.
  if (history.length === 1 || !(isWayOut() || isFirstOfTab())) return;
  if (isWayOut() && window.navigation?.activation?.from) {
    history.back();
    return;
  }
  const state = { ...history.state, [WAY_OUT]: undefined };
  history.replaceState({ ...state, [WAY_OUT]: true }, '');
  history.pushState(state, '');
}

function isFirstOfTab(): boolean {
  if ('navigation' in window) return window.navigation.currentEntry?.index === 0;
  const isFirst = sessionStorage.getItem(WAY_OUT) === null;
  sessionStorage.setItem(WAY_OUT, 'true');
  return isFirst;
}
