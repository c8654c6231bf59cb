import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { goBackIfShown } from '@app/core/navigation/go-back-if-shown';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { countDownTo } from '@app/core/time/count-down-to';
import { PaymentOption } from '@app/models/payment/payment-option';
import type { NewResourceBookingParams } from '@app/models/resources/new-resource-booking-params';
import { ResourceBookingAction } from '@app/models/resources/resource-booking-action';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import type { ResourceBookingOption } from '@app/models/resources/resource-booking-option';
import { AccessControlService } from '@app/services/access-control/access-control.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { iconSections } from '@app/shared/components/headers/icon-sections';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { CancelResourceBookingUseCase } from '@app/use-cases/resources/cancel-resource-booking.case';
import { ModifyUsersInBookingCase } from '@app/use-cases/resources/modify-users-in-booking.case';
import { PayResourceBookingUseCase } from '@app/use-cases/resources/pay-resource-booking.case';
import { PayResourceLightUseCase } from '@app/use-cases/resources/pay-resource-light.case';
import { RequestResourceLightUseCase } from '@app/use-cases/resources/request-resource-light.case';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, tap } from 'rxjs';
import { ResourceUsersComponent } from '../players/resource-users.component';
import { resourceActions, SEE_PLAYERS } from './resource-actions';
import { ResourceBookingAttendedComponent } from './resource-booking-attended.component';
import { ResourceBookingOptionComponent } from './resource-booking-option.component';
import type { ShownBooking } from './shown-booking';
import { ShownBookingService } from './shown-booking.service';

const { DELETE_BOOKING, GO_HOME, GO_USERS, OPEN_DOOR, PAY_BOOKING, PAY_LIGHT, REQUEST_LIGHT } = ResourceBookingAction;
const SEE_BOOKING = { id: GO_HOME, iconClass: 'fal fa-home-lg-alt', label: 'resource_booking' };

/** The booking of a resource, from the free slot to its end. */
@Component({
  selector: 'app-resource-booking-view',
  imports: [ResourceBookingAttendedComponent, ResourceBookingOptionComponent, ResourceUsersComponent, SharedComponentsModule],
  templateUrl: './resource-booking-view.page.html',
})
export class ResourceBookingViewPage {
  private readonly accessControlService = inject(AccessControlService);
  private readonly cancelCase = inject(CancelResourceBookingUseCase);
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly modifyUsersCase = inject(ModifyUsersInBookingCase);
  private readonly payCase = inject(PayResourceBookingUseCase);
  private readonly payLightCase = inject(PayResourceLightUseCase);
  private readonly paymentsService = inject(PaymentsService);
  private readonly requestLightCase = inject(RequestResourceLightUseCase);
  private readonly routingService = inject(RoutingService);
  private readonly shownBookingService = inject(ShownBookingService);
  private readonly translateService = inject(TranslateService);

  private readonly state = pageState('idBooking', 'newResourceBookingParams');
  protected readonly idBooking = linkedSignal(() => this.state()?.idBooking ?? null);
  private readonly goBack = goBackIfShown();
  private readonly isShown = pageIsShown();

  /** Asked once: after that the member's players and discount are in it. */
  protected readonly option = load({
    params: () => (this.idBooking() === null ? (this.state()?.newResourceBookingParams ?? undefined) : undefined),
    ask: (slot) => this.loadOption(slot),
    once: true,
  });
  protected readonly booked = load({
    params: () => this.idBooking() ?? undefined,
    ask: (id) => this.shownBookingService.getBooked(id),
  });
  private readonly changed = () => this.booked;
  protected readonly shown = computed(() => this.booked.value() ?? this.option.value());

  /** How much is paid now: with each answer all that is still due. */
  protected readonly paymentMode = linkedSignal({ source: this.booked.value, computation: () => PaymentOption.FULL });
  protected readonly secondsLeft = countDownTo(
    () => this.booked.value()?.payBy ?? null,
    () => this.onTimeOver(),
  );
  private readonly canPay = signal(false);

  private readonly hasPlayers = computed(
    () => this.shown()?.category.canAddOtherUsers === true && !this.booked.value()?.booking.cancelled,
  );
  protected readonly actions = computed(() => {
    const booked = this.booked.value();
    return [...(this.hasPlayers() ? [SEE_PLAYERS] : []), ...(booked ? resourceActions(booked, this.canPay()) : [])];
  });

  protected readonly marked = linkedSignal<boolean, ResourceBookingAction>({
    source: this.hasPlayers,
    computation: () => GO_HOME,
  });
  protected readonly GO_USERS = GO_USERS;
  protected readonly section = iconSections(this.marked, (id) => this.open(id));
  protected readonly iconButtons = computed(() =>
    [SEE_BOOKING, ...this.actions()].map(({ id, iconClass, label }) => ({
      id,
      class: iconClass,
      label: this.translateService.instant(label),
    })),
  );

  constructor() {
    const name = computed(() => {
      const booking = this.shown()?.booking;
      return booking && `${booking.categoryName} - ${booking.resourceName}`;
    });
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Resource booking - ${name()}`);
    });
    effect((onCleanup) => {
      const booking = this.booked.value()?.booking;
      let isOld = false;
      onCleanup(() => (isOld = true));
      const answer = booking ? this.paymentsService.canPayBooking(booking, this.paymentMode()) : Promise.resolve(false);
      void answer.then((canPay) => {
        if (!isOld) this.canPay.set(canPay);
      });
    });
  }

  /** The page of players changes the record of a new booking in place. */
  ionViewWillEnter(): void {
    const shown = this.option.value();
    if (shown) this.option.set({ ...shown, booking: shown.booking.copy() });
  }

  /** The page turns into that of the new booking, also for the browser's history. */
  protected showNewBooking(idBooking: number): void {
    this.idBooking.set(idBooking);
    if (this.isShown()) this.routingService.goToResourceBookingView(idBooking, null, true);
  }

  protected changeOption(booking: ResourceBookingOption): void {
    const shown = this.option.value();
    if (shown) this.option.set({ ...shown, booking });
  }

  protected readonly removePlayer = action(async (goes: number) => {
    const shown = this.booked.value()!.booking;
    const request = () => this.modifyUsersCase.changeOne(shown, { goes });
    const result = await this.booked.change(request, ({ booking }) => this.modifyUsersCase.found(booking, shown, { goes }));
    this.modifyUsersCase.handleResponse(result);
  }, this.changed);

  private async open(id: ResourceBookingAction): Promise<ResourceBookingAction | void> {
    if (id === GO_HOME || id === GO_USERS) return id;
    if (id === OPEN_DOOR) return this.openDoor();
    await this.change(id);
    return id === PAY_BOOKING || id === PAY_LIGHT ? GO_HOME : undefined;
  }

  private readonly change = action(async (id: ResourceBookingAction) => {
    const booking = this.booked.value()?.booking;
    if (!booking) return;
    if (id === PAY_BOOKING) await this.pay(booking);
    if (id === PAY_LIGHT) await this.payLight(booking);
    if (id === REQUEST_LIGHT) await this.requestLight(booking);
    if (id === DELETE_BOOKING) await this.cancel(booking);
  }, this.changed);

  /** Also while it isn't known what has become of a change. */
  private readonly openDoor = action(() => this.accessControlService.openOneOf(() => this.booked.value()?.booking.readers ?? []));

  private async pay({
    deposit,
    idBooking,
    myTotalDueToPay,
    usersOnBooking,
    viewCountdown,
  }: ResourceBookingAttended): Promise<void> {
    const mode = this.paymentMode();
    const price = mode === PaymentOption.DEPOSIT ? deposit : myTotalDueToPay;
    const secondsToDead = this.secondsLeft();
    const countdown = viewCountdown && secondsToDead ? { ...viewCountdown, secondsToDead } : null;
    const open = () => this.payCase.execute({ id: idBooking, price, mode, users: usersOnBooking }, countdown);
    await this.paymentsService.payFor(this.booked, open, isGone);
  }

  /** While a payment is open, its end decides. */
  private async onTimeOver(): Promise<void> {
    if (!this.isShown() || !this.change.isReady()) return;
    await this.paymentsService.isLost(this.booked, isGone);
  }

  private async payLight({ idBooking, lightData }: ResourceBookingAttended): Promise<void> {
    if (!lightData) return;
    const { price } = lightData;
    const open = () => this.payLightCase.execute(idBooking, price);
    await this.paymentsService.payFor(this.booked, open);
  }

  private async requestLight({ idBooking }: ResourceBookingAttended): Promise<void> {
    const request = () => this.requestLightCase.execute(idBooking);
    this.changeService.tell(await this.booked.change(request, ({ booking }) => this.requestLightCase.found(booking)));
  }

  private async cancel({ idBooking }: ResourceBookingAttended): Promise<void> {
    const question = this.translateService.instant('deleteBookingPreviousConfirmation');
    const isSure = await this.dialogService.showConfirmationMessage(question);
    // Its time to pay may have run out below the question.
    const isLost = this.secondsLeft() === 0 && (await this.paymentsService.isLost(this.booked, isGone));
    if (isLost || !isSure) return;
    const request = () => this.cancelCase.execute(idBooking);
    const result = await this.booked.change(request, ({ booking }) => this.cancelCase.found(booking));
    if (this.changeService.tell(result)) await this.goBack();
  }

  /** Why a slot is refused stands in a dialog; behind it the member can choose another. */
  private loadOption(slot: NewResourceBookingParams): Observable<ShownBooking<ResourceBookingOption> | null> {
    return this.shownBookingService.getOption(slot).pipe(
      tap((shown) => {
        if (!shown) void this.goBack();
      }),
    );
  }
}

/** The server's reason. For any other one the page itself tells it. */
const NOT_PAID_IN_TIME = 3;
const isGone = ({ booking }: ShownBooking<ResourceBookingAttended>): boolean =>
  booking.cancelled && booking.cancelledReasonCode === NOT_PAID_IN_TIME;
