/*
 * Hands a date to `DatesService` for its numeric format, passing on whether slashes are wanted; a
 * missing date gives an empty text.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

@Pipe({ name: 'dateMonthYearNumeric', pure: false })
export class DateMonthYearNumericPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: Date | string | null | undefined, slashes = false): string {
    return date ? this.datesService.getDateMonthYearNumericFormat(date, slashes) : '';
  }
}
