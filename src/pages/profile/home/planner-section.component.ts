import { Component, computed, inject } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppModule } from '@app/models/center/app-data';
import { IconRowComponent } from '@app/shared/components/rows/icon-row.component';
import { TranslatePipe } from '@ngx-translate/core';

/** The way to the member's training. */
@Component({
  selector: 'planner-section',
  imports: [IconRowComponent, TranslatePipe],
  template: `
    <h2>
      <i class="fal fa-stopwatch" aria-hidden="true"></i>
      {{ 'module.27' | translate }}
    </h2>
    <div class="panel">
      @if (hasWods()) {
        <icon-row
          customIconClass="fal fa-clipboard-list"
          [showArrow]="true"
          [text]="'menuOptions.myWodbook' | translate"
          (click)="routingService.goToMyWods()"
        />
      }
      <icon-row
        customIconClass="fal fa-dumbbell"
        [showArrow]="true"
        [text]="'myRecords' | translate"
        (click)="routingService.goToMyRecords()"
      />
      <icon-row
        customIconClass="fal fa-stopwatch"
        [showArrow]="true"
        [text]="'wod_timer' | translate"
        (click)="routingService.goToWodTimer()"
      />
    </div>
  `,
  styleUrl: './section.css',
})
export class PlannerSectionComponent {
  protected readonly routingService = inject(RoutingService);
  protected readonly hasWods = computed(() => ApplicationService.center()?.hasModule(AppModule.WODS));
}
