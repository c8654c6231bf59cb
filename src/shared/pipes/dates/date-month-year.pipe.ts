/*
 * Shows a date in the short month and year format of `DatesService`, or a text for a missing one.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DatesService } from '@app/core/time/dates.service';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'dateMonthYear', pure: false })
export class DateMonthYearPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  transform(date: Date | string | null | undefined, fallback = ''): string {
    if (date) return this.datesService.getDateShortMonthYearFormat(date);
    // With `||`, an empty fallback counts as none, and the translated 'no_end_date' appears
    // instead.
    return fallback || this.translateService.instant('no_end_date');
  }
}
