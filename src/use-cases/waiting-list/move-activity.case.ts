import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitySessionAttended } from '@app/models/sessions/activity-session-attended';
import type { UserSession } from '@app/services/activities/sessions.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';

/** Gives up one booked session for another: both or neither. */
@Service()
export class MoveActivityCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loaderService = inject(LoaderService);
  private readonly errorTextService = inject(ErrorTextService);

  async execute(idSessionToLeave: number, idNewSession: number): Promise<UseCaseResult> {
    const url = this.apiRoutes.moveToOtherActivitySessionUrl(idSessionToLeave);
    const request = this.authService.callApiTokenized(url, ApiMethod.PUT, { new_activity_calendar: idNewSession }, '', true);
    return changeResult(await firstValueFrom(withLoader(this.loaderService, request)), this.errorTextService);
  }

  /** What the lost answer would have said, told by the new session loaded again. */
  found(now: UserSession | false): UseCaseResult | null {
    return now instanceof ActivitySessionAttended ? { success: ResponseStatus.SUCCESS } : null;
  }
}
