/*
 * Shows two lists behind a segment: the benchmarks of the centre's workouts, and its favourites.
 * Favourites handed over in the navigation state are shown first and then replaced by a fresh
 * answer, while the workout benchmarks have to be asked for. Both loads take their parameter from
 * that same state. Choosing a row in either list opens the details of its benchmark.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { FAVOURITE_BENCHMARKS_CATEGORY_ID } from '@app/models/records/record-benchmark';
import { RecordsService } from '@app/services/records/records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { WorkoutsByMonthComponent } from '../../workouts/mine/workouts-by-month.component';
import { RecordListComponent } from '../lists/record-list.component';

/**
 * The values double as the ids of the segment buttons, so `selectedTab` holds one of them. The
 * template tests for CUSTOM alone, and anything else shows the favourites.
 */
enum CustomBenchmarksTab {
  CUSTOM = 0,
  FAVOURITES = 1,
}

/** The centre's own benchmarks: those of its workouts, and its favourites. */
@Component({
  selector: 'app-custom-benchmarks',
  imports: [RecordListComponent, SharedComponentsModule, WorkoutsByMonthComponent],
  template: `
    <custom-header [titleText]="centerName()" />
    <custom-segment [segmentButtonItems]="segmentButtonItems()" [(selectedTab)]="selectedTab" />
    <ion-content>
      @if (selectedTab() === Tab.CUSTOM) {
        <workouts-by-month
          detailIcon="fa-stopwatch"
          emptyIcon="fa-stopwatch"
          [emptyText]="'noBenchmarks' | translate"
          [of]="customBenchmarks"
          [rows]="customRows()"
          (chosen)="routingService.goToBenchmarkDetails($event.benchmark)"
        />
      } @else {
        <record-list
          emptyIcon="fa-stopwatch"
          [emptyText]="'noBenchmarks' | translate"
          [of]="favouriteBenchmarks"
          [rows]="favouriteBenchmarks.value() ?? []"
          (chosen)="routingService.goToBenchmarkDetails($event)"
        />
      }
    </ion-content>
  `,
  styles: `
    custom-segment {
      box-sizing: border-box;
      width: min(100%, var(--column-width));
      margin-inline: auto;
      padding: var(--space-1) var(--space-4) var(--space-3);
    }
  `,
})
export class CustomBenchmarksPage {
  private readonly recordsService = inject(RecordsService);
  private readonly translateService = inject(TranslateService);
  protected readonly routingService = inject(RoutingService);

  private readonly state = pageState('benchmarks');
  protected readonly customBenchmarks = load({
    params: () => this.state()?.benchmarks,
    ask: () => this.recordsService.getCustomBenchmarks(),
    once: true,
  });
  /**
   * Recasts the benchmarks for the month list, with the workout's name as title and the
   * benchmark's own name as detail. The benchmark itself travels in the row, because the template
   * takes it back out of the chosen row to open its details. Without a value the list is empty.
   */
  protected readonly customRows = computed(() =>
    (this.customBenchmarks.value() ?? []).map((benchmark) => ({
      benchmark,
      name: benchmark.wodName,
      date: benchmark.date,
      detail: benchmark.name,
    })),
  );
  /** They come along, and are read again for the number of results. */
  protected readonly favouriteBenchmarks = load({
    params: () => this.state()?.benchmarks,
    // A null answer stays null instead of turning into a list. Otherwise the handed-over list
    // stands in only when the favourites category is absent: a category with an empty list stays
    // empty, as `??` does not replace it.
    ask: (given) =>
      this.recordsService
        .getBenchmarkCategories()
        .pipe(
          map(
            (categories) =>
              categories && (categories.find(({ id }) => id === FAVOURITE_BENCHMARKS_CATEGORY_ID)?.benchmarks ?? given),
          ),
        ),
  });

  /**
   * A template reaches only members of its class, so the enum needs a field to be compared with.
   */
  protected readonly Tab = CustomBenchmarksTab;
  protected readonly selectedTab = signal(CustomBenchmarksTab.CUSTOM);
  /**
   * The translations are read inside the computed, so the buttons follow when a text changes.
   */
  protected readonly segmentButtonItems = computed(() => [
    { id: CustomBenchmarksTab.CUSTOM, text: this.translateService.translate('workoutsOfTheDay')() },
    { id: CustomBenchmarksTab.FAVOURITES, text: this.translateService.translate('benchmarks')() },
  ]);
  protected readonly centerName = computed(() => ApplicationService.center()?.name);

  constructor() {
    const given = this.state()?.benchmarks;
    // An empty array is truthy and gets past this check, to be sorted out by its length below.
    // Only absent state returns here.
    if (!given) return;
    // Without an answer the page before had none to hand over.
    if (given.length) this.favouriteBenchmarks.set(given);
    GoogleAnalyticsService.trackRoute('Custom benchmarks');
  }
}
