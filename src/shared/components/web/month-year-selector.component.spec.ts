import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { provideCore, until } from '@app/testing/core';
import { provideCalendarDates } from '../../dates/custom-date-adapter';
import { MonthYearSelectorComponent } from './month-year-selector.component';

it('chooses a month up to this one, and clears it', async () => {
  TestBed.configureTestingModule({ providers: provideCore({}, provideCalendarDates()) });
  const fixture = TestBed.createComponent(MonthYearSelectorComponent);
  const months: (Date | null)[] = [];
  fixture.componentInstance.dateChanged.subscribe((month) => months.push(month));
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const cells = () => [...document.querySelectorAll<HTMLElement>('.month-year__picker .mat-calendar-body-cell')];
  const isFree = (cell: HTMLElement) => cell.getAttribute('aria-disabled') !== 'true';
  const today = new Date();

  page.querySelector('ion-input')!.click();
  await until(() => expect(cells()).not.toHaveLength(0));
  expect(cells().filter(isFree).at(-1)!.textContent).toContain(String(today.getFullYear()));
  cells().filter(isFree).at(-1)!.click();
  await fixture.whenStable();
  expect(cells().filter(isFree)).toHaveLength(today.getMonth() + 1);
  cells().filter(isFree).at(-1)!.click();
  await fixture.whenStable();
  expect(page.querySelector('ion-input')!.value).toContain(String(today.getFullYear()));

  page.querySelector('button')!.click();
  await fixture.whenStable();
  expect(page.querySelector('ion-input')!.value).toBe('');
  expect(months).toEqual([new Date(today.getFullYear(), today.getMonth(), 1), null]);
});
