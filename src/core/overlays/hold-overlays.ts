/** Ionic's overlays handle the hardware back button at this priority. */
export const OVERLAY_BACK_BUTTON_PRIORITY = 100;

/**
 * Ionic traps the focus in its top overlay and closes it on Escape. It must do neither while an overlay of Angular
 * Material is open above. Returns a function that restores both.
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
