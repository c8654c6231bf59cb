import { Component, computed, inject, model } from '@angular/core';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { centerNow } from '@app/core/time/center-now';
import { parseDate } from '@app/models/common/parse-date';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { addMonths, startOfMonth } from 'date-fns';
import { MonthTextPipe } from './month-text.pipe';

/** The chosen month between its neighbours: from this month on, as far as the member may see. */
@Component({
  selector: 'month-selector',
  imports: [MonthTextPipe, SharedComponentsModule],
  template: `
    @for (month of availableMonths(); track month.getTime()) {
      @if (month.getTime() === chosen().getTime()) {
        <span class="chosen">
          <button
            type="button"
            [attr.aria-label]="'previous_month' | translate"
            [disabled]="month <= thisMonth"
            (click)="selectMonth(-1)"
          >
            <i class="far fa-chevron-left" aria-hidden="true"></i>
          </button>
          <span aria-live="polite">{{ month | monthText }}</span>
          @if (isVisible(next())) {
            <button type="button" [attr.aria-label]="'next_month' | translate" (click)="selectMonth(1)">
              <i class="far fa-chevron-right" aria-hidden="true"></i>
            </button>
          }
        </span>
      } @else if (isVisible(month)) {
        <button type="button" [disabled]="month < thisMonth" (click)="selectedMonth.set(month)">{{ month | monthText }}</button>
      } @else {
        <span></span>
      }
    }
  `,
  styleUrl: './month-selector.component.css',
})
export class MonthSelectorComponent {
  readonly selectedMonth = model.required<Date>();

  private readonly member = inject(LoggedSessionService).member;

  protected readonly thisMonth = startOfMonth(centerNow());
  protected readonly chosen = computed(() => startOfMonth(this.selectedMonth()));
  protected readonly next = computed(() => addMonths(this.chosen(), 1));
  protected readonly availableMonths = computed(() => [-3, -2, -1, 0, 1, 2, 3].map((months) => addMonths(this.chosen(), months)));

  protected selectMonth(step: -1 | 1): void {
    this.selectedMonth.set(addMonths(this.chosen(), step));
  }

  /** A member without a last visible day sees all months. */
  protected isVisible(month: Date): boolean {
    return !(month > parseDate(this.member()?.furthestVisibleTimestamp));
  }
}
