import { Component, computed, effect, inject, linkedSignal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { onGoBack } from '@app/core/device/on-go-back';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import { type Pack, type PackPosItem, PackPriceMode } from '@app/models/packs/pack';
import type { PackBookedItem, PackBooking } from '@app/models/packs/pack-booking';
import { restOf } from '@app/models/payment/amount';
import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import { PacksService } from '@app/services/packs/packs.service';
import { PaymentsService, PREPARE_PAYMENTS_URL } from '@app/services/payments/payments.service';
import { iconSections } from '@app/shared/components/headers/icon-sections';
import { ModalService } from '@app/shared/modals/modal.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { UpdatePackAttendanceUseCase } from '@app/use-cases/packs/update-pack-attendance.case';
import { kindOf, PackBookingItemKind, UpdatePackItemsUseCase } from '@app/use-cases/packs/update-pack-items.case';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { PackBookingCardComponent } from '../details/pack-booking-card.component';
import { PosItemCardComponent } from '../details/pos-item-card.component';
import { packActions, SEE_BOOKING } from './pack-actions';

interface BookedPack {
  booking: PackBooking;
  pack: Pack;
}

const { CHANGE_ATTENDANTS, GO_HOME, PACK_INFO, PAY_BOOKING } = ResourceBookingAction;

/** A pack that the member has booked: its deposit, for how many it is, and what it holds. */
@Component({
  selector: 'app-pack-details',
  imports: [PackBookingCardComponent, PosItemCardComponent, SharedComponentsModule],
  templateUrl: './pack-details.page.html',
})
export class PackDetailsPage {
  private readonly changeService = inject(ChangeService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly packsService = inject(PacksService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);
  private readonly translateService = inject(TranslateService);
  private readonly updateAttendanceCase = inject(UpdatePackAttendanceUseCase);
  private readonly updateItemsCase = inject(UpdatePackItemsUseCase);
  protected readonly modalService = inject(ModalService);

  private readonly state = pageState('idPackBooking');
  protected readonly booked = load({ params: () => this.state()?.idPackBooking, ask: (id) => this.loadBooking(id) });
  private readonly changed = () => this.booked;
  private pack: Pack | null = null;

  /** The member changed the participants of something that is priced for each of them. */
  protected readonly isPriceModified = linkedSignal({ source: this.state, computation: () => false });

  protected readonly date = computed(() =>
    this.datesService.getDateWithLongMonthYearFormat(this.booked.value()?.booking.date ?? ''),
  );
  protected readonly depositPrice = computed(() => {
    const booked = this.booked.value();
    return booked ? (booked.booking.price * booked.pack.depositPercentage) / 100 : 0;
  });
  protected readonly canPay = computed(() => {
    const [booked, center] = [this.booked.value(), ApplicationService.center()];
    if (!booked || !center || !booked.pack.isDepositAllowed) return false;
    const { amountPaid, isDeleted, price } = booked.booking;
    const due = restOf(price, amountPaid);
    if (!booked.booking.canPayBooking() || isDeleted || due <= 0) return false;
    const hasCredit = center.hasCreditEnabled && this.sessionService.getMyDetails().credit >= due;
    return hasCredit || center.hasOnlinePaymentsEnabled();
  });

  protected readonly actions = computed(() => {
    const booking = this.booked.value()?.booking;
    return booking ? packActions(!booking.isDeleted, this.canPay()) : [];
  });
  protected readonly iconButtons = computed(() =>
    [SEE_BOOKING, ...this.actions()].map(({ id, iconClass, label }) => ({
      id,
      class: iconClass,
      label: this.translateService.instant(label),
    })),
  );
  protected readonly marked = linkedSignal<unknown, ResourceBookingAction>({ source: this.state, computation: () => GO_HOME });
  protected readonly section = iconSections(this.marked, async (id) => {
    if (id === PACK_INFO) return id;
    if (id === PAY_BOOKING) await this.pay();
    if (id === CHANGE_ATTENDANTS) await this.changeAttendants();
    return GO_HOME;
  });

  protected readonly GO_HOME = GO_HOME;
  protected readonly PACK_INFO = PACK_INFO;

  constructor() {
    const name = computed(() => this.booked.value()?.booking.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Pack booking - ${name()}`);
    });
    onGoBack(() => this.goBack());
  }

  protected goBack(): void {
    this.routingService.goToMyBookings(true);
  }

  protected readonly pay = action(async () => {
    const booking = this.booked.value()?.booking;
    if (!booking || !this.canPay()) return;
    // A slow bank may have taken the deposit since then: the payment page would ask for the rest.
    const now = await whileLoading(this.loaderService, () => this.booked.look());
    if (now && now.booking.amountPaid > booking.amountPaid) return;
    const { idApplication, idUser } = this.sessionService.getMyIds();
    const url = this.paymentsService.buildUrl(PREPARE_PAYMENTS_URL, {
      id_user: idUser,
      id_application: idApplication,
      [`pack_booking_deposits[${booking.id}]`]: this.depositPrice(),
    });
    await this.paymentsService.payFor(this.booked, () => this.paymentsService.pay(url));
  }, this.changed);

  private readonly changeAttendants = action(async () => {
    const booked = this.booked.value();
    if (!booked) return;
    const { booking, pack } = booked;
    const { maxUsers, minUsers } = pack;
    const count = await this.dialogService.openUpdatePackMembersDialog(booking.users, 'assistants', minUsers, maxUsers);
    if (!count) return;
    await this.change(
      () => this.updateAttendanceCase.execute(booking.id, count),
      (now) => this.updateAttendanceCase.found(now, count),
    );
  }, this.changed);

  protected readonly changeParticipants = action(async ({ id, priceMode, type, users }: PackBookedItem) => {
    const booking = this.booked.value()?.booking;
    if (!booking) return;
    const count = await this.dialogService.openUpdatePackMembersDialog(users, 'participants', 1, booking.users);
    if (count) await this.changeItem(booking.id, id, count, kindOf(type), priceMode);
  }, this.changed);

  protected readonly changeQuantity = action(async ({ id, priceMode, quantity }: PackPosItem) => {
    const booking = this.booked.value()?.booking;
    if (!booking || quantity === null) return;
    const count = await this.dialogService.openUpdatePackMembersDialog(quantity, 'participants');
    if (count) await this.changeItem(booking.id, id, count, PackBookingItemKind.POS_ITEM, priceMode);
  }, this.changed);

  private async changeItem(
    idPackBooking: number,
    idItem: number,
    count: number,
    kind: PackBookingItemKind,
    priceMode: PackPriceMode,
  ): Promise<void> {
    const isChanged = await this.change(
      () => this.updateItemsCase.execute(idItem, count, kind, idPackBooking),
      (now) => this.updateItemsCase.found(now, idItem, count, kind),
    );
    if (isChanged && priceMode === PackPriceMode.PER_USER) this.isPriceModified.set(true);
  }

  /** What was changed stands on the page: only a failure is told. */
  private async change(request: () => Promise<Sent>, found: (now: PackBooking) => UseCaseResult | null): Promise<boolean> {
    return this.changeService.tell(await this.booked.change(request, ({ booking }) => found(booking)));
  }

  /** The pack itself is asked for only once. */
  private async loadBooking(idPackBooking: number): Promise<BookedPack | null> {
    const booking = await firstValueFrom(this.packsService.getUserPackBooking(idPackBooking));
    if (!booking) return null;
    if (this.pack?.id !== booking.idPack) this.pack = await firstValueFrom(this.packsService.getPack(booking.idPack));
    return this.pack && { booking, pack: this.pack };
  }
}
