import { inject, Injector, Service } from '@angular/core';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import type { FeatureFlag } from './feature-flag';
import { FeatureFlagsService } from './feature-flags.service';

/** Stores the product tours of features that are not enabled yet, and shows them once they are. */
@Service()
export class ProductTourService {
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly injector = inject(Injector);
  private readonly localStorageService = inject(LocalStorageService);

  updatePendingTours(flag: FeatureFlag): void {
    const pending = this.getPendingTours();
    if (!pending.includes(flag)) this.setPendingTours([...pending, flag]);
  }

  getPendingTours(): FeatureFlag[] {
    const pending = this.localStorageService.getParsedStorageData<FeatureFlag[]>(StorageKey.PENDING_PRODUCT_TOURS);
    return Array.isArray(pending) ? pending : [];
  }

  removePendingTours(flags: FeatureFlag[]): void {
    this.setPendingTours(this.getPendingTours().filter((flag) => !flags.includes(flag)));
  }

  async showPendingProductTours(): Promise<void> {
    const done: FeatureFlag[] = [];
    for (const flag of this.getPendingTours()) {
      if (await this.featureFlagsService.isFeatureDone(flag)) done.push(flag);
    }
    await this.showTours(done);
    if (done.length) this.removePendingTours(done);
  }

  async showTours(flags: FeatureFlag[]): Promise<void> {
    if (!flags.length) return;
    const { ModalService } = await import('@app/shared/modals/modal.service');
    await this.injector.get(ModalService).showProductTours(flags);
  }

  private setPendingTours(flags: FeatureFlag[]): void {
    this.localStorageService.setStringifyStorageData(StorageKey.PENDING_PRODUCT_TOURS, flags);
  }
}
