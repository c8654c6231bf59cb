import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { DatesService } from '@app/core/time/dates.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { AppModule } from '@app/models/center/app-data';
import { BookingCategoryBuilder } from '@app/models/sessions/categories/booking-category.builder';
import { ActivitiesService } from '@app/services/activities/activities.service';
import { type BookingCategories, BookingCategoriesService } from '@app/services/bookings/booking-categories.service';
import { type PackCategory, PacksService } from '@app/services/packs/packs.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { subDays, startOfDay } from 'date-fns';
import { NEVER, of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { SelectActivityPackOrResourceCategoryPage } from './select-activity-pack-or-resource-category.page';

const builder = new BookingCategoryBuilder();
const activities = (...names: string[]) =>
  names.map((name, index) => builder.buildActivityCategoryFromApi({ id: index + 1, name, show_online: 1 }));
const courses = [
  { id: 1, name: 'Water' },
  { id: 2, name: 'Children', parent_id: 1 },
].map((course) => builder.buildCourseCategoryFromApi({ ...course, online: 1 }));

describe('the entry of a new booking', () => {
  let fixture: ComponentFixture<SelectActivityPackOrResourceCategoryPage>;
  const goToDashboard = vi.fn();
  const element = () => fixture.nativeElement as HTMLElement;
  const title = () => element().querySelector('h1')?.textContent;
  const cards = () => [...element().querySelectorAll<HTMLElement>('icon-card')].map((card) => card.textContent?.trim());
  /** The views ask for what they show, and nobody answers: there is nothing to wait for but the page itself. */
  const tap = (selector: string, text = '') =>
    until(() =>
      [...element().querySelectorAll<HTMLElement>(selector)].find(({ textContent }) => textContent?.includes(text))!.click(),
    );
  const goBack = () => tap('ion-back-button');

  function open(categories: Partial<BookingCategories>, centerTime?: string, packs: PackCategory[] | null = []): void {
    const time = { current_timeStamp: centerTime };
    const data = new AppDataBuilder().buildFromApi({ modules: [{ id_module: AppModule.COURSES }], time });
    ApplicationService.setAppData(data);
    vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(data));
    const all = { activities: [], resources: [], courses: [], ...categories };
    vi.spyOn(TestBed.inject(BookingCategoriesService), 'getAll').mockResolvedValue(all);
    vi.spyOn(TestBed.inject(PacksService), 'getPackCategories').mockReturnValue(of(packs));
    vi.spyOn(TestBed.inject(RoutingService), 'goToDashboard').mockImplementation(goToDashboard.mockReset());
    fixture = TestBed.createComponent(SelectActivityPackOrResourceCategoryPage);
    fixture.detectChanges();
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: IonRouterOutlet, useValue: {} }) });
    signIn();
  });

  it('opens a category in its place, and goes back to the list first', async () => {
    open({ activities: activities('Room 10', 'Room 2') });
    await until(() => expect(cards()).toEqual(['Room 2', 'Room 10']));
    await tap('icon-card', 'Room 10');
    await until(() => expect(title()).toBe('Room 10'));
    expect(element().querySelector('activity-daily-sessions')).not.toBeNull();
    await goBack();
    await until(() => expect([title(), cards().length]).toEqual(['booking', 2]));
    await goBack();
    expect(goToDashboard).toHaveBeenCalledOnce();
  });

  it('has no list for a single category', async () => {
    open({ activities: activities('Classes') });
    await until(() => expect(title()).toBe('Classes'));
    await goBack();
    expect(goToDashboard).toHaveBeenCalledOnce();
  });

  it('offers what there is when the packs did not come', async () => {
    open({ activities: activities('Classes') }, undefined, null);
    await until(() => expect(cards()).toEqual(['Classes']));
    expect(element().querySelector('[role=alert]')?.textContent).toContain('load_failed.categories');
  });

  it('begins with the day at the centre, which may be another one than here', async () => {
    const getActivitySessions = vi.spyOn(TestBed.inject(ActivitiesService), 'getActivitySessions').mockReturnValue(NEVER);
    const yesterday = subDays(new Date(), 1);
    open({ activities: activities('Classes') }, TestBed.inject(DatesService).getYearMonthDateTimestamp(yesterday));
    await until(() => expect(getActivitySessions.mock.calls[0]?.[0]).toEqual(startOfDay(yesterday)));
  });

  it('opens the courses where there is nothing else, and climbs back through them', async () => {
    open({ courses });
    await until(() => expect([title(), cards()]).toEqual(['courses', ['Water']]));
    await tap('icon-card', 'Water');
    await tap('icon-card', 'Children');
    for (const name of ['Children', 'Water', 'courses']) {
      await until(() => expect(title()).toBe(name));
      await goBack();
    }
    expect(goToDashboard).toHaveBeenCalledOnce();
  });
});
