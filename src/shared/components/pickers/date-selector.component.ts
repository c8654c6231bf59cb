import { Component, computed, inject, input, linkedSignal, type OnInit, output } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { TranslatePipe } from '@ngx-translate/core';
import { startOfDay } from 'date-fns';
import { CustomDatePickerComponent } from './custom-date-picker.component';
import { FullYearPipe } from './full-year.pipe';
import { ShortDateWithWeekdayPipe } from './short-date-with-weekday.pipe';

/** Steps from day to day; the day in the middle opens the calendar. */
@Component({
  selector: 'date-selector',
  imports: [CustomDatePickerComponent, FullYearPipe, ShortDateWithWeekdayPipe, TranslatePipe],
  templateUrl: './date-selector.component.html',
  styleUrl: './date-selector.component.css',
})
export class DateSelectorComponent implements OnInit {
  readonly selectedDate = input.required<Date>();
  readonly minDate = input<Date>();
  readonly maxDate = input<Date>();

  readonly selectedDateChanged = output<Date>();

  private readonly datesService = inject(DatesService);

  protected readonly day = linkedSignal(() => this.selectedDate());
  protected readonly selectedDateText = computed(() => this.datesService.getYearMonthDateNumericFormat(this.day()));
  protected readonly isFirstDay = computed(() => {
    const minDate = this.minDate();
    return !!minDate && addDays(this.day(), -1) < startOfDay(minDate);
  });
  protected readonly isLastDay = computed(() => {
    const maxDate = this.maxDate();
    return !!maxDate && addDays(this.day(), 1) > maxDate;
  });

  ngOnInit(): void {
    this.selectedDate().setHours(0, 0, 0, 0);
  }

  protected goTo(days: -1 | 1): void {
    this.select(addDays(this.day(), days));
  }

  protected select(date: Date | null): void {
    if (!date) return;
    this.day.set(date);
    this.selectedDateChanged.emit(date);
  }
}

/** The local midnight some days away. */
function addDays(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);
}
