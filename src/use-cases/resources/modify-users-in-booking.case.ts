import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ErrorTextService } from '@app/core/api/error-text.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ChangeService } from '@app/core/loading/change.service';
import { glance } from '@app/core/loading/changes';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { DONE, type Sent, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { ResourcesService } from '@app/services/resources/resources.service';

const ERRORS = 'error.modifyUsersInBooking.';
const FAILED = 8;

/** One who comes, one who goes, or one in the place of another. */
export interface PlayersChange {
  comes?: UserOnBooking | 'guest';
  /** The id of a player, or of a guest with a row of their own. */
  goes?: number;
}

/** Changes who plays in a booking that stands. */
@Service()
export class ModifyUsersInBookingCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly changeService = inject(ChangeService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly loaderService = inject(LoaderService);
  private readonly resourcesService = inject(ResourcesService);
  private readonly routingService = inject(RoutingService);

  /** `shown` is what the member sees. The others stay as the server has them now: they may have been changed elsewhere. */
  async changeOne(shown: ResourceBookingAttended, change: PlayersChange): Promise<Sent> {
    const { comes, goes } = change;
    const now = await whileLoading(this.loaderService, () => glance(() => this.resourcesService.getBooking(shown.idBooking)));
    const failure = { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText(ERRORS, FAILED) };
    if (!now) return this.routingService.isInMaintenance() ? TOLD : failure;
    const done = this.found(now, shown, change);
    if (done) return done;
    const others = now.usersOnBooking.filter(({ idUser }) => idUser !== goes);
    // Who was to be replaced has gone already.
    if (goes && others.length === now.usersOnBooking.length) return failure;
    const players = typeof comes === 'object' ? [...others, comes] : others;
    return this.execute(shown.idBooking, players, comes === 'guest' ? 1 : 0);
  }

  /** All who shall play. `nGuests` are new ones, without a row. */
  execute(idBooking: number, players: readonly UserOnBooking[], nGuests: number): Promise<Sent> {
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
    return this.authService.send(this.apiRoutes.modifyUsersInBookingUrl(), params, { errors: ERRORS });
  }

  /** What a lost answer would have said, told by the booking loaded again. Each new guest has got a row there. */
  found(now: ResourceBookingAttended, shown: ResourceBookingAttended, { comes, goes }: PlayersChange): UseCaseResult | null {
    const [ids, before] = [now, shown].map(({ usersOnBooking }) => usersOnBooking.map(({ idUser }) => idUser));
    const isNewGuest = ({ hostedBy, idUser }: UserOnBooking) => hostedBy !== idUser && !before!.includes(idUser);
    const hasCome = comes === 'guest' ? now.usersOnBooking.some(isNewGuest) : !comes || ids!.includes(comes.idUser);
    const hasGone = !goes || !ids!.includes(goes);
    return hasCome && hasGone ? DONE : null;
  }

  handleResponse(result: UseCaseResult): void {
    this.changeService.tell(result, 'action_performed_successfully');
  }
}
