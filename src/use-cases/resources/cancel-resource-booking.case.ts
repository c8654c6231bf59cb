import { inject, Service } from '@angular/core';
import { BOOKED_ON } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readText } from '@app/models/common/read';
import { replyError } from '@app/models/common/reply-error';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';

@Service()
export class CancelResourceBookingUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly translateService = inject(TranslateService);

  async execute(idBooking: number): Promise<UseCaseResult> {
    const params = { id_booking: idBooking, refund: 1, booked_on: BOOKED_ON };
    const reply = await firstValueFrom(this.authService.changeAsMember(this.apiRoutes.cancelResourceBookingUrl(), params));
    if (!reply) return NO_ANSWER;
    const error = replyError(reply);
    if (!error) return this.succeed();
    // Only the text of "not yours" names the owner.
    const values = { full_name: readText(reply['owner_full_name']) };
    const message = this.errorTextService.getErrorText('error.deleteBooking.', error, values);
    return { success: ResponseStatus.API_ERROR, message };
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ cancelled }: ResourceBookingAttended): UseCaseResult | null {
    return cancelled ? this.succeed() : null;
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('deleteBookingConfirmation') };
  }
}
