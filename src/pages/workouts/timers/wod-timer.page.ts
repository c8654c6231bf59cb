/*
 * Offers the four workout timers as buttons, each of which goes to its timer through
 * RoutingService. The header's back button and the device's way back both end at the member's
 * profile, and the visit is reported once per page created. The logo is picked when the page is
 * created and does not change afterwards.
 */
import { Component, inject } from '@angular/core';
import { onGoBack } from '@app/core/device/on-go-back';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** The choice of a workout timer. */
@Component({
  selector: 'app-wod-timer',
  imports: [SharedComponentsModule],
  template: `
    <custom-header
      backgroundColor="dark"
      [backButtonCustomFunctionality]="true"
      (backButtonClick)="routingService.goToMyProfile()"
    />
    <ion-content>
      <div class="choice">
        <header>
          <h1>{{ 'wod_timer' | translate }}</h1>
          @if (logo) {
            <img alt="" [src]="logo" />
          }
        </header>
        <custom-color-button
          background="dark_grey"
          width="full"
          [text]="'mnarrowcast.for_time' | translate"
          [textUppercase]="true"
          (buttonClick)="routingService.goToForTimeTimer()"
        />
        <custom-color-button background="yellow" text="AMRAP" width="full" (buttonClick)="routingService.goToAMRAPTimer()" />
        <custom-color-button background="green" text="EMOM" width="full" (buttonClick)="routingService.goToEMOMTimer()" />
        <custom-color-button
          width="full"
          [text]="'mnarrowcast.tabata' | translate"
          [textUppercase]="true"
          (buttonClick)="routingService.goToTABATATimer()"
        />
      </div>
    </ion-content>
  `,
  styleUrls: ['./timer-ground.css', './wod-timer.page.css'],
})
export class WodTimerPage {
  /**
   * Used by the template for every way out of this page, so it cannot be private.
   */
  protected readonly routingService = inject(RoutingService);

  /** Only the generic editions show one. */
  protected readonly logo = inject(UtilitiesService).isPersonalizedApp()
    ? ''
    : `assets/logo/${UtilitiesService.isTeskfitApp() ? 'teskfit' : 'teskplay'}-white.png`;

  constructor() {
    GoogleAnalyticsService.trackRoute('Timer selector');
    // The header sets its own back function in the template, so a change of destination has to be
    // made in both places. The arrow function reads routingService only when going back, and keeps
    // this bound to the page.
    onGoBack(() => this.routingService.goToMyProfile());
  }
}
