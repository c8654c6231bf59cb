import { Component, computed, effect, ElementRef, inject, signal } from '@angular/core';
import { LowerCasePipe } from '@angular/common';
import { action } from '@app/core/actions/action';
import { skipSecondTap, TIME_TO_LOOK } from '@app/core/actions/skip-second-tap';
import { onGoBack } from '@app/core/device/on-go-back';
import { ScannerService } from '@app/core/device/scanner.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { keepInHistory } from '@app/core/navigation/tab-history';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { UserOnBooking } from '@app/models/bookings/user-on-booking';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber } from '@app/models/common/read';
import { PaidStatus } from '@app/models/payment/paid-status';
import { ModifyUsersAction, type ModifyUsersData } from '@app/models/resources/modify-users-data';
import { ResourceBooking } from '@app/models/resources/resource-booking';
import { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import type { FoundUser } from '@app/models/users/found-user';
import { ResourcesService } from '@app/services/resources/resources.service';
import { UsersService } from '@app/services/users/users.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ModifyUsersInBookingCase, type PlayersChange } from '@app/use-cases/resources/modify-users-in-booking.case';
import { IonInput } from '@ionic/angular/ion-input';
import { firstValueFrom, of } from 'rxjs';
import { ShownBookingService } from '../booking/shown-booking.service';
import { PlayerRowComponent } from './player-row.component';

const MIN_CHARACTERS = 3;

/** Adds players and guests to a booking, or puts one in the place of another. */
@Component({
  selector: 'app-modify-users-in-booking-view',
  imports: [IonInput, LowerCasePipe, PlayerRowComponent, SharedComponentsModule],
  templateUrl: './modify-users-in-booking-view.page.html',
  styleUrl: './modify-users-in-booking-view.page.css',
})
export class ModifyUsersInBookingViewPage {
  private readonly modifyUsersInBookingCase = inject(ModifyUsersInBookingCase);
  private readonly resourcesService = inject(ResourcesService);
  private readonly scannerService = inject(ScannerService);
  private readonly shownBookingService = inject(ShownBookingService);
  private readonly toasterService = inject(ToasterService);
  private readonly usersService = inject(UsersService);

  protected readonly data = this.revive(pageState('modifyUsersData')()?.modifyUsersData);

  /** A new booking is only here. In one that stands the server tells who plays, whatever the page was opened with. */
  protected readonly booking = load<ResourceBooking, ResourceBooking>({
    params: () => this.data?.booking,
    ask: (booking) =>
      booking instanceof ResourceBookingAttended ? this.resourcesService.getBooking(booking.idBooking) : of(booking.copy()),
  });
  private readonly changed = () => this.booking;

  protected readonly players = computed(() => this.booking.value()?.usersOnBooking ?? []);
  protected readonly nGuests = computed(() => this.booking.value()?.nGuests ?? 0);
  protected readonly total = computed(() => this.players().length + this.nGuests());
  protected readonly isReplacing = this.data?.action === ModifyUsersAction.REPLACE;
  private readonly goBack = goBackIfShown();

  protected readonly query = signal('');
  protected readonly hasQuery = computed(() => this.query().trim().length >= MIN_CHARACTERS);
  protected readonly found = load({
    params: () => (this.hasQuery() ? this.query().trim() : undefined),
    ask: (text) => this.usersService.findUsers(text),
    once: true,
  });
  protected readonly results = computed(() => {
    const users = (this.found.value() ?? []).map((user) => ({ user, isPlaying: this.isPlaying(user.idUser) }));
    return this.isReplacing ? users.filter(({ isPlaying }) => !isPlaying) : users;
  });

  protected readonly MIN_CHARACTERS = MIN_CHARACTERS;
  protected readonly canScan = !UtilitiesService.isWebPlatform();
  protected readonly isScanning = computed(() => ScannerService.scannerViewIsOpen);

  constructor() {
    GoogleAnalyticsService.trackRoute('Modify users in booking');
    onGoBack(() => this.leave());
    if (this.data) this.booking.set(this.data.booking);
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const players = computed(() =>
      this.players()
        .map(({ idUser }) => idUser)
        .join(),
    );
    effect(() => {
      players();
      // Who has been added can now be removed at the same place, and the other way round.
      skipSecondTap(element.querySelector('visible-rows'), TIME_TO_LOOK);
    });
  }

  protected readonly addUser = action((user: FoundUser) => this.add(user), this.changed);
  protected readonly addGuest = action(() => this.change({ comes: 'guest' }), this.changed);
  protected readonly removeUser = action((goes: number) => this.change({ goes }), this.changed);

  protected readonly scan = action(async () => {
    const payload = await this.scannerService.startScanAndDecodeToken();
    if (!payload) return;
    const idUser = readNumber(payload['userId']);
    if (!idUser) {
      this.toasterService.showErrorMessage('invalid_qr_code');
      return;
    }
    const user = await firstValueFrom(this.usersService.getUser(idUser));
    if (!user) return;
    if (this.isPlaying(idUser)) this.toasterService.showErrorMessage('user_already_in_booking');
    else await this.add(user);
  }, this.changed);

  protected async leave(): Promise<void> {
    if (this.isScanning()) await this.scannerService.stopScan();
    else await this.goBack();
  }

  private async add({ avatar, fullName, idUser }: FoundUser): Promise<void> {
    if (!this.data || this.isPlaying(idUser)) return;
    const { booking, category } = this.data;
    const price = await firstValueFrom(
      this.resourcesService.getUserPriceForBooking({ ...booking, idUser, idCategory: category.id }),
    );
    if (price === null) {
      // Who is refused may have been added on another device.
      void this.booking.look();
      return;
    }
    const comes: UserOnBooking = {
      idUser,
      hostedBy: idUser,
      fullName,
      avatar,
      totalDueToPay: price,
      price,
      totalPaid: 0,
      paidStatus: PaidStatus.NOT_APPLICABLE,
      willBePaid: false,
    };
    await this.change({ comes });
  }

  private isPlaying(idUser: number): boolean {
    return this.players().some((player) => player.idUser === idUser);
  }

  /** Each change of a booking that stands reaches the server at once: nothing is left to be sent when the page closes. */
  private async change({ comes, goes = this.data?.userToReplace?.idUser }: PlayersChange): Promise<void> {
    const { data } = this;
    const shown = this.booking.value();
    if (!data || !shown) return;
    const [size, room] = [shown.getTotalUsersOnBooking(), data.category.maxUsersForBooking];
    if (comes && !this.isReplacing && size >= room) {
      this.toasterService.showErrorMessage('error.modifyUsersInBooking.4');
      return;
    }
    if (shown instanceof ResourceBookingAttended) {
      if (!(await this.changeBooked(shown, { comes, goes }))) return;
    } else {
      const players = shown.usersOnBooking.filter(({ idUser }) => idUser !== goes);
      const nGuests = shown.nGuests + (comes === 'guest' ? 1 : 0) - (data.guestToReplaceIndex ? 1 : 0);
      data.booking.setPlayers(typeof comes === 'object' ? [...players, comes] : players, nGuests);
      this.booking.set(data.booking.copy());
      keepInHistory({ modifyUsersData: data });
    }
    if (this.isReplacing || (comes && size + 1 >= room)) await this.goBack();
  }

  private async changeBooked(shown: ResourceBookingAttended, change: PlayersChange): Promise<boolean> {
    const playersCase = this.modifyUsersInBookingCase;
    const request = () => playersCase.changeOne(shown, change);
    const result = await this.booking.change(request, (now) => playersCase.found(now as ResourceBookingAttended, shown, change));
    playersCase.handleResponse(result);
    return result.success === ResponseStatus.SUCCESS;
  }

  /** After a refresh the browser gives back a copy of the record, without its methods. */
  private revive(data: ModifyUsersData | undefined): ModifyUsersData | undefined {
    if (!data || data.booking instanceof ResourceBooking) return data;
    if (data.isEditing) return { ...data, booking: ResourceBookingAttended.of(data.booking) };
    const booking = ResourceBookingOption.of(data.booking);
    this.shownBookingService.keepChanges(booking);
    return { ...data, booking };
  }
}
