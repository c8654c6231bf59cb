/*
 * Turns a date string into text through DatesService; being impure, it asks again at every change
 * detection, even for the same string.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

@Pipe({ name: 'dateLongMonthYearAndDayName', pure: false })
export class DateLongMonthYearAndDayNamePipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: string): string {
    return this.datesService.getDateLongMonthYearAndDayName(date);
  }
}
