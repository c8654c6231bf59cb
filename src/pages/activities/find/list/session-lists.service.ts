import { inject, Service } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { ActivitiesService } from '@app/services/activities/activities.service';
import { ActivityCalendarBuilder, type ActivitySessionRow } from '@app/services/activities/activity-calendar.builder';
import { type Observable, switchMap } from 'rxjs';

export interface SessionList {
  sessions: ActivitySessionDto[];
  /** By the session's id. */
  rows: ReadonlyMap<number, ActivitySessionRow>;
  /** The first session that has not begun, when others stand before it. */
  idNext: number | null;
}

/** Sessions of the calendar with the rows that show them. Null stands for no answer. */
@Service()
export class SessionListsService {
  private readonly activitiesService = inject(ActivitiesService);
  private readonly activityCalendarBuilder = inject(ActivityCalendarBuilder);
  private readonly datesService = inject(DatesService);

  load(start: Date, idCategory: number | null, end = start): Observable<SessionList | null> {
    return this.activitiesService.getActivitySessions(start, idCategory, end).pipe(
      switchMap(async (sessions) => {
        if (!sessions) return null;
        const now = await this.datesService.getCenterCurrentDateTime();
        const rows = await this.activityCalendarBuilder.buildTextRowDTOs(sessions, now);
        const next = sessions.findIndex(({ startTimestamp }) => parseDate(startTimestamp) > now);
        return {
          sessions,
          rows: new Map(rows.map((row) => [row.idActivityCalendar, row])),
          idNext: next > 0 ? sessions[next]!.idActivityCalendar : null,
        };
      }),
    );
  }
}
