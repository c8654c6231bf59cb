import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { TranslateService } from '@ngx-translate/core';

@Service()
export class RequestResourceLightUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly translateService = inject(TranslateService);

  execute(idBooking: number): Promise<Sent> {
    return this.authService.send(
      this.apiRoutes.requestBookingLightUrl(),
      { id_booking: idBooking },
      { errors: 'error.requestLight.', read: () => this.succeed() },
    );
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ lightData }: ResourceBookingAttended): UseCaseResult | null {
    return lightData?.activated ? this.succeed() : null;
  }

  private succeed(): UseCaseResult {
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('success.requestLight') };
  }
}
