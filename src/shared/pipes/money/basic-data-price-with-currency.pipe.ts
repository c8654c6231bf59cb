/*
 * Formats a price with the currency of the application whose id is passed, not of the centre
 * already loaded. The basic data arrive as a stream, so the template needs the `async` pipe.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApplicationService } from '@app/core/session/application.service';
import { joinCurrency } from '@app/models/center/app-data';
import { readNumber } from '@app/models/common/read';
import { roundToCents } from './round-to-cents';

/** An amount in the currency of any centre, for pages shown before anyone signs in. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'basicDataPriceWithCurrency' })
export class BasicDataPriceWithCurrencyPipe implements PipeTransform {
  private readonly applicationService = inject(ApplicationService);

  transform(price: number | null | undefined, idApplication: number): Observable<string> {
    // An id without basic data yields an empty text, since an amount without its currency would
    // mislead.
    return this.applicationService
      .getAppBasicData(idApplication)
      .pipe(map((center) => (center ? joinCurrency(roundToCents(readNumber(price)), center.currency) : '')));
  }
}
