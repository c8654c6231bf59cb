import { afterNextRender, Component, inject, Injector, input, output, viewChild } from '@angular/core';
import { MatDatepicker, MatDatepickerInput } from '@angular/material/datepicker';
import { TranslatePipe } from '@ngx-translate/core';
import { provideCalendarDates } from '../../dates/custom-date-adapter';
import { CalendarDirective } from './calendar.directive';

const VIEWPORT_MARGIN = 10;

/** The calendar itself, with the invisible input that it opens at. It is heavy: only `custom-date-picker` loads it. */
@Component({
  selector: 'date-calendar',
  imports: [CalendarDirective, MatDatepicker, MatDatepickerInput, TranslatePipe],
  template: `
    <!-- The dialog takes its name from what names the input. -->
    <span hidden [id]="popup.id + '-name'">{{ (onlyMonths() ? 'choose_month_and_year' : 'choose_date') | translate }}</span>
    <input
      readonly
      tabindex="-1"
      aria-hidden="true"
      [attr.aria-labelledby]="popup.id + '-name'"
      [matDatepicker]="popup"
      [max]="maxDate()"
      [min]="minDate()"
      [value]="value()"
      (dateChange)="chosen.emit($event.value)"
    />
    @let startsWithYears = startWithYears() || onlyMonths();
    <mat-datepicker
      #popup
      [panelClass]="onlyMonths() ? 'month-year__picker' : ''"
      [startAt]="startWithYears() ? halfALifeAgo : null"
      [startView]="startsWithYears ? 'multi-year' : 'month'"
      (monthSelected)="chooseMonth($event)"
    />
  `,
  styleUrl: './calendar.css',
  providers: [provideCalendarDates()],
})
export class CalendarComponent {
  readonly value = input.required<Date | null>();
  readonly minDate = input.required<Date | null>();
  readonly maxDate = input.required<Date | null>();
  readonly onlyMonths = input.required<boolean>();
  readonly startWithYears = input.required<boolean>();

  readonly chosen = output<Date | null>();

  private readonly injector = inject(Injector);
  private readonly popup = viewChild.required<MatDatepicker<Date>>(MatDatepicker);

  protected readonly halfALifeAgo = new Date(new Date().getFullYear() - 30, 0);

  /** With an event, where the member tapped. */
  open(event?: Event): void {
    // Just loaded, it has no field yet; it opens by itself once it has.
    if (!this.popup().datepickerInput) return;
    this.popup().open();
    if (event) this.moveTo(event);
  }

  protected chooseMonth(month: Date): void {
    if (!this.onlyMonths()) return;
    this.chosen.emit(month);
    this.popup().close();
  }

  /** Puts the open calendar where the member tapped, as far as it fits on the screen. */
  private moveTo(event: Event): void {
    const target = event.target as Element;
    afterNextRender(
      () => {
        const calendar = document.querySelector<HTMLElement>('.mat-datepicker-content');
        if (!calendar) return;
        const { left, bottom } = target.getBoundingClientRect();
        // A key press has no coordinates, nor has a click that Ionic dispatches again.
        const [x, y] = event instanceof MouseEvent && event.clientX ? [event.clientX, event.clientY] : [left, bottom];
        Object.assign(calendar.style, {
          position: 'fixed',
          left: `${fit(x, calendar.offsetWidth, window.innerWidth)}px`,
          top: `${fit(y, calendar.offsetHeight, window.innerHeight)}px`,
        });
      },
      { injector: this.injector },
    );
  }
}

function fit(start: number, size: number, room: number): number {
  const fitted = start + size > room ? room - size - VIEWPORT_MARGIN : start;
  return fitted < 0 ? VIEWPORT_MARGIN : fitted;
}
