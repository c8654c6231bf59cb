import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

/** The name of a date's month. */
@Pipe({ name: 'monthText', pure: false })
export class MonthTextPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: Date, short = true): string {
    return short ? this.datesService.getMonthNameShort(date.getMonth()) : this.datesService.getMonthName(date.getMonth());
  }
}
