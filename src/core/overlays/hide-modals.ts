/** Leaves the page alone in sight, as Ionic does without modals, until the returned function is called. Nothing in them is lost. */
export function hideModals(): () => void {
  const modals = [...document.querySelectorAll('ion-modal:not(.overlay-hidden)')];
  // Money may be on its way.
  if (!modals.length || modals.some((modal) => modal.querySelector('basic-web-view-modal'))) return () => undefined;
  const hide = (isHidden: boolean) => {
    for (const modal of modals) modal.classList.toggle('overlay-hidden', isHidden);
    // Some may have closed meanwhile.
    const isCovered = !isHidden && modals.some(({ isConnected }) => isConnected);
    document.querySelector('ion-router-outlet')?.setAttribute('aria-hidden', String(isCovered));
  };
  hide(true);
  return () => hide(false);
}
