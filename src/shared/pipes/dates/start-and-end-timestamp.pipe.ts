/*
 * Joins the hours and minutes of a start and an end with " - "; `DatesService` formats both, and
 * neither may be missing by its type.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

@Pipe({ name: 'startAndEndTimestamp', pure: false })
export class StartAndEndTimestampPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(start: Date | string, end: Date | string): string {
    return `${this.datesService.getTimeInHoursMinutes(start)} - ${this.datesService.getTimeInHoursMinutes(end)}`;
  }
}
