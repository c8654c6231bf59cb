import { Component, computed, DestroyRef, inject, input, model, output } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ApplicationService } from '@app/core/session/application.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { DatesService } from '@app/core/time/dates.service';
import type { ActivitySessionOption, EquipmentOption } from '@app/models/sessions/activity-session-option';
import { BestBookingOptionType } from '@app/models/sessions/best-booking-option-type';
import { WorthWhileVouchersComponent } from '@app/pages/shop/wallet/worth-while-vouchers.component';
import { ActivityBookingAction } from '@app/services/activities/activity-booking-action';
import { DiscountsService } from '@app/services/discounts/discounts.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { SessionAction } from '../session-actions';
import { SessionCancelledComponent } from '../session-cancelled.component';
import { SessionDetailsComponent } from '../session-details.component';
import { EquipmentSelectComponent } from './equipment-select.component';

/** What a session costs, what can be chosen with it, and the way in: to the class or to its waiting list. */
@Component({
  selector: 'activity-session-option-details',
  imports: [
    EquipmentSelectComponent,
    SessionCancelledComponent,
    SessionDetailsComponent,
    SharedComponentsModule,
    WorthWhileVouchersComponent,
  ],
  templateUrl: './activity-session-option-details.component.html',
  styleUrl: './activity-session-option-details.component.css',
})
export class ActivitySessionOptionDetailsComponent {
  private readonly datesService = inject(DatesService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogService = inject(DialogService);
  private readonly discountsService = inject(DiscountsService);
  private readonly member = inject(SessionRecords).member;
  private readonly translateService = inject(TranslateService);

  readonly session = model.required<ActivitySessionOption>();
  readonly equipment = model.required<EquipmentOption | null>();
  /** False as long as nobody knows how the session stands. */
  readonly canJoin = input.required<boolean>();
  readonly actions = input.required<readonly SessionAction[]>();
  /** Null when the member may book already. */
  readonly secondsToOpening = input.required<number | null>();

  /** The member wants the place. */
  readonly join = output();
  readonly selectedAction = output<ActivityBookingAction>();

  protected readonly Action = ActivityBookingAction;
  protected readonly center = ApplicationService.center;

  /** The session or a place on its waiting list. */
  protected readonly canBook = computed(() => this.session().canJoin() || this.session().canJoinToWaitingList());
  protected readonly showGuests = computed(() => this.session().nGuests > 0 || this.session().canGuestsBeAddedToTheSession());
  protected readonly canInsertDiscount = computed(() =>
    this.session().canInsertDiscount(this.center()?.hasActiveDiscounts() ?? false),
  );
  protected readonly hasChoices = computed(() => {
    const { discount, equipment } = this.session();
    const canChoose = this.session().canJoin() && equipment.length > 0;
    return canChoose || this.showGuests() || this.canInsertDiscount() || discount !== null;
  });
  /** The next guest's; when no more can come, the last one's. */
  protected readonly guestPrice = computed(() => {
    const { guestPrices, nGuests } = this.session();
    return guestPrices[nGuests] ?? guestPrices.at(-1) ?? 0;
  });
  protected readonly discountedPrice = computed(() => {
    const { discount, userInfo } = this.session();
    return userInfo.price * (1 - (discount?.percentageDiscount ?? 0) / 100);
  });
  protected readonly showPrice = computed(() => {
    const { paymentData, price } = this.session();
    return this.session().canJoin() && (paymentData.idMembership === null || price > 0);
  });
  /** A membership first; else the vouchers that can pay, or the one that will. */
  protected readonly bestPaymentOption = computed(() => {
    const { autoPayWithVoucher, paymentData } = this.session();
    const { bestOption, idMembership, vouchers } = paymentData;
    const membership =
      bestOption === BestBookingOptionType.MEMBERSHIP && this.member()?.activeMemberships.find(({ id }) => id === idMembership);
    if (membership) {
      const text = this.translate('includedInYourMembership', { membershipName: membership.name });
      return { icon: 'fal fa-address-card', text };
    }
    const [voucher] = vouchers;
    if (!voucher || (autoPayWithVoucher && !this.session().isPaidByVoucher())) return null;
    const text = autoPayWithVoucher
      ? this.translate('autoVoucherPayment', { nSlots: this.session().slotsOf(voucher), voucherName: voucher.name })
      : this.translate('ableToUseVouchersToPay', { vouchersNames: vouchers.map(({ name }) => name).join(', ') });
    return { icon: 'fal fa-receipt', text };
  });

  /** In the last five minutes they are counted; before, the moment is named. */
  protected readonly joinError = computed(() => {
    const session = this.session();
    const seconds = this.secondsToOpening() ?? 0;
    if (session.hasUnableToBookBeforeDatetimeError(seconds)) {
      return this.translate(seconds >= 60 ? 'error.joinActivity.countDown' : 'error.joinActivity.countDownWithoutMinutes', {
        minutes: Math.floor(seconds / 60),
        seconds: seconds % 60,
      });
    }
    return this.translate(`error.joinActivity.${session.userInfo.error}`, {
      date: this.datesService.getDateMonthYearNumericFormat(session.firstBookableTimestamp),
      time: this.datesService.getTimeInHoursMinutes(session.firstBookableTimestamp),
    });
  });

  protected readonly insertDiscount = action(async () => {
    const code = await this.discountsService.getInsertDiscountDialog();
    const discount = code && (await firstValueFrom(this.discountsService.checkDiscountCode(code)));
    if (discount && !this.destroyRef.destroyed) this.change((session) => session.applyDiscount(discount));
  });

  protected addGuest(): void {
    this.change((session) => session.addGuest());
  }

  protected removeGuest(): void {
    this.change((session) => session.removeGuest());
  }

  protected removeDiscount(): void {
    this.change((session) => session.removeDiscount());
  }

  protected openGuestPrices(): void {
    const dialog = () => import('@app/shared/dialogs/guest-prices.dialog').then(({ GuestPricesDialog }) => GuestPricesDialog);
    void this.dialogService.open(dialog, { data: this.session().guestPrices });
  }

  private change(change: (session: ActivitySessionOption) => void): void {
    const session = this.session().copy();
    change(session);
    this.session.set(session);
  }

  private translate(key: string, values?: Record<string, string | number>): string {
    return this.translateService.instant(key, values);
  }
}
