import {
  afterRenderEffect,
  Component,
  computed,
  debounced,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { action } from '@app/core/actions/action';
import { type Load, load } from '@app/core/loading/load';
import { centerNow } from '@app/core/time/center-now';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { ActivitiesService } from '@app/services/activities/activities.service';
import type { ViewFormat } from '@app/shared/components/lists/view-format';
import type { ActivityFilterInfo } from '@app/shared/popovers/activity-filter-info';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { addMonths, endOfMonth, max, startOfDay, startOfMonth } from 'date-fns';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { EmptySessionsComponent } from '../list/empty-sessions.component';
import { openAtNextSession } from '../list/open-at-next-session';
import { SessionCardsComponent } from '../list/session-cards.component';
import { NO_FILTER, SessionListBarComponent } from '../list/session-list-bar.component';
import { type SessionList, SessionListsService } from '../list/session-lists.service';
import { SessionRowsComponent } from '../list/session-rows.component';
import { SessionSkeletonComponent } from '../list/session-skeleton.component';
import { waitAfterChoice } from '../list/wait-after-choice';
import { LongDatePipe } from './long-date.pipe';
import { MonthSelectorComponent } from './month-selector.component';
import { MonthTextPipe } from './month-text.pipe';
import { ShortMonthYearPipe } from './short-month-year.pipe';

const WAIT = 1000;
const TYPING_PAUSE = 200;
const DAY_HEIGHT = 400;

interface MonthList extends SessionList {
  /** The last month that was asked for. */
  until: Date;
  /** That month was empty: nothing more is asked for. */
  isComplete: boolean;
}

interface SessionDay {
  /** "yyyy-MM-dd" */
  date: string;
  sessions: ActivitySessionDto[];
}

/** The sessions of one category, or of all, from the chosen month on: the next month follows when the end is in view. */
@Component({
  selector: 'activity-month-sessions',
  imports: [
    EmptySessionsComponent,
    LongDatePipe,
    MonthSelectorComponent,
    MonthTextPipe,
    SessionCardsComponent,
    SessionListBarComponent,
    SessionRowsComponent,
    SessionSkeletonComponent,
    SharedComponentsModule,
    ShortMonthYearPipe,
  ],
  templateUrl: './activity-month-sessions.component.html',
  styleUrls: ['../list/pill.css', './activity-month-sessions.component.css'],
})
export class ActivityMonthSessionsComponent {
  /** Null for all categories. */
  readonly idCategory = input<number | null>(null);

  private readonly activitiesService = inject(ActivitiesService);
  private readonly sessionListsService = inject(SessionListsService);
  private readonly utilitiesService = inject(UtilitiesService);
  private readonly afterChoice = waitAfterChoice(WAIT);
  private readonly end = viewChild<ElementRef<HTMLElement>>('end');

  private readonly month = signal(startOfMonth(centerNow()));
  protected readonly list: Load<MonthList> = load({
    params: () => ({ month: this.month(), idCategory: this.idCategory() }),
    ask: ({ month }) => this.afterChoice(month, this.loadFrom(month)),
  });
  /** Goes with the list: what is chosen next begins without it. */
  protected readonly hasMoreFailed = linkedSignal({ source: this.list.value, computation: () => false });
  /** The last month with sessions, which the month button names. */
  protected readonly lastMonth = computed(() => {
    const { until, isComplete } = this.list.value() ?? { until: this.month(), isComplete: false };
    return isComplete ? addMonths(until, -1) : until;
  });

  protected readonly isSelectorOpen = signal(false);
  protected readonly format = signal<ViewFormat>('list');
  protected readonly text = signal('');
  /** Letters appear at once; the list, which may be long, follows when the member pauses. */
  private readonly query = debounced(this.text, TYPING_PAUSE);
  protected readonly filter = linkedSignal<Date, ActivityFilterInfo>({
    source: this.month,
    computation: (_, previous) => ({ ...(previous?.value ?? NO_FILTER), selectedLanguages: [] }),
  });

  protected readonly sessions = computed(() => {
    const sessions = this.list.value()?.sessions ?? [];
    const names = this.findNames(sessions);
    return sessions.filter(
      (session) => names.has(session.nameActivity) && this.activitiesService.activitySessionsFilter(session, this.filter()),
    );
  });
  protected readonly days = computed(() => {
    const days = new Map<string, ActivitySessionDto[]>();
    for (const session of this.sessions()) {
      const date = session.startTimestamp.slice(0, 'yyyy-MM-dd'.length);
      const ofDay = days.get(date);
      if (ofDay) ofDay.push(session);
      else days.set(date, [session]);
    }
    return [...days].map(([date, sessions]): SessionDay => ({ date, sessions }));
  });
  protected readonly DAY_HEIGHT = DAY_HEIGHT;
  protected readonly dateOf = ({ date }: SessionDay) => date;

  protected readonly loadNextMonth = action(async () => {
    const shown = this.list.value();
    if (!shown) return;
    this.hasMoreFailed.set(false);
    const until = addMonths(shown.until, 1);
    const next = await firstValueFrom(this.sessionListsService.load(until, this.idCategory(), endOfMonth(until)));
    // Meanwhile another month may have been chosen, or the list loaded again.
    if (this.list.value() !== shown) return;
    if (!next) {
      this.hasMoreFailed.set(true);
      return;
    }
    this.list.set({
      ...shown,
      sessions: [...shown.sessions, ...next.sessions],
      rows: new Map([...shown.rows, ...next.rows]),
      until,
      isComplete: !next.sessions.length,
    });
  });

  constructor() {
    openAtNextSession(this.list);
    afterRenderEffect((onCleanup) => {
      const end = this.end()?.nativeElement;
      if (!end || this.loadNextMonth.isRunning()) return;
      const observer = new IntersectionObserver((changes) => {
        // A busy browser reports several changes at once: the last one counts.
        if (changes.at(-1)!.isIntersecting) void this.loadNextMonth();
      });
      observer.observe(end);
      onCleanup(() => observer.disconnect());
    });
  }

  protected changeDate(month: Date): void {
    this.month.set(month);
  }

  /** A reload brings all months that are shown. Of this month only what is still to come can be booked. */
  private loadFrom(month: Date): Observable<MonthList | null> {
    const { until = month, isComplete = false } = this.list.value() ?? {};
    const start = max([month, startOfDay(centerNow())]);
    return this.sessionListsService
      .load(start, this.idCategory(), endOfMonth(until))
      .pipe(map((list) => list && { ...list, until, isComplete }));
  }

  private findNames(sessions: readonly ActivitySessionDto[]): Set<string> {
    const names = new Set(sessions.map(({ nameActivity }) => nameActivity));
    return new Set([...names].filter(this.utilitiesService.searchFor(this.query.value())));
  }
}
