import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** Gives the place that is held for the member to the next one in line. */
@Service()
export class SkipWaitingListCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);

  async execute(idSession: number): Promise<UseCaseResult> {
    const request = this.authService.callApiTokenized(this.apiRoutes.skipActivityWaitingListUrl(idSession), ApiMethod.PUT);
    return changeResult(await firstValueFrom(request), this.errorTextService);
  }
}
