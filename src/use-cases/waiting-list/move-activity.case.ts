import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService, WITHOUT_IDS } from '@app/core/api/auth.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';

/** Gives up one booked session for another: both or neither. */
@Service()
export class MoveActivityCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idSessionToLeave: number, idNewSession: number): Promise<Sent> {
    const url = this.apiRoutes.moveToOtherActivitySessionUrl(idSessionToLeave);
    return this.authService.send(url, { ...WITHOUT_IDS, new_activity_calendar: idNewSession }, { method: ApiMethod.PUT });
  }

  /** What the lost answer would have said, told by the new session loaded again. */
  found(now: UserSession | false): UseCaseResult | null {
    return now instanceof ActivitySessionAttended ? DONE : null;
  }
}
