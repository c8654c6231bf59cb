import { Component, computed, effect, ElementRef, inject, input, output } from '@angular/core';
import { skipSecondTap, TIME_TO_LOOK } from '@app/core/actions/skip-second-tap';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ModifyUsersAction, type ModifyUsersData } from '@app/models/resources/modify-users-data';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PlayerRowComponent } from './player-row.component';

/** Who plays, what each pays, and the ways to change it: at once in a new booking, at the server in one that stands. */
@Component({
  selector: 'resource-users',
  imports: [PlayerRowComponent, SharedComponentsModule],
  templateUrl: './resource-users.component.html',
  styleUrl: './resource-users.component.css',
})
export class ResourceUsersComponent {
  private readonly datesService = inject(DatesService);
  private readonly routingService = inject(RoutingService);
  private readonly idMember = inject(LoggedSessionService).getMyIds().idUser;

  readonly bookingConditions = input.required<ResourceBookingOption | ResourceBookingAttended>();
  readonly category = input.required<ResourceCategory>();
  readonly guestPrice = input.required<number | null>();

  /** A new booking with other players. */
  readonly bookingConditionsChange = output<ResourceBookingOption>();
  /** The id of who shall leave a booking that stands. */
  readonly playerRemoved = output<number>();

  protected readonly total = computed(() => this.bookingConditions().getTotalUsersOnBooking());
  protected readonly isComplete = computed(() => this.total() >= this.category().minUsersForBooking);
  protected readonly canModify = computed(() => {
    const booking = this.bookingConditions();
    return booking instanceof ResourceBookingOption || booking.canEditUsers;
  });
  protected readonly canAdd = computed(() => this.canModify() && this.total() < this.category().maxUsersForBooking);
  /** A booking that stands keeps as many players as it needs. */
  protected readonly canRemove = computed(
    () => this.bookingConditions() instanceof ResourceBookingOption || this.total() > this.category().minUsersForBooking,
  );
  protected readonly players = computed(() => {
    const booking = this.bookingConditions();
    return booking.usersOnBooking.map((player) => {
      const isMember = player.idUser === this.idMember;
      const ownPrice =
        isMember && booking instanceof ResourceBookingOption ? booking.getPriceForMember(this.guestPrice() ?? 0) : null;
      return { player, isMember, price: ownPrice ?? player.price, due: ownPrice ?? player.totalDueToPay };
    });
  });
  protected readonly guests = computed(() => Array.from({ length: this.bookingConditions().nGuests }, (_, index) => index + 1));
  protected readonly editLimit = computed(() => {
    const booking = this.bookingConditions();
    if (!(booking instanceof ResourceBookingAttended) || !booking.canEditUsers) return '';
    const limit = booking.editUsersLimitTimestamp;
    return `${this.datesService.getShortDateWithWeekday(limit)}, ${this.datesService.getTimeInHoursMinutes(limit)}`;
  });

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let before: readonly (number | string)[] = [];
    effect(() => {
      const now = [...this.bookingConditions().usersOnBooking.map(({ idUser }) => idUser), ...this.guests().map(String)];
      // The next row has taken the place of the one that was tapped.
      if (before.some((row) => !now.includes(row))) skipSecondTap(element, TIME_TO_LOOK);
      before = now;
    });
  }

  protected removePlayer(player: UserOnBooking): void {
    const booking = this.bookingConditions();
    if (booking instanceof ResourceBookingOption) {
      const players = booking.usersOnBooking.filter(({ idUser }) => idUser !== player.idUser);
      this.change(booking, players, booking.nGuests);
    } else {
      this.playerRemoved.emit(player.idUser);
    }
  }

  protected removeGuest(): void {
    const booking = this.bookingConditions();
    if (booking instanceof ResourceBookingOption) this.change(booking, booking.usersOnBooking, booking.nGuests - 1);
  }

  protected addPlayers(): void {
    this.openPlayersPage({ action: ModifyUsersAction.ADD });
  }

  protected replace(replaced: Pick<ModifyUsersData, 'userToReplace' | 'guestToReplaceIndex'>): void {
    this.openPlayersPage({ action: ModifyUsersAction.REPLACE, ...replaced });
  }

  private change(booking: ResourceBookingOption, players: UserOnBooking[], nGuests: number): void {
    const changed = booking.copy();
    changed.setPlayers(players, nGuests);
    this.bookingConditionsChange.emit(changed);
  }

  private openPlayersPage(how: Pick<ModifyUsersData, 'action' | 'userToReplace' | 'guestToReplaceIndex'>): void {
    const booking = this.bookingConditions();
    const data: ModifyUsersData = {
      booking,
      category: this.category(),
      guestPrice: this.guestPrice(),
      isEditing: booking instanceof ResourceBookingAttended,
      ...how,
    };
    this.routingService.goToModifyUsersInBookingView(data);
  }
}
