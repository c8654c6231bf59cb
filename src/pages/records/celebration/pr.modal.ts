/*
 * Fills the celebration card with a picture, the exercise's name, the result and, if there is one,
 * the metric. The texts are computed from the two required inputs and follow them when they
 * change. Playing the video, showing the card after it and sharing are left to
 * animation-and-share, which gets all this as projected content.
 */
import { Component, computed, inject, input } from '@angular/core';
import { RoutePath } from '@app/core/navigation/route-path';
import { DatesService } from '@app/core/time/dates.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import type { Exercise, ExerciseResultParams } from '@app/models/records/exercise';
import { NO_METRIC_ID, SECONDS_UNIT_ID } from '@app/models/records/units';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AnimationAndShareComponent } from './animation-and-share.component';

/** Celebrates a result that beats the member's best. */
@Component({
  selector: 'pr-modal',
  imports: [AnimationAndShareComponent, SharedComponentsModule],
  template: `
    <modal-header background="blue" />
    <ion-content>
      <animation-and-share [videoUrl]="videoUrl">
        <img class="picture" src="assets/images/records/pr.png" alt="" />
        @if (!isPersonalizedApp) {
          <img class="logo" alt="" [src]="logo" />
        }
        <h1>{{ exercise().name }}</h1>
        <p class="result">
          <strong>{{ value() }}</strong>
          @if (unit()) {
            <span>{{ unit() }}</span>
          }
        </p>
        @if (resultParams().idMetricUnit !== noMetric) {
          <p class="metric">
            {{ resultParams().metricValue | resultWithUnit: resultParams().idMetricUnit : exercise().units : true }}
          </p>
        }
      </animation-and-share>
    </ion-content>
  `,
  styleUrls: ['./celebration.css', './pr.modal.css'],
})
export class PrModal {
  private readonly datesService = inject(DatesService);

  readonly resultParams = input.required<ExerciseResultParams>();
  readonly exercise = input.required<Pick<Exercise, 'name' | 'units'>>();

  protected readonly isPersonalizedApp = inject(UtilitiesService).isPersonalizedApp();
  protected readonly logo = RoutePath.HEADER_LOGO;
  /**
   * A field, because the template cannot reach an imported constant.
   */
  protected readonly noMetric = NO_METRIC_ID;
  protected readonly videoUrl = `${environment.baseUrl}resources/videos/apps/pr.webm`;

  /**
   * Decides for both value and unit, so a time is not written with an abbreviation behind it.
   */
  private readonly isTime = computed(() => this.resultParams().idResultUnit === SECONDS_UNIT_ID);

  /**
   * A time is held in seconds and written like a clock, 125 as 02:05; another result is written as
   * it is, 95 as 95.
   */
  protected readonly value = computed(() => {
    const { result } = this.resultParams();
    return this.isTime() ? this.datesService.getSecondsFormat(result) : String(result);
  });

  /**
   * Empty for a time and for an id that the exercise's units do not hold; the template then leaves
   * out the span. Id 1 with the units [{ id: 1, abbreviation: 'Kg' }] gives Kg.
   */
  protected readonly unit = computed(() => {
    if (this.isTime()) return '';
    return this.exercise().units.find(({ id }) => id === this.resultParams().idResultUnit)?.abbreviation ?? '';
  });
}
