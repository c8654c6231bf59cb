import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { DatesService } from '@app/core/time/dates.service';
import type { ColorClass, TextFormClass } from '@app/models/common/enumerations';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import type { IconItem } from '@app/shared/components/cards/icon-item';
import { ActivityOccupancyTextPipe } from './activity-occupancy-text.pipe';

/** The times and the occupancy of a session on its card. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'buildActivityIconItems' })
export class BuildActivityIconItemsPipe implements PipeTransform {
  private readonly datesService = inject(DatesService);
  private readonly occupancyTextPipe = inject(ActivityOccupancyTextPipe);

  transform(session: ActivitySessionDto): Observable<IconItem[]> {
    const times = [session.startTimestamp, session.endTimestamp].map((time) => this.datesService.getTimeInHoursMinutes(time));
    return this.occupancyTextPipe.transform(session).pipe(
      map((occupancy) => [
        { iconClass: 'fal fa-clock', text: times.join(' - '), size: 'small' },
        {
          iconClass: 'fal fa-users',
          text: occupancy,
          size: 'small',
          extraClass: session.cancelled
            ? 'error__background'
            : `${this.getOccupancyColor(session)} ${this.getOccupancyForm(session)}`,
          badgeFormat: session.cancelled,
        },
      ]),
    );
  }

  /** Tells an open waiting list and a full session apart without their colours. */
  getOccupancyForm(session: ActivitySessionDto): TextFormClass | '' {
    if (session.isUserInscribedOrCanJoin()) return '';
    if (session.isUserOnWaitingListOrCanJoin()) return 'outlined__text';
    return session.nInscribed >= session.nCapacity ? 'filled__text' : '';
  }

  getOccupancyColor(session: ActivitySessionDto): ColorClass {
    if (session.isUserInscribedOrCanJoin()) return 'green__color';
    return session.isUserOnWaitingListOrCanJoin() ? 'yellow__color' : 'error__color';
  }
}
