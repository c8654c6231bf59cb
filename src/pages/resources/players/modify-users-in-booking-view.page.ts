import { Component, computed, inject, signal } from '@angular/core';
import { LowerCasePipe } from '@angular/common';
import { action } from '@app/core/actions/action';
import { onGoBack } from '@app/core/device/on-go-back';
import { ScannerService } from '@app/core/device/scanner.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { load } from '@app/core/loading/load';
import { ChangeService } from '@app/core/loading/change.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageState } from '@app/core/navigation/page-state';
import { keepInHistory } from '@app/core/navigation/tab-history';
import { sessionIdentity } from '@app/core/storage/session-identity';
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
import { ModifyUsersInBookingCase } from '@app/use-cases/resources/modify-users-in-booking.case';
import { IonInput } from '@ionic/angular/ion-input';
import { firstValueFrom } from 'rxjs';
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
  private readonly changeService = inject(ChangeService);
  private readonly modifyUsersInBookingCase = inject(ModifyUsersInBookingCase);
  private readonly resourcesService = inject(ResourcesService);
  private readonly scannerService = inject(ScannerService);
  private readonly shownBookingService = inject(ShownBookingService);
  private readonly toasterService = inject(ToasterService);
  private readonly usersService = inject(UsersService);

  protected readonly data = this.revive(pageState('modifyUsersData')()?.modifyUsersData);

  /** 0 for a new booking. */
  private readonly idBooking = this.data?.booking instanceof ResourceBookingAttended ? this.data.booking.idBooking : 0;

  protected readonly players = signal(this.data?.booking.usersOnBooking ?? []);
  protected readonly nGuests = signal(this.data?.booking.nGuests ?? 0);
  protected readonly total = computed(() => this.players().length + this.nGuests());
  protected readonly isReplacing = this.data?.action === ModifyUsersAction.REPLACE;
  /** The server has not been asked about these players yet. What it has refused is not sent a second time. */
  private isUnsent = !this.isReplacing;
  private readonly session = sessionIdentity.current;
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

  /** Who plays in a booking that stands. What is under way keeps all else from starting. */
  private readonly booked = () => this.resourcesService.getBooking(this.idBooking);
  private readonly changed = signal(false);

  constructor() {
    GoogleAnalyticsService.trackRoute('Modify users in booking');
    onGoBack(() => this.leave());
  }

  /** The browser's own way back keeps the changes too. */
  ionViewWillLeave(): void {
    if (this.session === sessionIdentity.current) void this.send();
  }

  protected readonly addUser = action((user: FoundUser) => this.add(user), this.changed);

  protected readonly addGuest = action(async () => {
    const { players, nGuests } = this.withoutReplaced();
    this.change(players, nGuests + 1);
    await this.leaveWhenDone();
  }, this.changed);

  protected removeUser(idUser: number): void {
    this.change(
      this.players().filter((player) => player.idUser !== idUser),
      this.nGuests(),
    );
  }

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
    else await this.sendAndLeave();
  }

  private readonly sendAndLeave = action(() => this.sendAndGoBack(), this.changed);

  private async add({ avatar, fullName, idUser }: FoundUser): Promise<void> {
    if (!this.data || this.isPlaying(idUser)) return;
    const { booking, category } = this.data;
    const price = await firstValueFrom(
      this.resourcesService.getUserPriceForBooking({ ...booking, idUser, idCategory: category.id }),
    );
    if (price === null) return;
    const { players, nGuests } = this.withoutReplaced();
    const player: UserOnBooking = {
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
    this.change([...players, player], nGuests);
    await this.leaveWhenDone();
  }

  private isPlaying(idUser: number): boolean {
    return this.players().some((player) => player.idUser === idUser);
  }

  private withoutReplaced(): { players: UserOnBooking[]; nGuests: number } {
    const { guestToReplaceIndex, userToReplace } = this.data ?? {};
    return {
      players: this.players().filter(({ idUser }) => idUser !== userToReplace?.idUser),
      nGuests: this.nGuests() - (guestToReplaceIndex ? 1 : 0),
    };
  }

  private change(players: UserOnBooking[], nGuests: number): void {
    this.players.set(players);
    this.nGuests.set(nGuests);
    this.isUnsent = true;
    if (!this.data || this.data.isEditing) return;
    this.data.booking.setPlayers(players, nGuests);
    keepInHistory({ modifyUsersData: this.data });
  }

  private async leaveWhenDone(): Promise<void> {
    if (this.isReplacing || this.total() >= (this.data?.category.maxUsersForBooking ?? 0)) await this.sendAndGoBack();
  }

  private async sendAndGoBack(): Promise<void> {
    if (await this.send()) {
      await this.goBack();
    } else if (this.isReplacing && this.data) {
      this.players.set(this.data.booking.usersOnBooking);
      this.nGuests.set(this.data.booking.nGuests);
    }
  }

  /** Only a booking that stands changes at the server. False when it has not. */
  private async send(): Promise<boolean> {
    if (!this.idBooking || !this.isUnsent) return true;
    this.isUnsent = false;
    const [playersCase, players, nGuests] = [this.modifyUsersInBookingCase, this.players(), this.nGuests()];
    const request = () => playersCase.execute(this.idBooking, players, nGuests);
    const result = await this.changeService.run({
      request,
      look: this.booked,
      found: (now) => playersCase.found(now, players, nGuests),
    });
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
