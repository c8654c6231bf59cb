import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { priceOrFree, priceText } from './price-text';

/** An amount in the currency of the centre. Not pure: "free" follows the language, and the currency the centre. */
@Pipe({ name: 'price', pure: false })
export class PricePipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(price: number | null | undefined, freeWhenZero = false): string {
    return freeWhenZero ? priceOrFree(price, this.translateService) : priceText(price);
  }
}
