import { Directive, inject, input } from '@angular/core';
import type { AbstractControl, ControlValueAccessor } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';

const DECIMAL = /^\s*[-+]?(\d+[.,]?\d*|[.,]\d+)\s*$/;
const MAYBE_THOUSANDS = /^\s*[-+]?[1-9]\d*[.,]\d{3}\s*$/;

/** "2.000" is two for some and two thousand for others. With the language's own decimal sign, as in "42,195", it is clear. */
function isUnclear(text: string): boolean {
  const decimalSign = (1.5).toLocaleString(document.documentElement.lang || undefined)[1]!;
  return MAYBE_THOUSANDS.test(text) && !text.includes(decimalSign);
}

/** Null for an empty text, and NaN for what is no clear number. Both decimal signs count, whichever language the device speaks. */
export function readDecimal(text: string): number | null {
  if (text.trim() === '') return null;
  return DECIMAL.test(text) && !isUnclear(text) ? Number(text.replace(',', '.')) : Number.NaN;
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
