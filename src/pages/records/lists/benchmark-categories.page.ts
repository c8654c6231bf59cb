/*
 * Lists the benchmark categories, with a row for the centre itself on top if it has the workouts
 * module. The rows draw on two loads, the centre's data and the categories, and the list is given
 * both, so it does not call itself empty while one is still to come. The favourites category is
 * never a row of its own: its benchmarks are handed over when the centre's row is opened.
 */
import { Component, computed, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppModule } from '@app/models/center/app-data';
import { type BenchmarkCategory, FAVOURITE_BENCHMARKS_CATEGORY_ID } from '@app/models/records/record-benchmark';
import { RecordsService } from '@app/services/records/records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { RecordListComponent, type RecordRow } from './record-list.component';

interface CategoryRow extends RecordRow {
  /** Null for the centre's own workouts and favourites. */
  category: BenchmarkCategory | null;
}

/** The kinds of benchmarks, and first the centre's own. */
@Component({
  selector: 'app-benchmark-categories',
  imports: [RecordListComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="'wod' | translate" />
    <ion-content>
      <record-list
        emptyIcon="fa-stopwatch"
        [emptyText]="'noBenchmarkCategories' | translate"
        [hasSearch]="true"
        [of]="[center, categories]"
        [rows]="rows()"
        (chosen)="open($event)"
      />
    </ion-content>
  `,
})
export class BenchmarkCategoriesPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly recordsService = inject(RecordsService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly center = load({ ask: () => this.applicationService.getApplicationData(), once: true });
  protected readonly categories = load({ ask: () => this.recordsService.getBenchmarkCategories(), once: true });

  /**
   * Has to come after `translateService`, which it uses at once while the fields are set up. The
   * centre's name is read in a callback, and is empty as long as there is no data.
   */
  private readonly centerTitle = this.translateService.translate('centerWods', () => ({
    centerName: this.center.value()?.name ?? '',
  }));
  /**
   * For Favourites and Heroes with Murph and DT, this gives the centre's row and then "Heroes"
   * with "Murph, DT" beneath it. The centre's row can take over the favourites id because that
   * category was filtered out, so the id is not in the list twice.
   */
  protected readonly rows = computed<CategoryRow[]>(() => {
    const categories = (this.categories.value() ?? [])
      .filter(({ id }) => id !== FAVOURITE_BENCHMARKS_CATEGORY_ID)
      .map((category) => ({ ...category, category, names: category.benchmarks.map(({ name }) => name).join(', ') }));
    if (!this.center.value()?.hasModule(AppModule.WODS)) return categories;
    const names = this.translateService.translate('wodsAndBenchmarks')();
    return [{ id: FAVOURITE_BENCHMARKS_CATEGORY_ID, category: null, name: this.centerTitle(), names }, ...categories];
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Benchmark categories');
  }

  /**
   * The centre's row is told by its null category, not by its id. If there are no favourites, an
   * empty list goes along, which the page it opens does not put on screen early.
   */
  protected open({ category }: CategoryRow): void {
    if (category) {
      this.routingService.goToBenchmarks(category);
      return;
    }
    const favourites = this.categories.value()?.find(({ id }) => id === FAVOURITE_BENCHMARKS_CATEGORY_ID);
    this.routingService.goToCustomBenchmarks(favourites?.benchmarks ?? []);
  }
}
