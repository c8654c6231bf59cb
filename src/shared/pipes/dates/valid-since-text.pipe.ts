/*
 * Tells from when something is valid: the date in the short month and year format, or the
 * translated 'moment_of_purchase' when no date is set. Impure, so the text follows the language.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { DatesService } from '@app/core/time/dates.service';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'validSinceText', pure: false })
export class ValidSinceTextPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly translateService = inject(TranslateService);

  transform(date: Date | string | null | undefined): string {
    return date ? this.datesService.getDateShortMonthYearFormat(date) : this.translateService.instant('moment_of_purchase');
  }
}
