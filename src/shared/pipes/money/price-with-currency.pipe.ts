/*
 * Streams a price in the currency of the centre, with "free" for zero on request. Being pure, it
 * returns the same stream for the same arguments, so `async` does not subscribe anew at each
 * check.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { map, type Observable } from 'rxjs';
import { inEachLanguage } from '@app/core/language/in-each-language';
import { ApplicationService } from '@app/core/session/application.service';
import { priceOrFree, priceText } from './price-text';

/** `price` as a stream, which loads the centre when nobody knows it yet. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'priceWithCurrency' })
export class PriceWithCurrencyPipe implements PipeTransform {
  private readonly applicationService = inject(ApplicationService);
  private readonly translateService = inject(TranslateService);

  transform(price: number | null | undefined, freeWhenZero = false): Observable<string> {
    // The emitted data are ignored: they only mark the moment from which `priceText` can read the
    // centre.
    return inEachLanguage(this.translateService, () =>
      this.applicationService
        .getApplicationData()
        .pipe(map(() => (freeWhenZero ? priceOrFree(price, this.translateService) : priceText(price)))),
    );
  }
}
