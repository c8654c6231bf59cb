import { inject, Pipe, type PipeTransform } from '@angular/core';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { TranslateService } from '@ngx-translate/core';

/** From the cheapest to the dearest; only the last has the currency. */
@Pipe({ name: 'concatPrice', pure: false })
export class ConcatPricePipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(minPrice: number, maxPrice: number): string {
    const [from, to] = [roundToCents(minPrice), roundToCents(maxPrice)];
    const text = priceOrFree(to, this.translateService);
    return !text || !to || from === to ? text : `${from} - ${text}`;
  }
}
