import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';

@Service()
export class RequestResourceLightUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly translateService = inject(TranslateService);

  async execute(idBooking: number): Promise<UseCaseResult> {
    const request = this.authService.changeAsMember(this.apiRoutes.requestBookingLightUrl(), { id_booking: idBooking });
    const reply = await firstValueFrom(request);
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    return error
      ? { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.requestLight.', error) }
      : this.succeed();
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ lightData }: ResourceBookingAttended): UseCaseResult | null {
    return lightData?.activated ? this.succeed() : null;
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('success.requestLight') };
  }
}
