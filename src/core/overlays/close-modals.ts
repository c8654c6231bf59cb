/** Dismisses the topmost open modal or popover, then the next, until none is open or one refuses. */
export async function closeModals(): Promise<void> {
  const open = ':is(ion-modal, ion-popover):not(.overlay-hidden)';
  const top = () => [...document.querySelectorAll<HTMLIonModalElement | HTMLIonPopoverElement>(open)].at(-1);
  for (let overlay = top(); overlay; overlay = top()) {
    if (!(await overlay.dismiss())) return;
  }
}
