import { Component, computed, inject, input } from '@angular/core';
import { centerNow } from '@app/core/time/center-now';
import { countDownTo, momentIn } from '@app/core/time/count-down-to';
import { normalizeUrl } from '@app/models/common/normalize-url';
import { parseDate } from '@app/models/common/parse-date';
import type { ZoomBroadcastData } from '@app/models/sessions/activity-session-attended';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

/** Takes part from home: how long until the session begins, then its video, its meeting or both. */
@Component({
  selector: 'live-video',
  imports: [SharedComponentsModule],
  template: `
    <div class="details">
      <h2 aria-level="1">{{ 'liveBroadcastVideo' | translate }}</h2>
      @if (timeLeftText()) {
        <info-notice color="secondary_custom" icon="fal fa-lightbulb-on" [text]="timeLeftText()" />
      } @else {
        @if (youtubeHtml()) {
          <h3 aria-level="2">Youtube</h3>
          <div class="video" [innerHTML]="youtubeHtml() | getHtml"></div>
        }
        @if (canJoinZoom()) {
          <h3 aria-level="2">Zoom</h3>
          <dl class="panel">
            <div>
              <dt>{{ 'meeting_id' | translate }}:</dt>
              <dd>{{ zoomBroadcastData().id }}</dd>
            </div>
            @if (zoomBroadcastData().password) {
              <div>
                <dt>{{ 'password' | translate }}</dt>
                <dd>{{ zoomBroadcastData().password }}</dd>
              </div>
            }
          </dl>
          <custom-color-button
            background="secondary_custom_color"
            height="medium"
            width="full"
            [text]="'open_in_zoom' | translate"
            (buttonClick)="openZoomBroadcast()"
          />
        }
      }
    </div>
  `,
  styles: `
    h3 {
      color: var(--color-primary);
    }

    .video ::ng-deep iframe {
      width: 100%;
      height: auto;
      aspect-ratio: 16 / 9;
      border: 0;
      border-radius: var(--radius-md);
    }

    dl {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(8rlh, 1fr));
      gap: var(--space-4);
      margin: 0;
      padding: var(--space-4);
    }

    dt {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }

    dd {
      margin: 0;
      color: var(--color-primary);
      font-weight: var(--weight-bold);
      overflow-wrap: break-word;
      user-select: text;
    }
  `,
})
export class LiveVideoComponent {
  private readonly translateService = inject(TranslateService);

  readonly youtubeHtml = input('');
  /** On the centre's clock. */
  readonly startTime = input.required<string>();
  readonly zoomBroadcastData = input.required<ZoomBroadcastData>();

  private readonly secondsLeft = countDownTo(() =>
    momentIn((parseDate(this.startTime()).getTime() - centerNow().getTime()) / 1000),
  );

  protected readonly timeLeftText = computed(() => {
    const seconds = this.secondsLeft();
    if (!seconds) return '';
    return this.translateService.instant('liveBroadcastVideoWillStartIn', {
      hours: Math.floor(seconds / 3600),
      minutes: Math.floor((seconds % 3600) / 60),
    });
  });
  protected readonly canJoinZoom = computed(() => this.zoomBroadcastData().id !== '' && this.zoomBroadcastData().url !== '');

  /** In the system's own browser, which knows whether the meeting's app is there. */
  protected openZoomBroadcast(): void {
    window.open(normalizeUrl(this.zoomBroadcastData().url), '_system', 'noopener');
  }
}
