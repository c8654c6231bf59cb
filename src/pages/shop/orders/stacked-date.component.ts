/*
 * Formats a date, cuts the text at its spaces and stacks the first three pieces in a narrow
 * column.
 */
import { Component, computed, inject, input } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';

/** A day above its month and year, at the start of a row. */
@Component({
  selector: 'stacked-date',
  template: `
    <strong>{{ parts()[0] }}</strong>
    <span>{{ parts()[1] }}</span>
    <span>{{ parts()[2] }}</span>
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      justify-items: center;
      min-width: 44px;
      color: var(--color-text-muted);
      font-size: var(--text-xs);
      line-height: var(--line-tight);
    }

    strong {
      color: var(--color-primary);
      font-size: var(--text-xl);
    }
  `,
})
export class StackedDateComponent {
  private readonly datesService = inject(DatesService);

  readonly date = input.required<string>();

  /**
   * Relies on a format with single spaces between day, month and year: "5 Mar 2026" gives "5",
   * "Mar" and "2026". A fourth piece would not be shown, and a missing one leaves its line blank.
   */
  protected readonly parts = computed(() => this.datesService.getDateShortMonthYearFormat(parseDate(this.date())).split(' '));
}
