import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';

/** A count of seconds as a clock text; the hours stand in front from one hour on. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'getHoursMinutesSeconds', pure: false })
export class GetHoursMinutesSecondsPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);

  transform(value: number | null | undefined, isMilliseconds = false): string {
    const total = isMilliseconds ? Math.ceil((value ?? 0) / 1000) : (value ?? 0);
    const hours = Math.floor(total / 3600);
    const parts = [Math.floor((total % 3600) / 60), total % 60];
    return (hours ? [hours, ...parts] : parts).map((part) => this.datesService.getTimeWithLeadingZero(part)).join(':');
  }
}
