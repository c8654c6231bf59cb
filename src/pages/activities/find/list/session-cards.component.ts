import { Component, computed, inject, input } from '@angular/core';
import { ApplicationService } from '@app/core/session/application.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { ActivitiesService } from '@app/services/activities/activities.service';
import type { ActivityFilterInfo } from '@app/shared/popovers/activity-filter-info';
import { ActivityStateTextPipe } from '@app/shared/pipes/bookings/activity-state-text.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { BuildActivityCardIconItemsPipe } from './build-activity-card-icon-items.pipe';

/** Half of a card's height, since two stand side by side. */
const CARD_HEIGHT = 150;

/** Sessions as pictures, in one block for each chosen language. */
@Component({
  selector: 'session-cards',
  imports: [ActivityStateTextPipe, BuildActivityCardIconItemsPipe, SharedComponentsModule],
  template: `
    @for (block of blocks(); track block.languageId) {
      @if (block.languageId) {
        <h3>
          <i class="fal fa-language" aria-hidden="true"></i>
          {{ block.languageId | languageNamePipe | async }}
        </h3>
      }
      <visible-rows [rowHeight]="CARD_HEIGHT" [rows]="block.sessions" [trackBy]="idOf">
        <ng-template let-session>
          <image-text-card
            [badgeColorClass]="session | activityBadgeColor"
            [hiddenText]="session | activityStateText: showCounts()"
            [iconItems]="
              ((withDate() ? (session | buildActivityCardIconItems) : (session | buildActivityIconItems)) | async) ?? []
            "
            [image]="session.image"
            [showBadge]="session.isUserInscribedOrOnWaitingList()"
            [smallIcon]="session | activityAlertIcon"
            [subtitleText]="session.coachName"
            [title]="session.nameActivity"
            (cardClick)="routingService.goToSession(session.idActivityCalendar)"
          />
        </ng-template>
      </visible-rows>
    }
  `,
  styles: `
    visible-rows {
      --rows-columns: repeat(2, minmax(0, 1fr));
      --rows-gap: var(--space-3);
    }

    @media (min-width: 1024px) {
      visible-rows {
        --rows-columns: repeat(4, minmax(0, 1fr));
      }
    }

    @container page (max-width: 17rlh) {
      visible-rows {
        --rows-columns: minmax(0, 1fr);
      }
    }
  `,
  styleUrl: './language-heading.css',
})
export class SessionCardsComponent {
  readonly sessions = input.required<ActivitySessionDto[]>();
  readonly filter = input.required<ActivityFilterInfo>();
  readonly withDate = input(false);

  private readonly activitiesService = inject(ActivitiesService);
  protected readonly routingService = inject(RoutingService);

  protected readonly showCounts = computed(() => ApplicationService.center()?.allowShowAttendance ?? false);
  protected readonly blocks = computed(() =>
    this.activitiesService.sortAndGroupFilteredSessionsByLanguage(this.filter(), this.sessions()),
  );

  protected readonly CARD_HEIGHT = CARD_HEIGHT;
  protected readonly idOf = ({ idActivityCalendar }: ActivitySessionDto) => idActivityCalendar;
}
