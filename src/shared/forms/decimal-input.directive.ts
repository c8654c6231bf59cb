import { Directive, inject, input } from '@angular/core';
import type { AbstractControl, ControlValueAccessor } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';

const DECIMAL = /^\s*[-+]?(\d+[.,]?\d*|[.,]\d+)\s*$/;
/** "2.000" is two for some and two thousand for others. */
const UNCLEAR = /^\s*[-+]?[1-9]\d*[.,]\d{3}\s*$/;

/** Null for an empty text, and NaN for what is no clear number. Both decimal signs count, whichever language the device speaks. */
export function readDecimal(text: string): number | null {
  if (text.trim() === '') return null;
  return DECIMAL.test(text) && !UNCLEAR.test(text) ? Number(text.replace(',', '.')) : Number.NaN;
}

export function isNumber({ value }: AbstractControl): { notANumber: true } | null {
  return Number.isNaN(value) ? { notANumber: true } : null;
}

/** Gives the control of a text field a number. A browser's own number field drops the decimal sign of another language. */
@Directive({ selector: 'ion-input[readsDecimal]' })
export class DecimalInputDirective {
  readonly readsDecimal = input.required<boolean>();

  constructor() {
    const accessor = inject(IonInput) as unknown as ControlValueAccessor;
    const register = accessor.registerOnChange.bind(accessor);
    accessor.registerOnChange = (onChange: (value: unknown) => void) =>
      register((value: unknown) => onChange(this.readsDecimal() ? readDecimal(String(value ?? '')) : value));
  }
}
