import { inject, Service } from '@angular/core';
import { defaultIfEmpty, defer, finalize, map, type Observable, of, shareReplay, takeUntil } from 'rxjs';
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

/**
 * The centre's venues and resources; null without an answer. They lie below the domain services, since pipes and builders need
 * them too.
 */
@Service()
export class CenterPlaces {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly sessionRecords = inject(SessionRecords);

  private readonly running = new Map<StorageKey, Observable<unknown>>();

  /** Requests what the device does not have yet, beside a request whose reply needs it. */
  preload(): void {
    this.getResources().subscribe();
    this.getVenues().subscribe();
  }

  getResources(): Observable<Resource[] | null> {
    return defer(() => {
      const cached = this.cacheBuilder.buildResources(this.localStorageService.getParsedStorageData(StorageKey.RESOURCES, true));
      if (cached) return of(cached);
      const params = { id_application: this.sessionRecords.getMyIds().idApplication };
      const request = () => this.authService.callApi(this.apiRoutes.getResourcesUrl(), ApiMethod.POST, params);
      return this.share(StorageKey.RESOURCES, request, 'facilities', (facility) => ({
        id: readNumber(facility['id_facility']),
        name: readText(facility['name_facility']),
        featuredImg: readText(facility['featured_image']),
        availableOnline: readFlag(facility['user_booking_enable']),
        idVenue: readNumber(facility['id_venue']) || null,
      }));
    });
  }

  getVenues(): Observable<Venue[] | null> {
    return defer(() => {
      const cached = this.cacheBuilder.buildApplicationVenues(this.localStorageService.getParsedStorageData(StorageKey.VENUES));
      if (cached) return of(cached);
      const request = () => this.authService.callAsMember(this.apiRoutes.getApplicationVenuesUrl());
      return this.share(StorageKey.VENUES, request, 'venues', (venue) => ({
        id: readNumber(venue['id_venue']),
        name: readText(venue['name_venue']),
      }));
    });
  }

  /** Simultaneous calls share one request. Only a list that came is stored, and only for the centre that was asked. */
  private share<Place>(
    key: StorageKey,
    request: () => Observable<Reply | null>,
    name: string,
    build: (entry: Reply) => Place,
  ): Observable<Place[] | null> {
    const running = this.running.get(key) as Observable<Place[] | null> | undefined;
    if (running) return running;
    const answer = request().pipe(
      takeUntil(sessionIdentity.ended),
      defaultIfEmpty(null),
      map((reply) => {
        const list: unknown = reply?.['data']?.[name];
        if (!Array.isArray(list)) return null;
        const places = list.map(build);
        this.localStorageService.setStringifyStorageData(key, places);
        return places;
      }),
      finalize(() => this.running.delete(key)),
      shareReplay(1),
    );
    this.running.set(key, answer);
    return answer;
  }
}
