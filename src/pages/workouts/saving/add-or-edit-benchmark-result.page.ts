import { Component, inject } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { BenchmarkResult, RecordBenchmark } from '@app/models/records/record-benchmark';
import { CanNotSaveResultsTextPipe } from '@app/shared/pipes/wod/can-not-save-results-text.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddBenchmarkResultComponent } from '../../records/benchmark/add-benchmark-result.component';

interface BenchmarkResultState {
  details: RecordBenchmark;
  /** Null for a new one. */
  result: BenchmarkResult | null;
}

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
            @let reason = result.belongsToCompetition | canNotSaveResultsText: result.verifiedBy : result.verifiedByTimestamp;
            @if (reason || result.idWod) {
              <info-notice
                color="secondary_custom"
                icon="far fa-lightbulb-on"
                [text]="reason || ('cannot_edit_benchmark_date' | translate)"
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
  private readonly routingService = inject(RoutingService);

  protected readonly state = pageState<BenchmarkResultState>('details', 'result');
  private isShown = true;

  constructor() {
    if (this.state()) GoogleAnalyticsService.trackRoute('Enter benchmark result');
  }

  ionViewWillEnter(): void {
    this.isShown = true;
  }

  ionViewWillLeave(): void {
    this.isShown = false;
  }

  /** Another page may have opened above it meanwhile. */
  protected goBack(): void {
    if (this.isShown) void this.routingService.goToBackPage();
  }
}
