import { Component, computed, effect, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { WodsService } from '@app/services/wods/wods.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { WhiteboardComponent } from './whiteboard.component';

/** What everybody reached in one workout. */
@Component({
  selector: 'app-wod-details',
  imports: [SharedComponentsModule, WhiteboardComponent],
  template: `
    <custom-header [titleText]="details.value()?.name ?? ''" />
    <ion-content>
      <load-state failure="load_failed.workout" shape="text" [of]="details">
        @if (details.value(); as wodDetails) {
          <whiteboard [canSaveResults]="true" [idWod]="idWod()!" [wodDetails]="wodDetails" />
        }
      </load-state>
    </ion-content>
  `,
  styles: `
    @media (min-width: 1024px) {
      :host {
        --column-width: 64rem;
      }
    }
  `,
})
export class WodDetailsPage {
  private readonly wodsService = inject(WodsService);

  private readonly state = pageState('wodId');
  protected readonly idWod = computed(() => this.state()?.wodId);
  protected readonly details = load({ params: this.idWod, ask: (id) => this.wodsService.getWodDetails(id) });

  constructor() {
    const name = computed(() => this.details.value()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Wod - ${name()}`);
    });
  }
}
