import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { withLoader } from '@app/core/feedback/with-loader';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { replyError } from '@app/models/common/reply-error';
import { firstValueFrom, Subject } from 'rxjs';

/** Changes who plays in a booking that stands, and tells the member how it went. */
@Service()
export class ModifyUsersInBookingCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loaderService = inject(LoaderService);
  private readonly toasterService = inject(ToasterService);

  /** Emits after each try: only the booking, loaded again, tells who plays then. */
  readonly tried = new Subject<void>();

  /** False also for a lost answer. */
  async execute(idBooking: number, players: readonly UserOnBooking[], nGuests: number): Promise<boolean> {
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
    const request = this.authService.callAsMember(this.apiRoutes.modifyUsersInBookingUrl(), params);
    const reply = await firstValueFrom(withLoader(this.loaderService, request));
    this.tried.next();
    if (!reply) return false;
    const error = replyError(reply);
    if (error) this.toasterService.showErrorMessage(`error.modifyUsersInBooking.${error}`);
    else this.toasterService.showDefaultSuccessMessage();
    return !error;
  }
}
