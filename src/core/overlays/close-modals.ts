/** Dismisses the topmost open modal, then the next, until none is open or one refuses. */
export async function closeModals(): Promise<void> {
  const top = () => [...document.querySelectorAll<HTMLIonModalElement>('ion-modal:not(.overlay-hidden)')].at(-1);
  for (let modal = top(); modal; modal = top()) {
    if (!(await modal.dismiss())) return;
  }
}
