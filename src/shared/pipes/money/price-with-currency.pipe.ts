import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { map, type Observable } from 'rxjs';
import { inEachLanguage } from '@app/core/language/in-each-language';
import { ApplicationService } from '@app/core/session/application.service';
import { readNumber } from '@app/models/common/read';
import { roundToCents } from './round-to-cents';

/** An amount in the currency of the member's centre. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'priceWithCurrency' })
export class PriceWithCurrencyPipe implements PipeTransform {
  private readonly applicationService = inject(ApplicationService);
  private readonly translateService = inject(TranslateService);

  transform(price: number | null | undefined, freeWhenZero = false): Observable<string> {
    const amount = readNumber(price);
    return inEachLanguage(this.translateService, () =>
      this.applicationService.getApplicationData().pipe(
        map((appData) => {
          if (!appData) return '';
          return freeWhenZero && amount === 0
            ? this.translateService.instant('payment_method.24')
            : appData.showCurrency(roundToCents(amount));
        }),
      ),
    );
  }
}
