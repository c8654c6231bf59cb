/*
 * Picks one of three texts for an item's validity: the period as `DatesService` words it, the end
 * date, or 'unlimited' when both are missing.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DatesService } from '@app/core/time/dates.service';

/** How long an item lasts once bought: its period ("3M") wins over its end date. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'itemDateToExpiration', pure: false })
export class ItemDateToExpirationPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  transform(validUntil: Date | string | null | undefined, validFor?: string | null): string {
    // An empty period counts as none, so the end date then gets its turn.
    if (validFor) return this.datesService.getDateType(validFor);
    return validUntil ? this.datesService.getDateShortMonthYearFormat(validUntil) : this.translateService.instant('unlimited');
  }
}
