import { Component, computed, inject, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { Wod } from '@app/models/wod/wod';
import { WodsService } from '@app/services/wods/wods.service';
import type { FilterTextRowValue } from '@app/shared/components/lists/filter-text-row-value';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { isSameMonth } from 'date-fns';

const SHORT_LENGTH = 3;

/** One month of workouts, in the server's order. */
interface WodsMonthGroup {
  date: Date;
  monthYear: string;
  wods: Wod[];
}

/** The member's workouts by month. */
@Component({
  selector: 'app-wods',
  imports: [SharedComponentsModule],
  templateUrl: './wods.page.html',
  styleUrl: './wods.page.css',
})
export class WodsPage {
  private readonly datesService = inject(DatesService);
  private readonly wodsService = inject(WodsService);
  protected readonly routingService = inject(RoutingService);

  protected readonly wods = load({ ask: () => this.wodsService.getMyWods() });
  private readonly month = signal<Date | null>(null);
  /** By the text of their month. */
  private readonly filterValues = signal<Record<string, FilterTextRowValue>>({});

  private readonly groups = computed(() => this.buildWodsAndDates(this.wods.value() ?? []));
  protected readonly shownGroups = computed(() => {
    const month = this.month();
    return this.groups()
      .filter(({ date }) => !month || isSameMonth(date, month))
      .map((group) => {
        const filterValue = this.filterValues()[group.monthYear] ?? 'show_last_3';
        return { ...group, filterValue, shown: filterValue === 'show_all' ? group.wods : group.wods.slice(0, SHORT_LENGTH) };
      });
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Wods');
  }

  protected filterWodsByDate(month: Date | null): void {
    this.month.set(month);
  }

  protected setFilter(monthYear: string, value: FilterTextRowValue): void {
    this.filterValues.update((values) => ({ ...values, [monthYear]: value }));
  }

  private buildWodsAndDates(wods: readonly Wod[]): WodsMonthGroup[] {
    const groups = new Map<string, WodsMonthGroup>();
    for (const wod of wods) {
      const date = parseDate(wod.date);
      const monthYear = this.datesService.getShortMonthAndYear(date, true);
      const group = groups.get(monthYear) ?? { date, monthYear, wods: [] };
      group.wods.push(wod);
      groups.set(monthYear, group);
    }
    return [...groups.values()];
  }
}
