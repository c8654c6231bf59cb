import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData, AppModule } from '@app/models/center/app-data';
import type { BenchmarkCategory, RecordBenchmark } from '@app/models/records/record-benchmark';
import { RecordsService } from '@app/services/records/records.service';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { BenchmarkCategoriesPage } from './benchmark-categories.page';
import { BenchmarksPage } from './benchmarks.page';
import { ExercisesPage } from './exercises.page';

/**
 * Benchmarks get their position as id, so the first is 0.
 */
const category = (id: number, name: string, ...benchmarks: string[]) =>
  ({ id, name, benchmarks: benchmarks.map((one, index) => ({ id: index, name: one })) }) as BenchmarkCategory;

/**
 * Chosen for their edges: an accent in the name, a category id in mixed case, and 100 results,
 * which the badge shows as "+99".
 */
const exercises = [
  { id: 1, name: 'Sentadilla búlgara', idCategory: 'Legs', resultCount: 100 },
  { id: 2, name: 'Press', idCategory: 'push', resultCount: 0 },
];

let categories: BenchmarkCategory[] | null;
let modules: { id: number; name: string }[];
let fixture: ComponentFixture<unknown>;
const element = () => fixture.nativeElement as HTMLElement;
/**
 * Title and subtitle are joined by a colon, and a card without a subtitle gives its title alone.
 */
const cards = () =>
  [...element().querySelectorAll('arrow-card .texts')].map(({ children }) =>
    [...children].map(({ textContent }) => textContent).join(': '),
  );

/**
 * Change detection belongs inside the retried part, or the page would never show what has come in
 * meanwhile.
 */
function expectCards(...texts: string[]): Promise<void> {
  return until(() => {
    fixture.detectChanges();
    expect(cards()).toEqual(texts);
  });
}

/**
 * Imitates the event of an Ionic input, which carries its text in `detail.value`.
 */
function search(text: string): void {
  element()
    .querySelector('search-row ion-input')!
    .dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
}

beforeEach(() => {
  // The functions read the variables when they are called, so a test can still change them after
  // this setup.
  const records = {
    getBenchmarkCategories: () => of(categories),
    getExercises: () => of(exercises),
    getExerciseCategories: () => of([{ id: 'LEGS', category: 'Piernas' }]),
  };
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: ApplicationService, useValue: { getApplicationData: () => of(AppData.of({ name: 'Talvo', modules })) } },
      { provide: RecordsService, useValue: records },
    ),
  });
  signIn();
  modules = [{ id: AppModule.WODS, name: '' }];
});

it('finds exercises by name and category, and begins anew on each visit', async () => {
  fixture = TestBed.createComponent(ExercisesPage);
  await expectCards('Sentadilla búlgara', 'Press');
  expect(element().querySelector('.badge')!.textContent).toBe('+99');
  // Neither capitals nor accents matter: "BULGARA" finds "búlgara".
  search('BULGARA');
  await expectCards('Sentadilla búlgara');
  search('');
  // The ticked id, the exercise's "Legs" and the category's "LEGS" differ in case on purpose.
  TestBed.inject(PopoverService).checkedItemStringIdsSubject.next(['legs']);
  await expectCards('Sentadilla búlgara');
  search('press');
  // "Press" matches the text but not the category, and both have to fit.
  await expectCards();
  expect(element().querySelector('empty-view')).not.toBeNull();
  // Leaving and entering again, in this order, makes a return to the page. Both the text and the
  // ticked category must be gone after it.
  for (const event of ['ionViewWillLeave', 'ionViewWillEnter']) element().parentElement!.dispatchEvent(new Event(event));
  await expectCards('Sentadilla búlgara', 'Press');
});

it("shows the centre's own benchmarks first, and takes no answer for no categories", async () => {
  // The first has the favourites id, so it is missing from the cards, and its benchmarks go along
  // with the centre's row.
  categories = [category(9, 'Favourites', 'Total'), category(2, 'Heroes', 'Murph', 'DT')];
  fixture = TestBed.createComponent(BenchmarkCategoriesPage);
  await expectCards('centerWods: wodsAndBenchmarks', 'Heroes: Murph, DT');
  const goToCustomBenchmarks = vi.spyOn(TestBed.inject(RoutingService), 'goToCustomBenchmarks').mockReturnValue();
  element().querySelector<HTMLElement>('arrow-card button')!.click();
  expect(goToCustomBenchmarks).toHaveBeenCalledExactlyOnceWith(categories[0]!.benchmarks);

  // Null stands for no answer, which has to show as a failure and not as an empty list.
  categories = null;
  modules = [];
  fixture = TestBed.createComponent(BenchmarkCategoriesPage);
  await until(() => {
    fixture.detectChanges();
    expect(element().querySelector('[role=alert]')).not.toBeNull();
  });
  expect(element().querySelector('empty-view')).toBeNull();
});

it('shows the category that came along at once, and then how it stands', async () => {
  const given = category(2, 'Heroes', 'Murph');
  // Must be in place before the page is created, as its constructor reads the state.
  vi.spyOn(TestBed.inject(Router), 'currentNavigation').mockReturnValue({ extras: { state: { category: given } } } as never);
  categories = [{ ...given, benchmarks: [{ ...given.benchmarks[0], resultCount: 3 } as RecordBenchmark] }];
  fixture = TestBed.createComponent(BenchmarksPage);
  fixture.detectChanges();
  // Still the category that was handed over; the result count of 3 comes only with the answer.
  expect(cards()).toEqual(['Murph']);
  await until(() => {
    fixture.detectChanges();
    expect(element().querySelector('.badge')?.textContent).toBe('3');
  });
});
