import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService, WITHOUT_IDS } from '@app/core/api/auth.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import type { UserSession } from '@app/services/activities/sessions.service';

/** Gives the place that is held for the member to the next one in line. */
@Service()
export class SkipWaitingListCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idSession: number): Promise<Sent> {
    return this.authService.send(this.apiRoutes.skipActivityWaitingListUrl(idSession), WITHOUT_IDS, { method: ApiMethod.PUT });
  }

  /** What the lost answer would have said, told by the session loaded again. */
  found(now: UserSession | false): UseCaseResult | null {
    const hasLeft = now instanceof ActivitySessionOption && !now.userInfo.waiting;
    return hasLeft ? DONE : null;
  }
}
