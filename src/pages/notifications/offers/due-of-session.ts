import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';

/** Null when the member has no place in it. */
export function dueOfSession(session: UserSession | false): number | null {
  return session instanceof ActivitySessionAttended ? session.totalDueToPay : null;
}
