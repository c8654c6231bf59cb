import { inject, Service } from '@angular/core';
import { customization } from '@app/customization';
import { defaultIfEmpty, defer, finalize, firstValueFrom, map, type Observable, shareReplay, takeUntil, tap } from 'rxjs';
import { ApiMethod } from '../api/api.enumerations';
import { ApiRoutes } from '../api/api-routes';
import { AuthService } from '../api/auth.service';
import { SessionRecords } from '../session/session-records.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { sessionIdentity } from '../storage/session-identity';
import { StorageKey } from '../storage/storage-key';
import { UtilitiesService } from '../utilities/utilities.service';
import { FeatureFlag } from './feature-flag';

const FLAGS_ORIGIN = 'user_mobile_app';

/** Tells whether a feature is enabled. The server lists those that are not. */
@Service()
export class FeatureFlagsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly utilitiesService = inject(UtilitiesService);

  private running: { idApplication: number | null; flags: Observable<string[]> } | null = null;

  /** The start of the app and the product tours call this at the same time: they share one request. */
  loadUndoneFeatureFlags(idApplication: number | null = null): Observable<string[]> {
    return defer(() => {
      if (this.running?.idApplication === idApplication) return this.running.flags;
      const flags = this.fetchUndoneFeatureFlags(idApplication).pipe(
        finalize(() => {
          if (this.running?.flags === flags) this.running = null;
        }),
        shareReplay({ bufferSize: 1, refCount: false }),
      );
      this.running = { idApplication, flags };
      return flags;
    });
  }

  async isFeatureDone(flag: FeatureFlag, useSessionCentre = true): Promise<boolean> {
    const undone =
      this.getUndoneFeatureFlagsFromCache() ??
      (await firstValueFrom(this.loadUndoneFeatureFlags(this.centerToAskFor(useSessionCentre))));
    return !undone.includes(FeatureFlag.ERROR_ON_LOAD) && !undone.includes(flag);
  }

  setUndoneFeatureFlags(flags: string[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.UNDONE_FEATURE_FLAGS, flags);
  }

  getUndoneFeatureFlagsFromCache(): string[] | undefined {
    const flags = this.localStorageService.getParsedStorageData<string[]>(StorageKey.UNDONE_FEATURE_FLAGS);
    return Array.isArray(flags) ? flags : undefined;
  }

  private fetchUndoneFeatureFlags(idApplication: number | null): Observable<string[]> {
    const params = { origin: FLAGS_ORIGIN, id_application: idApplication || undefined };
    return this.authService.callApi(this.apiRoutes.getFeatureFlagsUrl(), ApiMethod.GET, params).pipe(
      map((reply): string[] => {
        const flags = reply?.['data']?.feature_flags;
        return Array.isArray(flags) ? flags : [FeatureFlag.ERROR_ON_LOAD];
      }),
      tap((flags) => this.setUndoneFeatureFlags(flags)),
      // Late flags of the centre before must not replace those of the next one.
      takeUntil(sessionIdentity.ended),
      defaultIfEmpty([FeatureFlag.ERROR_ON_LOAD]),
    );
  }

  private centerToAskFor(useSessionCentre: boolean): number | null {
    if (this.utilitiesService.isPersonalizedApp()) return customization.filterApp;
    return useSessionCentre ? this.sessionRecords.getMyIds().idApplication : null;
  }
}
