/*
 * Renders both filter popovers with stubbed venues, languages and categories, and drives them by
 * sending Ionic's own events to the elements. What the popovers do is read from the subjects of
 * PopoverService, which is how an opener learns of it. The tests cover the shared record, the
 * clearing of a choice and which selects appear at all.
 */
import type { DebugElement, Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { LanguageService } from '@app/core/language/language.service';
import { Language, LanguageId } from '@app/models/center/language';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import { provideCore, until } from '@app/testing/core';
import { CenterPlaces } from '../pipes/bookings/center-places.service';
import type { ActivityFilterInfo } from './activity-filter-info';
import { ActivityListFilterComponent } from './activity-list-filter.component';
import type { CourseFilterInfo } from './course-filter-info';
import { CourseListFilterComponent } from './course-list-filter.component';
import { PopoverService } from './popover.service';

const { ENGLISH, SPANISH, FRENCH } = LanguageId;
/**
 * The id 0 is deliberate: a check for truthiness somewhere on the way would lose this venue.
 */
const venues = [
  { id: 0, name: 'Norte' },
  { id: 8, name: 'Sur' },
];
/**
 * Spanish stands before English here, and the tests below rely on that order.
 */
const languages = [SPANISH, ENGLISH, FRENCH].map((id) => Language.of({ id, name: `language.${id}` }));

describe('Filters', () => {
  // Read by the stub at the time of the call, so a test can shorten the list before it renders.
  let categories: Partial<ActivityCategory>[];

  beforeEach(async () => {
    // The same on-demand import as in the component, so that the stub is registered under the
    // class the component asks for.
    const { BookingCategoriesService } = await import('@app/services/bookings/booking-categories.service');
    categories = [
      { id: 3, name: 'Agua' },
      { id: 4, name: 'Fuerza' },
    ];
    TestBed.configureTestingModule({
      providers: provideCore(
        {},
        { provide: CenterPlaces, useValue: { getVenues: () => of(venues) } },
        { provide: LanguageService, useValue: { getLanguages: () => of(languages) } },
        { provide: BookingCategoriesService, useValue: { getActivityCategories: async () => categories } },
      ),
    });
  });

  // Sets the inputs before the first change detection, which a required input needs.
  async function show<T>(component: Type<T>, inputs: Record<string, unknown>): Promise<ComponentFixture<T>> {
    const fixture = TestBed.createComponent(component);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    // The activity filter loads in several asynchronous steps, one of them an import, so one
    // whenStable may come too early. The wait goes on until a select exists.
    await until(async () => {
      await fixture.whenStable();
      expect(selects(fixture).length).toBeGreaterThan(0);
    });
    return fixture;
  }

  const selects = (fixture: ComponentFixture<unknown>): DebugElement[] => fixture.debugElement.queryAll(By.css('ion-select'));
  // Imitates Ionic by a plain CustomEvent, as the templates read nothing but its detail.
  const fire = ({ nativeElement }: DebugElement, name: string, detail = {}) =>
    nativeElement.dispatchEvent(new CustomEvent(name, { detail }));
  const choose = (select: DebugElement, value: unknown) => fire(select, 'ionChange', { value });

  it("writes each choice into the opener's own record and publishes that record", async () => {
    const info: ActivityFilterInfo = { showOnlyMyAge: false, selectedLanguages: [] };
    const published: ActivityFilterInfo[] = [];
    const states: unknown[] = [];
    TestBed.inject(PopoverService).activityInfoSubject.subscribe((record) => {
      published.push(record);
      // Takes a snapshot, because the record is changed again by the next choice and earlier
      // entries would change with it. Languages are cut down to ids, since the popover makes
      // translated copies of them.
      states.push({ ...record, selectedLanguages: record.selectedLanguages.map(({ id }) => id) });
    });
    // 99 stands for a language that occurs in the list but is not known to LanguageService; it
    // must not be offered.
    const fixture = await show(ActivityListFilterComponent, { activityFilterInfo: info, languageIds: [ENGLISH, SPANISH, 99] });
    const [venue, category, language] = selects(fixture);
    choose(venue, 0);
    choose(category, 4);
    // Chosen in the reverse of the offered order, to show that the published selection follows the
    // offer.
    choose(language, [ENGLISH, SPANISH]);
    fire(venue, 'ionCancel');
    // Cancelling the languages changes nothing: five events are fired and four states are
    // expected.
    fire(language, 'ionCancel');
    const [norte] = venues;
    const [, fuerza] = categories;
    expect(states).toEqual([
      { showOnlyMyAge: false, selectedVenue: norte, selectedLanguages: [] },
      { showOnlyMyAge: false, selectedVenue: norte, selectedCategory: fuerza, selectedLanguages: [] },
      { showOnlyMyAge: false, selectedVenue: norte, selectedCategory: fuerza, selectedLanguages: [SPANISH, ENGLISH] },
      { showOnlyMyAge: false, selectedVenue: undefined, selectedCategory: fuerza, selectedLanguages: [SPANISH, ENGLISH] },
    ]);
    // Compares by identity: what is published is the opener's object itself, not one that looks
    // like it.
    expect(published.every((record) => record === info)).toBe(true);
    await fixture.whenStable();
    // The text shown in the select follows the offered order as well.
    expect(language.nativeElement.selectedText).toBe(`language.${SPANISH}, language.${ENGLISH}`);
  });

  // The venue select is there in all three cases. A category or language select joins it when
  // there are at least two to choose from, so one category and one language leave just the venue.
  it.each([
    ['categories are not asked for', { showCategories: false }, 2, 1],
    ['there is one category and one language', { languageIds: [ENGLISH] }, 1, 1],
    ['there are several categories', {}, 2, 2],
  ])('asks only what there is to choose: %s', async (_, inputs, categoryCount, selectCount) => {
    // Cuts the array in place: 1 leaves "Agua" alone, and 2 changes nothing.
    categories.length = categoryCount;
    const activityFilterInfo = { showOnlyMyAge: false, selectedLanguages: [] };
    expect(selects(await show(ActivityListFilterComponent, { activityFilterInfo, ...inputs }))).toHaveLength(selectCount);
  });

  it('narrows courses and shows all venues again', async () => {
    const info: CourseFilterInfo = { openRegistration: false, showOnlyMyAge: false, selectedVenue: venues[1] };
    const published: CourseFilterInfo[] = [];
    // Copies each record on arrival, as both events change the same object.
    TestBed.inject(PopoverService).courseInfoSubject.subscribe((record) => published.push({ ...record }));
    const fixture = await show(CourseListFilterComponent, { courseFilterInfo: info });
    // The first toggle is the one for open registration. The second expected record still has it
    // on, so clearing the venue leaves the other choices alone.
    fire(fixture.debugElement.query(By.css('ion-toggle')), 'ionChange', { checked: true });
    fire(selects(fixture)[0], 'ionCancel');
    expect(published).toEqual([
      { openRegistration: true, showOnlyMyAge: false, selectedVenue: venues[1] },
      { openRegistration: true, showOnlyMyAge: false, selectedVenue: undefined },
    ]);
  });
});
