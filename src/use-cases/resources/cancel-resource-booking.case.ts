import { inject, Service } from '@angular/core';
import { BOOKED_ON } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readText } from '@app/models/common/read';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { TranslateService } from '@ngx-translate/core';

@Service()
export class CancelResourceBookingUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly translateService = inject(TranslateService);

  execute(idBooking: number): Promise<Sent> {
    const params = { id_booking: idBooking, refund: 1, booked_on: BOOKED_ON };
    return this.authService.send(this.apiRoutes.cancelResourceBookingUrl(), params, {
      errors: 'error.deleteBooking.',
      // Only the text of "not yours" names the owner.
      values: (refusal) => ({ full_name: readText(refusal['owner_full_name']) }),
      read: () => this.succeed(),
    });
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ cancelled }: ResourceBookingAttended): UseCaseResult | null {
    return cancelled ? this.succeed() : null;
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('deleteBookingConfirmation') };
  }
}
