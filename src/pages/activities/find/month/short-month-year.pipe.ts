import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

@Pipe({ name: 'shortMonthYearPipe', pure: false })
export class ShortMonthYearPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: Date): string {
    return this.datesService.getMonthAndYearFormat(date);
  }
}
