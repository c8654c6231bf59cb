import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { BookingType } from '@app/models/bookings/booking-type';
import type { Reply } from '@app/models/common/reply';
import { readList } from '@app/models/common/read';
import type { ActivityCategory } from '@app/models/sessions/categories/activity-category';
import { BookingCategoryBuilder } from '@app/models/sessions/categories/booking-category.builder';
import type { CourseCategory } from '@app/models/sessions/categories/course-category';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { firstValueFrom } from 'rxjs';

export interface BookingCategories {
  resources: ResourceCategory[];
  activities: ActivityCategory[];
  courses: CourseCategory[];
}

export function onlyAvailableOnline<Category extends { availableOnline: boolean }>(categories: readonly Category[]): Category[] {
  return categories.filter(({ availableOnline }) => availableOnline);
}

/**
 * The categories of everything that can be booked: one request brings them all, and the services of activities, courses
 * and resources each read their own.
 */
@Service()
export class BookingCategoriesService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bookingCategoryBuilder = inject(BookingCategoryBuilder);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);

  private running: { idApplication: number; answer: Promise<BookingCategories | null> } | null = null;

  /** As the device remembers them, else from the server. Null without an answer. */
  async getAll(): Promise<BookingCategories | null> {
    const read = (key: StorageKey) => this.localStorageService.getParsedStorageData<never>(key, true);
    const resources = this.cacheBuilder.buildResourceCategories(read(StorageKey.RESOURCE_CATEGORIES));
    const activities = this.cacheBuilder.buildActivityCategories(read(StorageKey.ACTIVITY_CATEGORIES));
    const courses = this.cacheBuilder.buildCourseCategories(read(StorageKey.COURSE_CATEGORIES));
    return resources && activities && courses ? { resources, activities, courses } : this.loadAll();
  }

  /** Null without an answer. Whoever asks for the same centre meanwhile gets the same one. */
  loadAll(): Promise<BookingCategories | null> {
    const { idApplication } = this.loggedSessionService.getMyIds();
    if (this.running?.idApplication !== idApplication) {
      const running = { idApplication, answer: this.ask(idApplication) };
      this.running = running;
      void running.answer.finally(() => {
        if (this.running === running) this.running = null;
      });
    }
    return this.running!.answer;
  }

  /** Null without an answer. */
  async getResourceCategories(): Promise<ResourceCategory[] | null> {
    return (await this.getAll())?.resources ?? null;
  }

  async getActivityCategories(): Promise<ActivityCategory[]> {
    return (await this.getAll())?.activities ?? [];
  }

  async getCourseCategories(): Promise<CourseCategory[]> {
    return (await this.getAll())?.courses ?? [];
  }

  /** Kept on the device only for a member of that centre who is signed in then. */
  private async ask(idApplication: number): Promise<BookingCategories | null> {
    const params = { id_application: idApplication };
    const reply = await firstValueFrom(this.authService.callApi(this.apiRoutes.getCategoriesUrl(), ApiMethod.POST, params));
    const list: unknown = reply?.['data']?.categories;
    if (!Array.isArray(list)) return null;
    const ofType = (type: BookingType): Reply[] => readList(list).filter((category) => category['type'] === type);
    const categories = {
      resources: ofType(BookingType.RESOURCE).map((entry) => this.bookingCategoryBuilder.buildResourceCategoryFromApi(entry)),
      activities: ofType(BookingType.ACTIVITY).map((entry) => this.bookingCategoryBuilder.buildActivityCategoryFromApi(entry)),
      courses: ofType(BookingType.COURSE).map((entry) => this.bookingCategoryBuilder.buildCourseCategoryFromApi(entry)),
    };
    if ((await this.loggedSessionService.isLoggedIn()) && this.loggedSessionService.getMyIds().idApplication === idApplication) {
      this.localStorageService.setStringifyStorageData(StorageKey.RESOURCE_CATEGORIES, categories.resources);
      this.localStorageService.setStringifyStorageData(StorageKey.ACTIVITY_CATEGORIES, categories.activities);
      this.localStorageService.setStringifyStorageData(StorageKey.COURSE_CATEGORIES, categories.courses);
    }
    return categories;
  }
}
