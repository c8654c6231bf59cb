import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';

/** Changes who plays in a booking that stands. */
@Service()
export class ModifyUsersInBookingCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly toasterService = inject(ToasterService);

  async execute(idBooking: number, players: readonly UserOnBooking[], nGuests: number): Promise<UseCaseResult> {
    const params = ({ idUser: idMember }: MyIds) => ({
      id_booking: idBooking,
      ...Object.fromEntries(
        players.flatMap(({ idUser, price }, row) => [
          [`users_on_booking[${row}][id_user]`, idUser],
          [`users_on_booking[${row}][price]`, price],
          [`users_on_booking[${row}][price_befdis]`, price],
          [`users_on_booking[${row}][n_guests]`, idUser === idMember ? nGuests : 0],
        ]),
      ),
    });
    const reply = await firstValueFrom(this.authService.changeAsMember(this.apiRoutes.modifyUsersInBookingUrl(), params));
    return changeResult(reply, this.errorTextService, 'error.modifyUsersInBooking.');
  }

  /** What the lost answer would have said, told by the booking loaded again. Each new guest has got a row there. */
  found(now: ResourceBookingAttended, players: readonly UserOnBooking[], nGuests: number): UseCaseResult | null {
    const ids = now.usersOnBooking.map(({ idUser }) => idUser);
    const isAsSent = players.every(({ idUser }) => ids.includes(idUser));
    return isAsSent && now.getTotalUsersOnBooking() === players.length + nGuests ? { success: ResponseStatus.SUCCESS } : null;
  }

  handleResponse({ message, success }: UseCaseResult): void {
    if (success === ResponseStatus.SUCCESS) this.toasterService.showSuccessMessage();
    else if (message) this.toasterService.showErrorMessage(message, false);
  }
}
