/** The mobile kit's own overlays answer the hardware back button at this priority. */
export const OVERLAY_BACK_BUTTON_PRIORITY = 100;

/**
 * The mobile kit keeps the focus inside its top overlay and closes it on Escape. While something of the other kit lies
 * above, it must do neither. Gives the way back.
 */
export function holdOverlays(): () => void {
  const overlays = [...document.querySelectorAll<HTMLIonModalElement | HTMLIonPopoverElement>('ion-modal, ion-popover')].map(
    (overlay) => ({ overlay, backdropDismiss: overlay.backdropDismiss }),
  );
  for (const { overlay } of overlays) {
    overlay.backdropDismiss = false;
    overlay.classList.add('ion-disable-focus-trap');
  }
  return () => {
    for (const { overlay, backdropDismiss } of overlays) {
      overlay.backdropDismiss = backdropDismiss;
      overlay.classList.remove('ion-disable-focus-trap');
    }
  };
}
