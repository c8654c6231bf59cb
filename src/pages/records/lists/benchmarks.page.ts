/*
 * Shows one category's benchmarks, starting with the category from the navigation state and going
 * on with a fresh one. Title and rows both read the same load, so they change together when the
 * answer replaces what was handed over.
 */
import { Component, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { RecordsService } from '@app/services/records/records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { map } from 'rxjs';
import { RecordListComponent } from './record-list.component';

/** The benchmarks of one category. It comes along, and is read again for the number of results. */
@Component({
  selector: 'app-benchmarks',
  imports: [RecordListComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="category.value()?.name" />
    <ion-content>
      <record-list
        emptyIcon="fa-stopwatch"
        [emptyText]="'noBenchmarks' | translate"
        [of]="category"
        [rows]="category.value()?.benchmarks ?? []"
        (chosen)="routingService.goToBenchmarkDetails($event)"
      />
    </ion-content>
  `,
})
export class BenchmarksPage {
  private readonly recordsService = inject(RecordsService);
  protected readonly routingService = inject(RoutingService);

  private readonly state = pageState('category');
  protected readonly category = load({
    params: () => this.state()?.category,
    // The fresh category is found by the id of the given one. If it is no longer among the answer,
    // the given one stays, but a null answer remains null and is not covered up by it.
    ask: (given) =>
      this.recordsService
        .getBenchmarkCategories()
        .pipe(map((categories) => categories && (categories.find(({ id }) => id === given.id) ?? given))),
  });

  constructor() {
    const given = this.state()?.category;
    // Without a category there is nothing to preset.
    if (!given) return;
    // Set during construction, so the first rendering already has a title and rows.
    this.category.set(given);
    GoogleAnalyticsService.trackRoute('Benchmarks');
  }
}
