import { inject, Pipe, type PipeTransform } from '@angular/core';
import { PackPriceMode } from '@app/models/packs/pack';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { TranslateService } from '@ngx-translate/core';

/** What a product of a pack costs, for each person or for all. */
@Pipe({ name: 'posItemTextPrice', pure: false })
export class PosItemTextPrice implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(price: number, priceMode: PackPriceMode): string {
    const text = priceOrFree(price, this.translateService);
    return !text || priceMode === PackPriceMode.TOTAL ? text : `${text}/${this.translateService.instant('participant')}`;
  }
}
