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
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import type { Pack } from '@app/models/packs/pack';
import type { PackActivityItem, PackResourceItem } from '@app/models/packs/pack-availability';
import type { PackBooking } from '@app/models/packs/pack-booking';
import { defer, map, of, switchMap, type Observable } from 'rxjs';
import { PackBuilder } from './pack.builder';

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

  /** Null without an answer. */
  getPackCategories(): Observable<PackCategory[] | null> {
    return defer(() => {
      const cached = this.loadPackCategoriesFromCache();
      if (cached) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getPackCategoriesUrl(), asAuthor, ApiMethod.GET).pipe(
        map((reply) => {
          if (!reply) return null;
          const data = replyData(reply);
          if (!data) return [];
          const categories = readList(data['categories']).map(buildPackCategory);
          this.setPacksCategories(categories);
          return categories;
        }),
      );
    });
  }

  /** Null without an answer. The packs of all categories come at once, and are kept for a day. */
  getPacksByCategory(idCategory: number): Observable<Pack[] | null> {
    return defer(() => {
      const ofCategory = (packs: readonly Pack[]) => packs.filter((pack) => pack.idCategory === idCategory);
      const cached = ofCategory(this.loadPacksFromCache() ?? []);
      if (cached.length > 0) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getPacksUrl(), asAuthor, ApiMethod.GET).pipe(
        map((reply) => {
          const data = replyData(reply);
          if (!data) return null;
          const packs = this.packBuilder.buildPacks(data['packs']);
          this.localStorageService.setStringifyStorageData(StorageKey.PACKS, packs);
          return ofCategory(packs);
        }),
      );
    });
  }

  getPack(idPack: number): Observable<Pack | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getPackUrl(idPack), asAuthor, ApiMethod.GET)
      .pipe(map((reply) => this.packBuilder.buildPack(replyData(reply))));
  }

  /** The sessions that so many people can take on a day ("yyyy-MM-dd"): none when an activity has none. */
  getActivitiesAvailability(idPack: number, attendants: number, date: string): Observable<PackActivityItem[] | null> {
    const params = ({ idUser }: MyIds) => ({ action_by: idUser, num_guests: attendants, date });
    return this.authService.callAsMember(this.apiRoutes.getPackActivitiesAvailabilityUrl(idPack), params, ApiMethod.GET).pipe(
      map((reply) => {
        const data = replyData(reply);
        if (!data) return null;
        const isFull = readList(data['activities']).some((activity) => readList(activity['activities_calendar']).length === 0);
        return isFull ? [] : this.packBuilder.buildActivityItem(data['activities'], attendants);
      }),
    );
  }

  getResourcesAvailability(idPack: number, date: string, attendants: number): Observable<PackResourceItem[] | null> {
    const params = ({ idUser }: MyIds) => ({ action_by: idUser, date });
    return this.authService
      .callAsMember(this.apiRoutes.getPackFacilitiesAvailabilityUrl(idPack), params, ApiMethod.GET)
      .pipe(map(withData((data) => this.packBuilder.buildResourceItem(data['facilities_categories'], attendants))));
  }

  getUserPackBooking(idPackBooking: number): Observable<PackBooking | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getPackBookingUrl(idPackBooking), asAuthor, ApiMethod.GET)
      .pipe(map(withData((data) => this.packBuilder.buildPackBooking(data))));
  }

  /** Null without an answer. */
  getUserPackBookings(): Observable<PackBooking[] | null> {
    const url = ({ idUser }: MyIds) => this.apiRoutes.getUserPackBookingsUrl(idUser);
    return this.authService
      .callAsMember(url, asAuthor, ApiMethod.GET)
      .pipe(map(withData((data) => this.packBuilder.buildPackBookings(data))));
  }

  getUserUpcomingPackBookings(): Observable<UpcomingBooking[] | null> {
    return this.getUserPackBookings().pipe(
      switchMap(async (bookings) => bookings && this.packBuilder.buildUpcomingPackBookings(bookings)),
    );
  }

  loadPackCategoriesFromCache(): PackCategory[] | undefined {
    return this.cacheBuilder.buildPackCategories(this.localStorageService.getParsedStorageData(StorageKey.PACK_CATEGORIES, true));
  }

  loadPacksFromCache(): Pack[] | undefined {
    return this.cacheBuilder.buildPacks(this.localStorageService.getParsedStorageData(StorageKey.PACKS, true));
  }

  setPacksCategories(categories: PackCategory[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.PACK_CATEGORIES, categories);
  }
}

function buildPackCategory(category: Reply): PackCategory {
  return { id: readNumber(category['id']), type: BookingType.PACK, name: readText(category['name']), image: PACK_ICON };
}
