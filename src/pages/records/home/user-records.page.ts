/*
 * Opens the records section with three cards, each leading to its own list. The names of the
 * record items are loaded for the page, and each card carries a key for its own share of them next
 * to its image, title and way onward.
 */
import { Component, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { RecordHeaderImage } from '@app/models/records/record-header-image';
import { RecordsService } from '@app/services/records/records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** The way to benchmarks, exercises and body measures. */
@Component({
  selector: 'app-user-records',
  imports: [SharedComponentsModule],
  templateUrl: './user-records.page.html',
  styleUrls: ['../../../shared/components/cards/card.css', './user-records.page.css'],
})
export class UserRecordsPage {
  private readonly recordsService = inject(RecordsService);
  private readonly routingService = inject(RoutingService);

  protected readonly names = load({ ask: () => this.recordsService.getRecordItemNames(), once: true });

  /**
   * The literal types are kept by `as const`, so `names` and `titleKey` are exact strings to the
   * type checker and not just any string. A new card needs all four properties, as the others
   * have.
   */
  protected readonly cards = [
    {
      image: RecordHeaderImage.BENCHMARK,
      titleKey: 'wod',
      names: 'benchmarkCategoryNames',
      // Arrow functions keep `this` on the page, wherever the card is opened from.
      open: () => this.routingService.goToBenchmarkCategories(),
    },
    {
      image: RecordHeaderImage.EXERCISE,
      titleKey: 'exercises',
      names: 'exerciseNames',
      open: () => this.routingService.goToExercises(),
    },
    {
      image: RecordHeaderImage.BODY,
      titleKey: 'body',
      names: 'bodyNames',
      open: () => this.routingService.goToBodyMeasures(),
    },
  ] as const;

  constructor() {
    GoogleAnalyticsService.trackRoute('Records');
  }
}
