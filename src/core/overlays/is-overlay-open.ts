/** Whether a modal, popover, alert, dialog or sheet is open above the page. One that is closing doesn't count. */
export function isOverlayOpen(): boolean {
  const overlays = document.querySelectorAll<HTMLElement & { presented: boolean }>('ion-alert, ion-modal, ion-popover');
  return [...overlays].some(({ presented }) => presented) || document.querySelector('.cdk-overlay-backdrop-showing') !== null;
}
