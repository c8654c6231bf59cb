import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import type { MyIds } from '@app/models/accounts/my-ids';
import { BookingType } from '@app/models/bookings/booking-type';
import type { UpcomingBooking } from '@app/models/bookings/upcoming-booking';
import { readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import { PackBuilder } from '@app/models/packs/pack.builder';
import type { PackBooking } from '@app/models/packs/pack-booking';
import { defer, map, of, switchMap, type Observable } from 'rxjs';

export interface PackCategory {
  id: number;
  type: BookingType.PACK;
  name: string;
  image: string;
}

const PACK_ICON = 'fal fa-cube';

/** The bundles that a member books as one. */
@Service()
export class PacksService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly packBuilder = inject(PackBuilder);

  getPackCategories(): Observable<PackCategory[]> {
    return defer(() => {
      const cached = this.loadPackCategoriesFromCache();
      if (cached) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getPackCategoriesUrl(), asAuthor, ApiMethod.GET).pipe(
        map((reply) => {
          const list: Reply[] | undefined = reply?.['data']?.categories;
          if (!Array.isArray(list)) return [];
          const categories = list.map(buildPackCategory);
          this.setPacksCategories(categories);
          return categories;
        }),
      );
    });
  }

  /** Null without an answer. */
  getUserPackBookings(): Observable<PackBooking[] | null> {
    const url = ({ idUser }: MyIds) => this.apiRoutes.getUserPackBookingsUrl(idUser);
    return this.authService.callAsMember(url, asAuthor, ApiMethod.GET).pipe(
      map((reply) => {
        const data = replyData(reply);
        return data && this.packBuilder.buildPackBookings(data);
      }),
    );
  }

  getUserUpcomingPackBookings(): Observable<UpcomingBooking[] | null> {
    return this.getUserPackBookings().pipe(
      switchMap(async (bookings) => bookings && this.packBuilder.buildUpcomingPackBookings(bookings)),
    );
  }

  loadPackCategoriesFromCache(): PackCategory[] | undefined {
    return this.cacheBuilder.buildPackCategories(this.localStorageService.getParsedStorageData(StorageKey.PACK_CATEGORIES, true));
  }

  setPacksCategories(categories: PackCategory[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.PACK_CATEGORIES, categories);
  }
}

function buildPackCategory(category: Reply): PackCategory {
  return { id: readNumber(category['id']), type: BookingType.PACK, name: readText(category['name']), image: PACK_ICON };
}
