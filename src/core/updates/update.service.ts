import { inject, Service } from '@angular/core';
import { environment } from '@app/environments/environment';
import { AppModule } from '@app/models/center/app-data';
import { firstValueFrom } from 'rxjs';
import { ApplicationService } from '../session/application.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { UtilitiesService } from '../utilities/utilities.service';
import { FeatureFlag } from './feature-flag';
import { FeatureFlagsService } from './feature-flags.service';
import { ProductTourService } from './product-tour.service';

/** Versions, without dots, that changed stored data or added product tours. */
export enum AppVersionThreshold {
  SOCIAL_ACCOUNTS_REFACTOR = 50208,
  WOD_TIMER = 50804,
  REMOVE_SOCIAL_SIGNATURE = 50902,
  FIX_APP_DATA_STRUCTURE = 50906,
  RECORDS_IMPROVEMENTS = 50919,
}

/** A storage key of earlier versions. */
const SOCIAL_SIGNATURE_KEY = 'socialSignature';

/** Converts "5.09.20" to 50920. */
export function versionNumber(version: string): number {
  return Number(version.replaceAll('.', ''));
}

export const RUNNING_VERSION = versionNumber(environment.version);

/** Migrates stored data and shows product tours after an update of the app. */
@Service()
export class UpdateService {
  private readonly applicationService = inject(ApplicationService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly productTourService = inject(ProductTourService);
  private readonly utilitiesService = inject(UtilitiesService);

  cachedVersionLowerThanParamVersion(threshold: number): boolean {
    const version = this.utilitiesService.getAppVersionFromCache();
    return !version || versionNumber(version) < threshold;
  }

  removeUnusedCachedData(): void {
    localStorage.removeItem(SOCIAL_SIGNATURE_KEY);
  }

  removeCachedResource(): void {
    this.localStorageService.removeStorageData(StorageKey.RESOURCES);
  }

  fixAppDataCacheStructure(): void {
    this.localStorageService.removeStorageData(StorageKey.APPLICATION_DATA);
  }

  async calculateProductToursToShow(): Promise<FeatureFlag[]> {
    const center = await firstValueFrom(this.applicationService.getApplicationData());
    if (!UtilitiesService.isTeskfitApp() && !center?.hasModule(AppModule.WODS)) return [];
    if (!(await this.featureFlagsService.isFeatureDone(FeatureFlag.RECORDS_IMPROVEMENTS))) {
      this.productTourService.updatePendingTours(FeatureFlag.RECORDS_IMPROVEMENTS);
      return [];
    }
    const isOlder = this.cachedVersionLowerThanParamVersion(AppVersionThreshold.RECORDS_IMPROVEMENTS);
    return isOlder ? [FeatureFlag.RECORDS_IMPROVEMENTS] : [];
  }

  async showProductToursOnUpdate(): Promise<void> {
    await this.productTourService.showTours(await this.calculateProductToursToShow());
  }
}
