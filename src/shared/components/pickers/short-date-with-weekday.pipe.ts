import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

@Pipe({ name: 'shortDateWithWeekday', pure: false })
export class ShortDateWithWeekdayPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: Date | string): string {
    return this.datesService.getShortDateWithWeekday(date);
  }
}
