import { afterNextRender, Component, inject, Injector, input, output, viewChild } from '@angular/core';
import { MatDatepicker } from '@angular/material/datepicker';
import { TranslatePipe } from '@ngx-translate/core';
import { CalendarDirective } from './calendar.directive';

const VIEWPORT_MARGIN = 10;

/** The calendar behind every date field: hosts bind their date input to `datepicker` and open it. */
@Component({
  selector: 'custom-date-picker',
  imports: [CalendarDirective, MatDatepicker, TranslatePipe],
  template: `
    @if (showIcon()) {
      <button
        type="button"
        class="icon__button"
        [attr.aria-label]="'choose_date' | translate"
        [disabled]="datepicker.disabled"
        (click)="onIconClick($event)"
      >
        <i class="fal fa-calendar-alt" aria-hidden="true"></i>
      </button>
    }
    <mat-datepicker [startAt]="startWithYears() ? halfALifeAgo : null" [startView]="startWithYears() ? 'multi-year' : 'month'" />
  `,
  styleUrls: ['./calendar.css', '../buttons/icon-only.css', './custom-date-picker.component.css'],
})
export class CustomDatePickerComponent {
  readonly showIcon = input(false);
  readonly openOnCustomPosition = input(false);
  /** For birthdays. */
  readonly startWithYears = input(false);

  readonly iconClicked = output();

  private readonly injector = inject(Injector);
  private readonly popup = viewChild.required<MatDatepicker<Date>>(MatDatepicker);

  protected readonly halfALifeAgo = new Date(new Date().getFullYear() - 30, 0);

  get datepicker(): MatDatepicker<Date> {
    return this.popup();
  }

  /** Puts the open calendar where the member tapped, as far as it fits on the screen. */
  moveTo(event: Event): void {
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

  protected onIconClick(event: MouseEvent): void {
    event.stopPropagation();
    this.iconClicked.emit();
    this.datepicker.open();
    if (this.openOnCustomPosition()) this.moveTo(event);
  }
}

function fit(start: number, size: number, room: number): number {
  const fitted = start + size > room ? room - size - VIEWPORT_MARGIN : start;
  return fitted < 0 ? VIEWPORT_MARGIN : fitted;
}
