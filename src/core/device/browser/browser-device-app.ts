import { filter, fromEvent, map } from 'rxjs';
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
    if (!isReturning && !isOverlayOpen()) return;
    event.stopImmediatePropagation();
    isReturning = !isReturning;
    if (!isReturning) return;
    history.forward();
    document.dispatchEvent(new Event('backbutton'));
  };
  window.addEventListener('popstate', onPopState, { capture: true });
}
