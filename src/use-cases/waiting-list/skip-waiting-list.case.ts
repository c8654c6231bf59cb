import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { ActivitySessionOption } from '@app/models/sessions/activity-session-option';
import type { UserSession } from '@app/services/activities/sessions.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';

/** Gives the place that is held for the member to the next one in line. */
@Service()
export class SkipWaitingListCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loaderService = inject(LoaderService);
  private readonly errorTextService = inject(ErrorTextService);

  async execute(idSession: number): Promise<UseCaseResult> {
    const url = this.apiRoutes.skipActivityWaitingListUrl(idSession);
    const request = this.authService.callApiTokenized(url, ApiMethod.PUT, {}, '', true);
    return changeResult(await firstValueFrom(withLoader(this.loaderService, request)), this.errorTextService);
  }

  /** What the lost answer would have said, told by the session loaded again. */
  found(now: UserSession | false): UseCaseResult | null {
    const hasLeft = now instanceof ActivitySessionOption && !now.userInfo.waiting;
    return hasLeft ? { success: ResponseStatus.SUCCESS } : null;
  }
}
