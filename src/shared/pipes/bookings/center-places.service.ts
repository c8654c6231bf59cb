import { inject, Service } from '@angular/core';
import { defaultIfEmpty, defer, map, type Observable, of, takeUntil } from 'rxjs';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { StorageKey } from '@app/core/storage/storage-key';
import { readFlag, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import type { Resource } from '@app/models/resources/resource';
import type { Venue } from '@app/models/sessions/calendar/venue';

/** The centre's venues and resources. They lie below the domain services, since pipes and builders need them too. */
@Service()
export class CenterPlaces {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly sessionRecords = inject(SessionRecords);

  getResources(): Observable<Resource[]> {
    return defer(() => {
      const cached = this.cacheBuilder.buildResources(this.localStorageService.getParsedStorageData(StorageKey.RESOURCES, true));
      if (cached) return of(cached);
      const params = { id_application: this.sessionRecords.getMyIds().idApplication };
      return this.authService.callApi(this.apiRoutes.getResourcesUrl(), ApiMethod.POST, params).pipe(
        // A late reply must not be kept for the next centre.
        takeUntil(sessionIdentity.ended),
        defaultIfEmpty(null),
        map((reply) =>
          this.keep(StorageKey.RESOURCES, reply?.['data']?.facilities, (facility) => ({
            id: readNumber(facility['id_facility']),
            name: readText(facility['name_facility']),
            featuredImg: readText(facility['featured_image']),
            availableOnline: readFlag(facility['user_booking_enable']),
            idVenue: readNumber(facility['id_venue']) || null,
          })),
        ),
      );
    });
  }

  getVenues(): Observable<Venue[]> {
    return defer(() => {
      const cached = this.cacheBuilder.buildApplicationVenues(this.localStorageService.getParsedStorageData(StorageKey.VENUES));
      if (cached) return of(cached);
      return this.authService.callAsMember(this.apiRoutes.getApplicationVenuesUrl()).pipe(
        map((reply) =>
          this.keep(StorageKey.VENUES, reply?.['data']?.venues, (venue) => ({
            id: readNumber(venue['id_venue']),
            name: readText(venue['name_venue']),
          })),
        ),
      );
    });
  }

  /** A refused request is not a centre without places: only a list that came is kept. */
  private keep<Place>(key: StorageKey, list: unknown, build: (entry: Reply) => Place): Place[] {
    if (!Array.isArray(list)) return [];
    const places = list.map(build);
    this.localStorageService.setStringifyStorageData(key, places);
    return places;
  }
}
