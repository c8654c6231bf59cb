/** Focuses the native field inside the Ionic field of a form row. */
export function focusField(row: HTMLElement): void {
  const field = row.querySelector('ion-input, ion-textarea, ion-select, ion-button');
  (field?.shadowRoot ?? field)?.querySelector<HTMLElement>('input, textarea, button')?.focus();
}
