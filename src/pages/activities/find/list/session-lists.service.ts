import { inject, Service } from '@angular/core';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { ActivitiesService } from '@app/services/activities/activities.service';
import { ActivityCalendarBuilder, type ActivitySessionRow } from '@app/services/activities/activity-calendar.builder';
import { type Observable, switchMap } from 'rxjs';

export interface SessionList {
  sessions: ActivitySessionDto[];
  /** By the session's id. */
  rows: ReadonlyMap<number, ActivitySessionRow>;
}

/** Sessions of the calendar with the rows that show them. Null stands for no answer. */
@Service()
export class SessionListsService {
  private readonly activitiesService = inject(ActivitiesService);
  private readonly activityCalendarBuilder = inject(ActivityCalendarBuilder);

  load(start: Date, idCategory: number | null, end = start): Observable<SessionList | null> {
    return this.activitiesService.getActivitySessions(start, idCategory, end).pipe(
      switchMap(async (sessions) => {
        if (!sessions) return null;
        const rows = await this.activityCalendarBuilder.buildTextRowDTOs(sessions);
        return { sessions, rows: new Map(rows.map((row) => [row.idActivityCalendar, row])) };
      }),
    );
  }
}
