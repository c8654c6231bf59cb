import { Component } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddBodyResultComponent } from './add-body-result.component';

@Component({
  selector: 'app-add-or-edit-body-result',
  imports: [AddBodyResultComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="state()?.bodyMeasure?.name ?? ''" />
    <ion-content>
      @if (state(); as state) {
        <add-body-result [bodyMeasure]="state.bodyMeasure" [currentResult]="state.result" (dataUpdated)="goBack()" />
      }
    </ion-content>
  `,
  styles: 'add-body-result { padding: var(--space-4) }',
})
export class AddOrEditBodyResultPage {
  protected readonly state = pageState('bodyMeasure', 'result');
  protected readonly goBack = goBackIfShown();

  constructor() {
    GoogleAnalyticsService.trackRoute('Enter body result');
  }
}
