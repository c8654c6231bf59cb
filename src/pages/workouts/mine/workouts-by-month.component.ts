import { Component, computed, inject, input, output, signal } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { FilterTextRowValue } from '@app/shared/components/lists/filter-text-row-value';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { isSameMonth } from 'date-fns';

const SHORT_LENGTH = 3;

export interface WorkoutRow {
  name: string;
  /** Shown as the server writes it. */
  date: string;
  detail: string;
}

interface Month<Row> {
  /** "yyyy-MM" */
  id: string;
  date: Date;
  rows: Row[];
}

/** Workouts by month, in the order in which they come: three of each, or all. One month can be chosen. */
@Component({
  selector: 'workouts-by-month',
  imports: [SharedComponentsModule],
  template: `
    <load-state failure="load_failed.workouts" [of]="of()">
      @if (rows().length) {
        <month-year-selector (dateChanged)="chosenMonth.set($event)" />
      }
      @for (month of shownMonths(); track month.id) {
        <section>
          <filter-text-row
            headerBackgroundColor="white"
            [filterValue]="filterOf(month)"
            [rowAmount]="month.rows.length"
            [text]="datesService.getShortMonthAndYear(month.date, true)"
            (filterValueChange)="setFilter(month, $event)"
          />
          <ul>
            @for (row of rowsOf(month); track $index) {
              <li>
                <button type="button" class="card ion-activatable" (click)="chosen.emit(row)">
                  <span class="texts">
                    <span class="name">{{ row.name }}</span>
                    <span class="facts">
                      <span>
                        <i class="fal fa-calendar" aria-hidden="true"></i>
                        {{ row.date }}
                      </span>
                      <span>
                        <i [class]="'fal ' + detailIcon()" aria-hidden="true"></i>
                        {{ row.detail }}
                      </span>
                    </span>
                  </span>
                  <i class="fal fa-chevron-right" aria-hidden="true"></i>
                  <ion-ripple-effect />
                </button>
              </li>
            }
          </ul>
        </section>
      } @empty {
        <empty-view [iconName]="emptyIcon()" [text]="emptyText()" />
      }
    </load-state>
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './workouts-by-month.component.css'],
})
export class WorkoutsByMonthComponent<Row extends WorkoutRow> {
  /** What the rows are made of. */
  readonly of = input.required<Load<unknown>>();
  readonly rows = input.required<readonly Row[]>();
  readonly detailIcon = input.required<string>();
  readonly emptyIcon = input.required<string>();
  readonly emptyText = input.required<string>();

  readonly chosen = output<Row>();

  protected readonly datesService = inject(DatesService);

  private readonly months = computed(() => {
    const months = new Map<string, Month<Row>>();
    for (const row of this.rows()) {
      const id = row.date.slice(0, 7);
      const month = months.get(id) ?? { id, date: parseDate(row.date), rows: [] };
      month.rows.push(row);
      months.set(id, month);
    }
    return [...months.values()];
  });
  protected readonly chosenMonth = signal<Date | null>(null);
  protected readonly shownMonths = computed(() => {
    const chosen = this.chosenMonth();
    return chosen ? this.months().filter(({ date }) => isSameMonth(date, chosen)) : this.months();
  });
  private readonly filters = signal<Readonly<Record<string, FilterTextRowValue>>>({});

  protected filterOf({ id }: Month<Row>): FilterTextRowValue {
    return this.filters()[id] ?? 'show_last_3';
  }

  protected setFilter({ id }: Month<Row>, value: FilterTextRowValue): void {
    this.filters.update((filters) => ({ ...filters, [id]: value }));
  }

  protected rowsOf(month: Month<Row>): Row[] {
    return this.filterOf(month) === 'show_last_3' ? month.rows.slice(0, SHORT_LENGTH) : month.rows;
  }
}
