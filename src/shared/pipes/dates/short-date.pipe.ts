/*
 * Passes a date text to `DatesService` for its short form, again at each change detection, being
 * impure.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

@Pipe({ name: 'shortDate', pure: false })
export class ShortDatePipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(date: string): string {
    return this.datesService.getShortDate(date);
  }
}
