import { Component } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { CanNotSaveResultsTextPipe } from '@app/shared/pipes/wod/can-not-save-results-text.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddBenchmarkResultComponent } from '../../records/benchmark/add-benchmark-result.component';

/** One result of a benchmark: a new one, or one to change. */
@Component({
  selector: 'app-add-or-edit-benchmark-result',
  imports: [AddBenchmarkResultComponent, CanNotSaveResultsTextPipe, SharedComponentsModule],
  template: `
    <custom-header [titleText]="state()?.details?.name ?? ''" />
    <ion-content>
      @if (state(); as state) {
        <div class="column">
          @if (state.result; as result) {
            @let isReadOnly = result.belongsToCompetition || result.verifiedBy;
            @if (isReadOnly || result.idWod) {
              <info-notice
                color="secondary_custom"
                icon="far fa-lightbulb-on"
                [text]="
                  isReadOnly
                    ? (result.belongsToCompetition | canNotSaveResultsText: result.verifiedBy : result.verifiedByTimestamp)
                    : ('cannot_edit_benchmark_date' | translate)
                "
              />
            }
          }
          <add-benchmark-result [details]="state.details" [result]="state.result" (dataUpdated)="goBack()" />
        </div>
      }
    </ion-content>
  `,
  styles: `
    .column {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
      padding: var(--space-4);
    }
  `,
})
export class AddOrEditBenchmarkResultPage {
  protected readonly state = pageState('details', 'result');
  protected readonly goBack = goBackIfShown();

  constructor() {
    if (this.state()) GoogleAnalyticsService.trackRoute('Enter benchmark result');
  }
}
