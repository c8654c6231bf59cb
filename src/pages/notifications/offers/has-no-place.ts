import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';

export const hasNoPlace = (session: UserSession | false): boolean => !(session instanceof ActivitySessionAttended);
