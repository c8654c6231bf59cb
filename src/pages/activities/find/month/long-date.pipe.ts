import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

/** "02 January 2027" */
@Pipe({ name: 'longDate', pure: false })
export class LongDatePipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: string): string {
    return this.datesService.getDateWithLongMonthYearFormat(date);
  }
}
