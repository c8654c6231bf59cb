import { Component, inject } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { BodyMeasure, BodyResult } from '@app/models/records/body-measure';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddBodyResultComponent } from './add-body-result.component';

interface BodyResultState {
  bodyMeasure: BodyMeasure;
  /** Null for a new one. */
  result: BodyResult | null;
}

@Component({
  selector: 'app-add-or-edit-body-result',
  imports: [AddBodyResultComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="state()?.bodyMeasure?.name ?? ''" />
    <ion-content>
      @if (state(); as state) {
        <add-body-result
          [bodyMeasure]="state.bodyMeasure"
          [currentResult]="state.result"
          (dataUpdated)="routingService.goToBackPage()"
        />
      }
    </ion-content>
  `,
  styles: 'add-body-result { padding: var(--space-4) }',
})
export class AddOrEditBodyResultPage {
  protected readonly routingService = inject(RoutingService);
  protected readonly state = pageState<BodyResultState>('bodyMeasure', 'result');

  constructor() {
    GoogleAnalyticsService.trackRoute('Enter body result');
  }
}
