import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import type { ActivitySessionDto } from '@app/models/sessions/calendar/activity-session-dto';
import { SessionJoinError } from '@app/models/sessions/session-join-error';

/** Marks a session that the member may not join for another reason than its places. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'activityAlertIcon' })
export class ActivityAlertIconPipe implements PipeTransform {
  transform({ userInfo }: ActivitySessionDto): string {
    const { canJoin, attending, waiting, error } = userInfo;
    return canJoin || attending || waiting || error === SessionJoinError.FULL ? '' : 'fal fa-seal-exclamation';
  }
}
