import { inject, Service } from '@angular/core';
import type { Resource } from '@app/models/resources/resource';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { CenterPlaces } from '@app/shared/pipes/bookings/center-places.service';
import { map, type Observable } from 'rxjs';
import { BookingCategoriesService, onlyAvailableOnline } from '../bookings/booking-categories.service';

/** The centre's courts and rooms. */
@Service()
export class ResourcesService {
  private readonly bookingCategoriesService = inject(BookingCategoriesService);
  private readonly centerPlaces = inject(CenterPlaces);

  async getResourceCategories(online = false): Promise<ResourceCategory[]> {
    const categories = await this.bookingCategoriesService.getResourceCategories();
    return online ? onlyAvailableOnline(categories) : categories;
  }

  getResources(onlyOnline = false): Observable<Resource[]> {
    return this.centerPlaces.getResources().pipe(map((resources) => (onlyOnline ? onlyAvailableOnline(resources) : resources)));
  }
}
