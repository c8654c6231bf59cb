import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { CourseInscriptionStatus } from '@app/models/courses/course-inscription-status';
import { CourseListItem } from '@app/models/courses/course-list-item';
import { BookingCategoryType } from '@app/models/sessions/categories/booking-category-type';
import type { CourseCategory } from '@app/models/sessions/categories/course-category';
import { CoursesService } from '@app/services/courses/courses.service';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { PopoverService } from '@app/shared/popovers/popover.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { CourseCategoryListComponent } from './course-category-list.component';
import { CourseListComponent } from './course-list.component';

const category = (id: number, name: string, parentCategoryId: number | null = null): CourseCategory => ({
  id,
  name,
  parentCategoryId,
  type: BookingCategoryType.COURSE,
  image: '',
  availableOnline: true,
});
const SWIMMING = category(1, 'Swimming');
const LEVELS = [category(2, 'Level 10', 1), category(3, 'Level 2', 1)];

let answers: Map<number, Subject<CourseListItem[] | null>>;

beforeEach(() => {
  answers = new Map();
  const getCoursesAvailable = (id: number) => {
    answers.set(id, new Subject());
    return answers.get(id)!;
  };
  TestBed.configureTestingModule({
    providers: provideCore(
      {},
      { provide: CoursesService, useValue: { getCoursesAvailable } },
      { provide: CenterPlaces, useValue: { getVenues: () => of([]) } },
    ),
  });
  signIn({ age: 17 });
});

const texts = (fixture: ComponentFixture<unknown>, selector: string) =>
  [...(fixture.nativeElement as HTMLElement).querySelectorAll(selector)].map(({ textContent }) => textContent?.trim());

/** Until then the component is not stable. */
async function reply(fixture: ComponentFixture<unknown>, id: number, ...courses: Partial<CourseListItem>[]): Promise<void> {
  await until(() => {
    TestBed.tick();
    expect(answers.has(id)).toBe(true);
  });
  answers.get(id)!.next(courses.map((course) => CourseListItem.of(course)));
  answers.get(id)!.complete();
  await fixture.whenStable();
}

it('walks down the categories to their courses, and shows a level that has both', async () => {
  const fixture = TestBed.createComponent(CourseCategoryListComponent);
  fixture.componentRef.setInput('categories', [SWIMMING, ...LEVELS]);
  await fixture.whenStable();
  expect(texts(fixture, 'icon-card')).toEqual(['Swimming']);

  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('icon-card')!.click();
  fixture.detectChanges();
  await reply(fixture, 1, { id: 9, name: 'Crawl' });
  expect(texts(fixture, 'icon-card')).toEqual(['Level 2', 'Level 10']);
  expect(texts(fixture, 'course-row strong')).toEqual(['Crawl']);

  fixture.componentInstance.selectedParentCategory.set(LEVELS[0]!);
  fixture.detectChanges();
  await reply(fixture, 2);
  expect(texts(fixture, 'empty-view .text')).toEqual(['noAvailableCourses']);

  fixture.componentInstance.selectedParentCategory.set(SWIMMING);
  fixture.detectChanges();
  await reply(fixture, 1, { id: 9, name: 'Crawl' });
  expect(texts(fixture, 'course-row strong')).toEqual(['Crawl']);
});

it('drops a late answer for the category before', async () => {
  const fixture = TestBed.createComponent(CourseListComponent);
  fixture.componentRef.setInput('idCategory', 1);
  fixture.detectChanges();
  TestBed.tick();
  expect([...answers.keys()]).toEqual([1]);
  fixture.componentRef.setInput('idCategory', 2);
  fixture.detectChanges();
  await reply(fixture, 2, { id: 5, name: 'Tennis' });
  await reply(fixture, 1, { id: 9, name: 'Crawl' });
  expect(texts(fixture, 'course-row strong')).toEqual(['Tennis']);
});

it('filters by age, open registration and venue, and only its own filter', async () => {
  const fixture = TestBed.createComponent(CourseListComponent);
  fixture.componentRef.setInput('idCategory', 1);
  const popoverService = TestBed.inject(PopoverService);
  let own = { openRegistration: false, showOnlyMyAge: false };
  popoverService.openCourseFilterDialog = async (_, info) => void (own = info);
  fixture.detectChanges();
  const north = { id: 4, name: 'North' };
  await reply(
    fixture,
    1,
    { id: 1, name: 'Adults', minAge: 18, maxAge: 99 },
    { id: 2, name: 'Teens', minAge: 12, maxAge: 17, registrationOpen: true },
    {
      id: 3,
      name: 'All',
      minAge: 18,
      registrationOpen: true,
      venues: [north],
      inscriptionStatus: CourseInscriptionStatus.INSCRIBED,
    },
  );
  const shown = async (changes: object) => {
    popoverService.courseInfoSubject.next(Object.assign(own, changes));
    await fixture.whenStable();
    return texts(fixture, 'course-row strong');
  };
  expect(await shown({ showOnlyMyAge: true })).toEqual(['Adults', 'Teens', 'All']);
  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.filter button')!.click();
  expect(await shown({ showOnlyMyAge: true })).toEqual(['Teens', 'All']);
  expect(await shown({ showOnlyMyAge: false, selectedVenue: north })).toEqual(['All']);
  expect(await shown({ openRegistration: true, selectedVenue: undefined })).toEqual(['Teens', 'All']);

  fixture.componentRef.setInput('showInscribedOnly', true);
  await fixture.whenStable();
  expect(texts(fixture, 'course-row strong')).toEqual(['All']);
});
