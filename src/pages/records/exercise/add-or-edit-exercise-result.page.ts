import { Component, inject } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { ExerciseDetails, ExerciseResult } from '@app/models/records/exercise';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddExerciseResultComponent } from './add-exercise-result.component';

interface ExerciseResultState {
  exercise: ExerciseDetails;
  otherResults: ExerciseResult[];
  /** Null for a new one. */
  result: ExerciseResult | null;
}

@Component({
  selector: 'app-add-or-edit-exercise',
  imports: [AddExerciseResultComponent, SharedComponentsModule],
  template: `
    <custom-header [titleText]="state()?.exercise?.name ?? ''" />
    <ion-content>
      @if (state(); as state) {
        <add-exercise-result
          [exercise]="state.exercise"
          [otherResults]="state.otherResults"
          [result]="state.result"
          (dataUpdated)="routingService.goToBackPage()"
        />
      }
    </ion-content>
  `,
  styles: 'add-exercise-result { padding: var(--space-4) }',
})
export class AddOrEditExerciseResultPage {
  protected readonly routingService = inject(RoutingService);
  protected readonly state = pageState<ExerciseResultState>('exercise', 'otherResults', 'result');

  constructor() {
    GoogleAnalyticsService.trackRoute('Enter exercise result');
  }
}
