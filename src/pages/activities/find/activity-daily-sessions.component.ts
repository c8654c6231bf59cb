import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { type Load, load } from '@app/core/loading/load';
import { ActivitiesService } from '@app/services/activities/activities.service';
import type { ViewFormat } from '@app/shared/components/lists/view-format';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { EmptySessionsComponent } from './list/empty-sessions.component';
import { openAtNextSession } from './list/open-at-next-session';
import { waitAfterChoice } from './list/wait-after-choice';
import { SessionCardsComponent } from './list/session-cards.component';
import { NO_FILTER, SessionListBarComponent } from './list/session-list-bar.component';
import { type SessionList, SessionListsService } from './list/session-lists.service';
import { SessionRowsComponent } from './list/session-rows.component';
import { SessionSkeletonComponent } from './list/session-skeleton.component';

const WAIT = 2000;

/** The sessions of one category on one day. */
@Component({
  selector: 'activity-daily-sessions',
  imports: [
    EmptySessionsComponent,
    SessionCardsComponent,
    SessionListBarComponent,
    SessionRowsComponent,
    SessionSkeletonComponent,
    SharedComponentsModule,
  ],
  template: `
    <session-list-bar
      [sessions]="list.value()?.sessions ?? []"
      [showCategories]="false"
      [(filter)]="filter"
      [(format)]="format"
    />
    <load-state failure="load_failed.sessions" [of]="list">
      <session-skeleton skeleton />
      @if (!sessions().length) {
        <empty-sessions iconName="fa-biking" />
      } @else if (format() === 'list') {
        <session-rows
          [idNext]="list.value()!.idNext"
          [languages]="filter().selectedLanguages"
          [rows]="list.value()!.rows"
          [sessions]="sessions()"
        />
      } @else {
        <session-cards [filter]="filter()" [sessions]="sessions()" />
      }
    </load-state>
  `,
  styles: `
    :host {
      --bars-height: 3.75rlh;

      display: block;
      padding: 0 var(--space-4) var(--space-8);
    }
  `,
})
export class ActivityDailySessionsComponent {
  readonly idCategory = input.required<number>();
  readonly selectedDate = input.required<Date>();

  private readonly activitiesService = inject(ActivitiesService);
  private readonly sessionListsService = inject(SessionListsService);
  private readonly afterChoice = waitAfterChoice(WAIT);

  protected readonly list: Load<SessionList> = load({
    params: () => ({ day: this.selectedDate(), idCategory: this.idCategory() }),
    ask: ({ day, idCategory }) => this.afterChoice(day, this.sessionListsService.load(day, idCategory)),
  });

  protected readonly format = signal<ViewFormat>('list');
  /** Each day begins without one. */
  protected readonly filter = linkedSignal({ source: this.selectedDate, computation: () => NO_FILTER });
  protected readonly sessions = computed(() =>
    (this.list.value()?.sessions ?? []).filter((session) =>
      this.activitiesService.activitySessionsFilter(session, this.filter()),
    ),
  );

  constructor() {
    openAtNextSession(this.list);
  }
}
