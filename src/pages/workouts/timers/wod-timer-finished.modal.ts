/*
 * Shows a finished workout as a card inside animation-and-share, which also gets the video to
 * play. Name, time and rounds come in through inputs, and TimerTextsService turns the seconds into
 * clock text. The inputs have defaults, so an opener that leaves out the rounds gets a card
 * without that line.
 */
import { Component, inject, input } from '@angular/core';
import { RoutePath } from '@app/core/navigation/route-path';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { environment } from '@app/environments/environment';
import { AnimationAndShareComponent } from '@app/pages/records/celebration/animation-and-share.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TimerTextsService } from './timer-texts.service';

/** What the member has done, on a card to share. */
@Component({
  selector: 'wod-timer-finished-modal',
  imports: [AnimationAndShareComponent, SharedComponentsModule],
  template: `
    <modal-header background="blue" />
    <ion-content>
      <animation-and-share [videoUrl]="videoUrl">
        <img class="picture" src="assets/images/wod-timer/timer.png" alt="" />
        @if (!isPersonalizedApp) {
          <img class="logo" alt="" [src]="logo" />
        }
        <h1>{{ 'good_job' | translate }}</h1>
        <div class="facts">
          <icon-item icon="fal fa-stopwatch" itemColor="blue" [text]="(timerName() | translate).toUpperCase()" />
          <icon-item icon="fal fa-clock" itemColor="blue" [text]="texts.getClock(timeInSeconds())" />
        </div>
        @if (rounds()) {
          <p>{{ rounds() }}</p>
        }
      </animation-and-share>
    </ion-content>
  `,
  styleUrls: ['../../records/celebration/celebration.css', './wod-timer-finished.modal.css'],
})
export class WodTimerFinishedModal {
  /** Translation key. */
  readonly timerName = input('');
  /**
   * Whole seconds, the unit in which WodTimerComponent reports its result, not the milliseconds it
   * counts in.
   */
  readonly timeInSeconds = input(0);
  /** Such as "8x20/10s". */
  readonly rounds = input('');

  /**
   * Read once when the card is created. When it is true the template leaves out the logo, though
   * the field below is still filled.
   */
  protected readonly isPersonalizedApp = inject(UtilitiesService).isPersonalizedApp();
  protected readonly logo = RoutePath.HEADER_LOGO;
  protected readonly texts = inject(TimerTextsService);
  protected readonly videoUrl = `${environment.baseUrl}resources/videos/apps/timer.webm`;
}
