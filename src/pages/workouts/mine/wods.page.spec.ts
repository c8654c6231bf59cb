import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { Wod } from '@app/models/wod/wod';
import { WodsService } from '@app/services/wods/wods.service';
import { MonthYearSelectorComponent } from '@app/shared/components/web/month-year-selector.component';
import { provideCore, signIn } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { WodsPage } from './wods.page';

afterEach(() => void vi.useRealTimers());

async function show(wods: Wod[] | null) {
  vi.useFakeTimers({ now: new Date(2027, 2, 10), toFake: ['Date'] });
  const getMyWods = () => of(wods);
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: WodsService, useValue: { getMyWods } }) });
  TestBed.inject(TranslateService).use('en');
  signIn();
  const fixture = TestBed.createComponent(WodsPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  return {
    page,
    months: () =>
      [...page.querySelectorAll('section')].map((section) => [
        section.querySelector('h2')!.textContent,
        section.querySelectorAll('li').length,
      ]),
    async choose(month: Date | null): Promise<void> {
      fixture.debugElement.query(By.directive(MonthYearSelectorComponent)).componentInstance.dateChanged.emit(month);
      await fixture.whenStable();
    },
    async showAll(): Promise<void> {
      page.querySelector<HTMLElement>('filter-text-row button')!.click();
      await fixture.whenStable();
    },
  };
}

it('shows three workouts of each month, all on a tap, and one month when it is chosen', async () => {
  const dates = ['2027-03-09 18:00:00', '2027-03-05', '2027-03-04', '2027-03-01', '2027-03-01', '2027-02-20', '2026-03-09'];
  const { choose, months, page, showAll } = await show(dates.map((date, id) => Wod.of({ id, name: 'Fran', date })));
  expect(months()).toEqual([
    ['mar', 3],
    ['feb', 1],
    ["mar '26", 1],
  ]);
  await showAll();
  expect(months()[0]).toEqual(['mar', 5]);
  await choose(new Date(2026, 2, 1));
  expect(months()).toEqual([["mar '26", 1]]);
  await choose(new Date(2026, 5, 1));
  expect(months()).toEqual([]);
  expect(page.querySelector('empty-view')).not.toBeNull();
  expect(page.querySelector('month-year-selector')).not.toBeNull();
  await choose(null);
  expect(months()).toHaveLength(3);
});

it.each([
  ['nothing', [], 'empty-view'],
  ['no answer', null, '[role=alert]'],
])('%s is shown as that', async (_, wods, shown) => {
  const { page } = await show(wods);
  expect([...page.querySelectorAll('empty-view, [role=alert], month-year-selector')].map((part) => part.matches(shown))).toEqual([
    true,
  ]);
});
