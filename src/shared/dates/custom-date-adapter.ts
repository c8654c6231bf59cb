import { inject, Injectable, type Provider } from '@angular/core';
import { DateAdapter, MAT_DATE_FORMATS, MAT_NATIVE_DATE_FORMATS, NativeDateAdapter } from '@angular/material/core';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';

/** How every calendar of the app reads and writes dates. */
@Injectable()
export class CustomDateAdapter extends NativeDateAdapter {
  private readonly datesService = inject(DatesService);

  override getFirstDayOfWeek(): number {
    return 1;
  }

  override format(date: Date, displayFormat: Intl.DateTimeFormatOptions): string {
    // The calendar's heading and its months ask for a month without a day.
    const isMonth = displayFormat.month !== undefined && displayFormat.day === undefined;
    return isMonth ? super.format(date, displayFormat) : this.datesService.getDateMonthYearNumericFormat(date);
  }

  /** A text is a local date: parsed as UTC it would be the day before west of Greenwich. */
  override deserialize(value: unknown): Date | null {
    return typeof value === 'string' && value ? parseDate(value) : super.deserialize(value);
  }
}

export const provideCalendarDates = (): Provider[] => [
  { provide: DateAdapter, useClass: CustomDateAdapter },
  { provide: MAT_DATE_FORMATS, useValue: MAT_NATIVE_DATE_FORMATS },
];
