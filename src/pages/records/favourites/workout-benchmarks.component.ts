/*
 * Groups a list of benchmarks by month and shows each month as a section with its own filter. The
 * loaded list flows into `months`, the month selector narrows that to `shownMonths`, and `rowsOf`
 * cuts each section down to what its filter allows. The grouping goes through the list once and
 * compares neighbours, so it depends on the input being sorted by date.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { Load } from '@app/core/loading/load';
import { DatesService } from '@app/core/time/dates.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { parseDate } from '@app/models/common/parse-date';
import type { CustomBenchmark } from '@app/models/records/record-benchmark';
import type { FilterTextRowValue } from '@app/shared/components/lists/filter-text-row-value';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { isSameMonth } from 'date-fns';

/**
 * Goes with the filter value 'show_last_3', so the two have to agree.
 */
const SHORT_LENGTH = 3;

interface Month {
  /** "yyyy-MM" */
  id: string;
  /** The date of its newest benchmark. */
  date: Date;
  /**
   * Kept in the order of the input, so the newest come first and a cut from the front keeps them.
   */
  benchmarks: CustomBenchmark[];
}

/** The benchmarks of the centre's workouts, by month. */
@Component({
  selector: 'workout-benchmarks',
  imports: [SharedComponentsModule],
  template: `
    <load-state [of]="of()">
      @if (months().length) {
        <month-year-selector (dateChanged)="chosenMonth.set($event)" />
      }
      @for (month of shownMonths(); track month.id) {
        <section>
          <filter-text-row
            headerBackgroundColor="white"
            [filterValue]="filterOf(month)"
            [rowAmount]="month.benchmarks.length"
            [text]="datesService.getShortMonthAndYear(month.date, true)"
            (filterValueChange)="setFilter(month, $event)"
          />
          @for (benchmark of rowsOf(month); track $index) {
            <button type="button" class="card ion-activatable" (click)="routingService.goToBenchmarkDetails(benchmark)">
              <span class="texts">
                <span class="name">{{ benchmark.wodName }}</span>
                <span class="facts">
                  <span class="fact">
                    <i class="fal fa-calendar-alt" aria-hidden="true"></i>
                    {{ benchmark.date }}
                  </span>
                  <span class="fact">
                    <i class="fal fa-stopwatch" aria-hidden="true"></i>
                    {{ benchmark.name }}
                  </span>
                </span>
              </span>
              <i class="fal fa-chevron-right" aria-hidden="true"></i>
              <ion-ripple-effect />
            </button>
          }
        </section>
      } @empty {
        <empty-view iconName="fa-stopwatch" [text]="'noBenchmarks' | translate" />
      }
    </load-state>
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './workout-benchmarks.component.css'],
})
export class WorkoutBenchmarksComponent {
  /** The newest first. */
  readonly of = input.required<Load<CustomBenchmark[]>>();

  protected readonly datesService = inject(DatesService);
  protected readonly routingService = inject(RoutingService);

  /**
   * Only the last group is looked at for each benchmark. Were the input unsorted, a month could
   * turn up twice, and its two sections would share one id and one filter.
   */
  protected readonly months = computed(() => {
    const months: Month[] = [];
    for (const benchmark of this.of().value() ?? []) {
      // The first seven characters are year and month: "2020-03-31 10:00:00" and "2020-03-20" both
      // give "2020-03", with or without a time.
      const id = benchmark.date.slice(0, 7);
      const month = months.at(-1);
      if (month?.id === id) month.benchmarks.push(benchmark);
      else months.push({ id, date: parseDate(benchmark.date), benchmarks: [benchmark] });
    }
    return months;
  });
  /**
   * Null stands for no choice, and then all months are shown.
   */
  protected readonly chosenMonth = signal<Date | null>(null);
  /**
   * The year counts too, so choosing March 2020 leaves out March 2019. A month without benchmarks
   * gives an empty list and with it the empty view, while the selector stays, as it depends on
   * `months`.
   */
  protected readonly shownMonths = computed(() => {
    const chosen = this.chosenMonth();
    return chosen ? this.months().filter(({ date }) => isSameMonth(date, chosen)) : this.months();
  });
  /**
   * By month id. A month that was never set has no entry, and a choice outlives a change of the
   * chosen month.
   */
  private readonly filters = signal<ReadonlyMap<string, FilterTextRowValue>>(new Map());

  protected filterOf({ id }: Month): FilterTextRowValue {
    return this.filters().get(id) ?? 'show_last_3';
  }

  protected setFilter({ id }: Month, value: FilterTextRowValue): void {
    // A new map is needed, because a signal takes the same object for no change and would not
    // update the view.
    this.filters.update((filters) => new Map([...filters, [id, value]]));
  }

  protected rowsOf(month: Month): CustomBenchmark[] {
    // With four benchmarks in a month this gives the first three, and any other filter value gives
    // all four.
    return this.filterOf(month) === 'show_last_3' ? month.benchmarks.slice(0, SHORT_LENGTH) : month.benchmarks;
  }
}
