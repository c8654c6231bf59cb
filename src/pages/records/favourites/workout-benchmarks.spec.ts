/*
 * Renders the month list with a hand-made load and follows it through grouping, unfolding a month
 * and choosing one. It counts the cards in each section, so one array tells both which sections
 * there are and how long they are.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { CustomBenchmark } from '@app/models/records/record-benchmark';
import { MonthYearSelectorComponent } from '@app/shared/components/web/month-year-selector.component';
import { provideCore } from '@app/testing/core';
import { By } from '@angular/platform-browser';
import { expect, it } from 'vitest';
import { WorkoutBenchmarksComponent } from './workout-benchmarks.component';

/**
 * The date doubles as the workout's name; the cast stands in for the fields left out.
 */
const on = (date: string) => ({ id: 1, name: 'Fran', wodName: date, date }) as CustomBenchmark;

it('groups by month, three each until all are wanted, and shows one month alone', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const fixture = TestBed.createComponent(WorkoutBenchmarksComponent);
  const element = fixture.nativeElement as HTMLElement;
  // Change detection runs first, so every call reads the current state.
  const months = () => {
    fixture.detectChanges();
    return [...element.querySelectorAll('section')].map((section) => section.querySelectorAll('.card').length);
  };
  // Newest first, as the grouping needs: four in March 2020, one in January 2020 and one in March
  // 2019.
  const dates = ['2020-03-31 10:00:00', '2020-03-20', '2020-03-02', '2020-03-01', '2020-01-05', '2019-03-05'];
  fixture.componentRef.setInput('of', { value: signal(dates.map(on)), hasFailed: signal(false) });
  expect(months()).toEqual([3, 1, 1]);
  expect([...element.querySelectorAll('h2')].map(({ textContent }) => textContent)).toEqual(["mar '20", "jan '20", "mar '19"]);
  element.querySelector<HTMLElement>('filter-text-row button')!.click();
  expect(months()).toEqual([4, 1, 1]);

  const selector = fixture.debugElement.query(By.directive(MonthYearSelectorComponent))
    .componentInstance as MonthYearSelectorComponent;
  // Months count from zero in `Date`, so this is January, and the next one is February, which has
  // no benchmarks.
  selector.dateChanged.emit(new Date(2020, 0, 1));
  expect(months()).toEqual([1]);
  selector.dateChanged.emit(new Date(2020, 1, 1));
  expect(months()).toEqual([]);
  expect(element.querySelector('empty-view')).not.toBeNull();
  selector.dateChanged.emit(null);
  // March 2020 still shows four, so its filter survived the choice of other months.
  expect(months()).toEqual([4, 1, 1]);
});
