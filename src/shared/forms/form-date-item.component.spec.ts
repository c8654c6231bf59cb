import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { provideCore, until } from '@app/testing/core';
import { expect, it } from 'vitest';
import { FormDateItemComponent } from './form-date-item.component';

async function open(value: Date | string | null) {
  TestBed.configureTestingModule({ providers: provideCore() });
  const control = new FormControl(value, Validators.required);
  const fixture = TestBed.createComponent(FormDateItemComponent);
  const inputs = {
    id: 'day',
    label: 'Day',
    form: new FormGroup({ day: control }),
    minDate: new Date(2024, 4, 10, 15),
    maxDate: new Date(2024, 4, 20, 9),
  };
  for (const [name, input] of Object.entries(inputs)) fixture.componentRef.setInput(name, input);
  await fixture.whenStable();
  return { control, fixture, field: (fixture.nativeElement as HTMLElement).querySelector('ion-input')! };
}

it.each([
  [null, false],
  ['', false],
  ['2024-05-09', false],
  ['2024-05-10', true],
  [new Date(2024, 4, 20, 18), true],
  [new Date(2024, 4, 21), false],
  ['0000-00-00', false],
])('judges %s before the calendar is loaded: %s', async (value, isValid) => {
  const { control } = await open(value);
  expect(control.valid).toBe(isValid);
});

it('loads the calendar with the first tap, which opens it at the chosen day', async () => {
  const { control, field, fixture } = await open('2024-05-12');
  expect(field.value).toBe('12-05-2024');
  field.click();
  const cells = () => [...document.querySelectorAll<HTMLElement>('.mat-calendar-body-cell')];
  await until(() => expect(cells()).toHaveLength(31));
  expect(cells().filter((cell) => cell.getAttribute('aria-disabled') !== 'true')).toHaveLength(11);
  cells()[14]!.click();
  await fixture.whenStable();
  expect([control.value, control.dirty, field.value]).toEqual([new Date(2024, 4, 15), true, '15-05-2024']);
});
