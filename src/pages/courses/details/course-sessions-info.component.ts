import { Component, computed, inject, input, signal } from '@angular/core';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { FilterTextRowValue } from '@app/shared/components/lists/filter-text-row-value';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

const SHORT_LENGTH = 3;

/** The sessions of a course, to come and past, the nearest first. */
@Component({
  selector: 'course-sessions-info',
  imports: [SharedComponentsModule],
  template: `
    <h1>{{ 'sessions' | translate }}</h1>
    @for (group of groups(); track group.text) {
      @if (group.sessions.length) {
        <section [class.past]="group.isPast">
          <filter-text-row
            headerBackgroundColor="white"
            [rowAmount]="group.sessions.length"
            [text]="group.text | translate"
            [(filterValue)]="group.filterValue"
          />
          <ol class="panel">
            @for (session of shownOf(group); track $index) {
              <li>
                <strong>{{ session | dateMonthYearNumeric: true }}</strong>
                <span>{{ datesService.getWeekDay(session.getDay()) }}</span>
                <time>{{ datesService.getTimeInHoursMinutes(session) }}</time>
              </li>
            }
          </ol>
        </section>
      }
    }
    @if (!sessionsTimestamps().length) {
      <empty-view iconName="fa-clipboard-list" [text]="'no_course_sessions' | translate" />
    }
  `,
  styleUrl: './course-sessions-info.component.css',
})
export class CourseSessionsInfoComponent {
  protected readonly datesService = inject(DatesService);

  /** Start times of the centre's clock. */
  readonly sessionsTimestamps = input.required<string[]>();

  private readonly comingFilter = signal<FilterTextRowValue>('show_last_3');
  private readonly pastFilter = signal<FilterTextRowValue>('show_last_3');

  protected readonly groups = computed(() => {
    const now = centerNow();
    const sessions = this.sessionsTimestamps()
      .map(parseDate)
      .sort((one, other) => one.getTime() - other.getTime());
    const coming = sessions.filter((start) => start >= now);
    const past = sessions.filter((start) => start < now).reverse();
    return [
      { text: 'upcomingBookings', sessions: coming, isPast: false, filterValue: this.comingFilter },
      { text: 'pastBookings', sessions: past, isPast: true, filterValue: this.pastFilter },
    ];
  });

  protected shownOf({ sessions, filterValue }: { sessions: Date[]; filterValue: () => FilterTextRowValue }): Date[] {
    return filterValue() === 'show_all' ? sessions : sessions.slice(0, SHORT_LENGTH);
  }
}
