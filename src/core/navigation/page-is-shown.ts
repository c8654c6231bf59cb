import { DestroyRef, ElementRef, inject } from '@angular/core';

/** Ionic dispatches them on the element of a page; the last one on the outlet around it, when its pages stand still again. */
const EVENTS = ['ionViewWillEnter', 'ionViewWillLeave', 'ionViewDidEnter', 'ionViewDidLeave', 'ionNavDidChange'];

/**
 * Whether the page of this component is the one on the screen: another one may have opened above it meanwhile. `onLeave` runs
 * when the page is left, `onReturn` when it is entered again. The effects of a page stand still while another one covers it: what
 * must go on or stop then needs the `EnvironmentInjector`.
 */
export function pageIsShown({ onLeave, onReturn }: { onLeave?: () => void; onReturn?: () => void } = {}): () => boolean {
  const element = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  if (!element) return () => true;
  let isShown = true;
  /** Before the pages began to move: it holds again when the member gives up a swipe back halfway. */
  let wasShown = true;
  const listener = ({ target, type }: Event) => {
    if (!(target as Node).contains(element)) return;
    const isReturn = !isShown && type === 'ionViewWillEnter';
    isShown = type === 'ionNavDidChange' ? wasShown : type.endsWith('Enter');
    if (type.startsWith('ionViewDid')) wasShown = isShown;
    if (isReturn) onReturn?.();
    if (type === 'ionViewWillLeave') onLeave?.();
  };
  for (const type of EVENTS) {
    // They don't bubble: the parts of a page hear them only in the capture phase.
    document.addEventListener(type, listener, true);
    inject(DestroyRef).onDestroy(() => document.removeEventListener(type, listener, true));
  }
  return () => isShown;
}

/** Runs what begins anew when the page is entered again, and tells whether it is the one on the screen. */
export function onPageReturn(onReturn: () => void): () => boolean {
  return pageIsShown({ onReturn });
}
