/** Focuses the native field inside the Ionic field of a form row. */
export function focusField(row: HTMLElement): void {
  const field = row.querySelector('ion-input, ion-textarea, ion-select, ion-button');
  (field?.shadowRoot ?? field)?.querySelector<HTMLElement>('input, textarea, button')?.focus();
}

/** Angular marks the fields whose control is not valid. */
const WRONG_FIELD = ['ion-input', 'ion-select', 'ion-textarea', 'input', '.document__div']
  .map((field) => `${field}.ng-invalid`)
  .join();

/** In the order of the screen, whichever parts the form is made of. */
export function focusFirstWrongField(form: HTMLElement): void {
  const field = form.querySelector<HTMLElement>(WRONG_FIELD);
  const row = field?.closest<HTMLElement>('.form__row');
  if (row) focusField(row);
  else field?.focus();
}
