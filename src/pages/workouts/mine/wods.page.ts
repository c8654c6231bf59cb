import { Component, computed, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { WodsService } from '@app/services/wods/wods.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { WorkoutsByMonthComponent } from './workouts-by-month.component';

/** The member's workouts. */
@Component({
  selector: 'app-wods',
  imports: [SharedComponentsModule, WorkoutsByMonthComponent],
  template: `
    <custom-header [titleText]="'menuOptions.myWodbook' | translate" />
    <ion-content>
      <workouts-by-month
        detailIcon="fa-running"
        emptyIcon="fa-dumbbell"
        [emptyText]="'noWods' | translate"
        [of]="wods"
        [rows]="rows()"
        (chosen)="routingService.goToWodDetails($event.id)"
      />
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
export class WodsPage {
  private readonly wodsService = inject(WodsService);
  protected readonly routingService = inject(RoutingService);

  protected readonly wods = load({ ask: () => this.wodsService.getMyWods() });
  protected readonly rows = computed(() =>
    (this.wods.value() ?? []).map(({ activityName, date, id, name }) => ({ id, name, date, detail: activityName })),
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Wods');
  }
}
