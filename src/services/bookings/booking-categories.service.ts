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

  /** Null without a reply. Kept on the device only for a signed-in member. */
  async loadAll(): Promise<BookingCategories | null> {
    const params = { id_application: this.loggedSessionService.getMyIds().idApplication };
    const reply = await firstValueFrom(this.authService.callApi(this.apiRoutes.getCategoriesUrl(), ApiMethod.POST, params));
    const list: unknown = reply?.['data']?.categories;
    if (!Array.isArray(list)) return null;
    const ofType = (type: BookingType): Reply[] => readList(list).filter((category) => category['type'] === type);
    const categories = {
      resources: ofType(BookingType.RESOURCE).map((entry) => this.bookingCategoryBuilder.buildResourceCategoryFromApi(entry)),
      activities: ofType(BookingType.ACTIVITY).map((entry) => this.bookingCategoryBuilder.buildActivityCategoryFromApi(entry)),
      courses: ofType(BookingType.COURSE).map((entry) => this.bookingCategoryBuilder.buildCourseCategoryFromApi(entry)),
    };
    if (await this.loggedSessionService.isLoggedIn()) {
      this.localStorageService.setStringifyStorageData(StorageKey.RESOURCE_CATEGORIES, categories.resources);
      this.localStorageService.setStringifyStorageData(StorageKey.ACTIVITY_CATEGORIES, categories.activities);
      this.localStorageService.setStringifyStorageData(StorageKey.COURSE_CATEGORIES, categories.courses);
    }
    return categories;
  }

  async getResourceCategories(): Promise<ResourceCategory[]> {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.RESOURCE_CATEGORIES, true);
    return this.cacheBuilder.buildResourceCategories(stored) ?? (await this.loadAll())?.resources ?? [];
  }

  async getActivityCategories(): Promise<ActivityCategory[]> {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.ACTIVITY_CATEGORIES, true);
    return this.cacheBuilder.buildActivityCategories(stored) ?? (await this.loadAll())?.activities ?? [];
  }

  async getCourseCategories(): Promise<CourseCategory[]> {
    const stored = this.localStorageService.getParsedStorageData(StorageKey.COURSE_CATEGORIES, true);
    return this.cacheBuilder.buildCourseCategories(stored) ?? (await this.loadAll())?.courses ?? [];
  }
}
