import { inject, Pipe, type PipeTransform } from '@angular/core';
import { PriceWithCurrencyPipe } from '@app/shared/pipes/money/price-with-currency.pipe';
import { roundToCents } from '@app/shared/pipes/money/round-to-cents';
import { map, type Observable } from 'rxjs';

/** From the cheapest to the dearest; only the last has the currency. */
@Pipe({ name: 'concatPrice' })
export class ConcatPricePipe implements PipeTransform {
  private readonly priceWithCurrency = inject(PriceWithCurrencyPipe);

  transform(minPrice: number, maxPrice: number): Observable<string> {
    const [from, to] = [roundToCents(minPrice), roundToCents(maxPrice)];
    return this.priceWithCurrency.transform(to, true).pipe(map((text) => (!to || from === to ? text : `${from} - ${text}`)));
  }
}
