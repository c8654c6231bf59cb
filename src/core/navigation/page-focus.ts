import { isOverlayOpen } from '../overlays/is-overlay-open';

/** What had the focus when its page was left. */
const lastFocused = new WeakMap<Element, HTMLElement>();
let hasLeftPage = false;

/**
 * The focus goes along with the pages: to the title of a new one, and back to what was tapped. Nothing scrolls by it. Ionic's own
 * focus manager scrolls to the title, and takes what was tapped out of the order of the Tab key.
 */
export function moveFocusWithPages(document: Document): void {
  const onPage = (name: string, act: (page: HTMLElement) => void) =>
    document.addEventListener(
      name,
      ({ target }) => {
        if ((target as Element).parentElement?.localName === 'ion-router-outlet') act(target as HTMLElement);
      },
      true,
    );
  onPage('ionViewWillLeave', (page) => {
    hasLeftPage = true;
    const focused = findFocused(document);
    // A field would open the keyboard again.
    if (focused && page.contains(document.activeElement) && !focused.matches('input, textarea')) lastFocused.set(page, focused);
    else lastFocused.delete(page);
  });
  onPage('ionViewDidEnter', (page) => {
    const isBusyElsewhere = document.activeElement?.closest(
      'ion-modal, ion-alert, ion-popover, ion-loading, .cdk-overlay-container',
    );
    if (!hasLeftPage || isBusyElsewhere || page.contains(document.activeElement)) return;
    const last = lastFocused.get(page);
    if (last?.offsetParent) last.focus({ preventScroll: true });
    else focusTitle(page);
  });
  for (const overlay of ['Alert', 'Modal', 'Popover']) {
    // While it closes, Ionic would still pull the focus back into it, and what is typed next would land there.
    document.addEventListener(`ion${overlay}WillDismiss`, ({ target }) =>
      (target as Element).classList.add('ion-disable-focus-trap'),
    );
    document.addEventListener(`ion${overlay}DidDismiss`, () => setTimeout(() => focusTitleIfLost(document)));
  }
}

/** What had opened an overlay may be gone when that closes. */
function focusTitleIfLost(document: Document): void {
  const page = [...document.querySelectorAll<HTMLElement>('ion-router-outlet > :not(.ion-page-hidden)')].at(-1);
  if (page && document.activeElement === document.body && !isOverlayOpen()) focusTitle(page);
}

/** Where what is below the title was replaced, too. A title that is still on its way gets the focus when it comes. */
export function focusTitle(page: HTMLElement): void {
  if (focusFirstTitle(page)) return;
  focusQuietly(page);
  const observer = new MutationObserver(() => {
    const hasFocus = page.ownerDocument.activeElement === page;
    // A loading overlay takes it for a while, and gives it back to the page.
    if (!hasFocus) page.addEventListener('focus', () => focusTitle(page), { once: true });
    if (!hasFocus || focusFirstTitle(page)) observer.disconnect();
  });
  observer.observe(page, { childList: true, subtree: true });
}

function focusFirstTitle(page: HTMLElement): boolean {
  const title = [...page.querySelectorAll<HTMLElement>('h1, [aria-level="1"]')].find(({ offsetParent }) => offsetParent !== null);
  if (title) focusQuietly(title);
  return title !== undefined;
}

function focusQuietly(element: HTMLElement): void {
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

function findFocused(document: Document): HTMLElement | null {
  let focused = document.activeElement;
  while (focused?.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
  return focused as HTMLElement | null;
}
