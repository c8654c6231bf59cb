import { Component } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddExerciseResultComponent } from './add-exercise-result.component';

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
          (dataUpdated)="goBack()"
        />
      }
    </ion-content>
  `,
  styles: 'add-exercise-result { padding: var(--space-4) }',
})
export class AddOrEditExerciseResultPage {
  protected readonly state = pageState('exercise', 'otherResults', 'result');
  protected readonly goBack = goBackIfShown();

  constructor() {
    GoogleAnalyticsService.trackRoute('Enter exercise result');
  }
}
