/*
 * Loads the body measures and lists them, and opens the details of the one that is chosen.
 */
import { Component, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { RecordsService } from '@app/services/records/records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { RecordListComponent } from './record-list.component';

/** What the member can measure of their body. */
@Component({
  selector: 'app-body-measures',
  imports: [RecordListComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="'body' | translate" />
    <ion-content>
      <record-list
        emptyIcon="fa-pen-ruler"
        [emptyText]="'noBodyMeasures' | translate"
        [of]="bodyMeasures"
        [rows]="bodyMeasures.value() ?? []"
        (chosen)="routingService.goToBodyMeasureDetails($event)"
      />
    </ion-content>
  `,
})
export class BodyMeasuresPage {
  private readonly recordsService = inject(RecordsService);
  /**
   * The template calls this, which is why it is protected: a private member would be out of its
   * reach.
   */
  protected readonly routingService = inject(RoutingService);

  /**
   * Used twice by the list: as the state of loading, and for the rows, which are an empty array as
   * long as there is no value.
   */
  protected readonly bodyMeasures = load({ ask: () => this.recordsService.getBodyMeasures() });

  constructor() {
    GoogleAnalyticsService.trackRoute('Body measures');
  }
}
