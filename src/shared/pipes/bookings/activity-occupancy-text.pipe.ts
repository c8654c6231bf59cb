import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { map, type Observable } from 'rxjs';
import { inEachLanguage } from '@app/core/language/in-each-language';
import { ApplicationService } from '@app/core/session/application.service';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';

/** How full a session of the calendar is: in numbers where the centre shows them, else in words. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'activityOccupancyText' })
export class ActivityOccupancyTextPipe implements PipeTransform {
  private readonly applicationService = inject(ApplicationService);
  private readonly translateService = inject(TranslateService);

  transform(session: ActivitySessionDto): Observable<string> {
    return inEachLanguage(this.translateService, () =>
      this.applicationService
        .getApplicationData()
        .pipe(map((appData) => this.getText(session, appData?.allowShowAttendance ?? false))),
    );
  }

  /** For lists, which read the centre once for all their sessions. */
  getText(session: ActivitySessionDto, allowShowAttendance: boolean): string {
    if (!session.cancelled && allowShowAttendance) return `${session.nInscribed}/${session.nCapacity}`;
    return this.translateService.instant(session.cancelled ? 'cancelled' : occupancyKey(session));
  }
}

export function occupancyKey(session: ActivitySessionDto): string {
  if (session.userInfo.attending) return 'attending';
  if (session.userInfo.waiting) return 'inWaitingList';
  if (session.nInscribed < session.nCapacity) return 'available';
  return session.nInscribedOnWaitingList >= session.nCapacityWaitingList ? 'full' : 'waiting_list_available';
}
