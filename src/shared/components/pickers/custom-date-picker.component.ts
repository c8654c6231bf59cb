import { afterRenderEffect, Component, input, output, signal, untracked, viewChild } from '@angular/core';
import { CalendarComponent } from './calendar.component';

/** The calendar behind every date field: the host places it in a positioned element and opens it. Loaded when first opened. */
@Component({
  selector: 'custom-date-picker',
  imports: [CalendarComponent],
  template: `
    @defer (when isLoaded()) {
      <date-calendar
        #calendar
        [maxDate]="maxDate()"
        [minDate]="minDate()"
        [onlyMonths]="onlyMonths()"
        [startWithYears]="startWithYears()"
        [value]="value()"
        (chosen)="chosen.emit($event)"
      />
    }
  `,
})
export class CustomDatePickerComponent {
  readonly value = input<Date | null>(null);
  readonly minDate = input<Date | null>(null);
  readonly maxDate = input<Date | null>(null);
  /** Chooses the first day of a month. */
  readonly onlyMonths = input(false);
  /** For birthdays. */
  readonly startWithYears = input(false);

  readonly chosen = output<Date | null>();

  private readonly calendar = viewChild<CalendarComponent>('calendar');
  protected readonly isLoaded = signal(false);
  private firstTap: Event | undefined;

  constructor() {
    afterRenderEffect(() => {
      const calendar = this.calendar();
      untracked(() => calendar?.open(this.firstTap));
    });
  }

  /** With an event, where the member tapped. */
  async open(event?: Event): Promise<void> {
    const calendar = this.calendar();
    if (calendar) {
      calendar.open(event);
      return;
    }
    this.firstTap = event;
    // A failed `@defer` says so once, a failed import at each tap.
    await import('./calendar.component');
    this.isLoaded.set(true);
  }
}
