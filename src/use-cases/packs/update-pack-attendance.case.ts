import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { PackBooking } from '@app/models/packs/pack-booking';

/** Changes how many people come to a booked pack. */
@Service()
export class UpdatePackAttendanceUseCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idPackBooking: number, attendants: number): Promise<Sent> {
    const url = this.apiRoutes.updateBookingAttendanceUrl(idPackBooking);
    const params = ({ idUser }: MyIds) => ({ action_by: idUser, num_users: attendants });
    return this.authService.send(url, params, { method: ApiMethod.PUT });
  }

  /** What the lost answer would have said, told by the booking loaded again. */
  found({ users }: PackBooking, attendants: number): UseCaseResult | null {
    return users === attendants ? DONE : null;
  }
}
