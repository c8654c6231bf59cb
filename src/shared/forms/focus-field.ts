/** Gives the focus to the field of a form row; the mobile kit keeps the element that takes it inside its parts. */
export function focusField(row: HTMLElement): void {
  const field = row.querySelector('ion-input, ion-textarea, ion-select, ion-button');
  (field?.shadowRoot ?? field)?.querySelector<HTMLElement>('input, textarea, button')?.focus();
}
