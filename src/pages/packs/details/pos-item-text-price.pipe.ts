import { inject, Pipe, type PipeTransform } from '@angular/core';
import { PackPriceMode } from '@app/models/packs/pack';
import { PriceWithCurrencyPipe } from '@app/shared/pipes/money/price-with-currency.pipe';
import { TranslateService } from '@ngx-translate/core';
import { map, type Observable } from 'rxjs';

/** What a product of a pack costs, for each person or for all. */
@Pipe({ name: 'posItemTextPrice' })
export class PosItemTextPrice implements PipeTransform {
  private readonly priceWithCurrency = inject(PriceWithCurrencyPipe);
  private readonly translateService = inject(TranslateService);

  transform(price: number, priceMode: PackPriceMode): Observable<string> {
    return this.priceWithCurrency
      .transform(price, true)
      .pipe(
        map((text) => (priceMode === PackPriceMode.TOTAL ? text : `${text}/${this.translateService.instant('participant')}`)),
      );
  }
}
