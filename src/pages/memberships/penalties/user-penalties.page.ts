import { Component, computed, inject, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { load } from '@app/core/loading/load';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { type ColorClass } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { sumOf } from '@app/models/payment/amount';
import { PaidStatus } from '@app/models/payment/paid-status';
import { PaymentItemType } from '@app/models/payment/payment-item-type';
import type { UserPenalty } from '@app/models/penalties/user-penalty';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PenaltiesService } from '@app/services/penalties/penalties.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

enum PenaltiesTab {
  active = 0,
  past = 1,
}

const PRICE_COLORS: Partial<Record<PaidStatus, [ColorClass, border: string]>> = {
  [PaidStatus.PENDING]: ['error__color', 'red__border'],
  [PaidStatus.PARTIALLY_PAID]: ['yellow__color', 'yellow__border'],
};

/** The member's penalties, with what they forbid and what is to be paid of them. */
@Component({
  selector: 'app-user-penalties',
  imports: [SharedComponentsModule],
  templateUrl: './user-penalties.page.html',
  styleUrl: './user-penalties.page.css',
})
export class UserPenaltiesPage {
  private readonly datesService = inject(DatesService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly penaltiesService = inject(PenaltiesService);
  private readonly translateService = inject(TranslateService);

  protected readonly selectedTab = signal(PenaltiesTab.active);
  protected readonly tabs = computed(() =>
    [
      { id: PenaltiesTab.active, key: 'active_penalties' },
      { id: PenaltiesTab.past, key: 'pastBookings' },
    ].map(({ id, key }) => ({ id, text: this.translateService.translate(key)() })),
  );

  protected readonly penalties = load({ ask: () => this.penaltiesService.getUserPenalties() });
  /** Those of the selected tab; what has not begun stands nowhere. */
  protected readonly shown = computed(() => {
    const [now, isPast] = [centerNow(), this.selectedTab() === PenaltiesTab.past];
    return (this.penalties.value() ?? []).filter((penalty) => penalty.hasBegun(now) && penalty.isPast(now) === isPast);
  });
  protected readonly amount = computed(() => sumOf(this.shown(), ({ totalDueToPay }) => totalDueToPay));

  protected readonly payPenalties = action(
    async (penalties: readonly UserPenalty[]) => {
      const due = penalties.filter(({ totalDueToPay }) => totalDueToPay > 0);
      const url = this.paymentsService.prepareBookingOnlinePayments(
        due.map(({ idUserPenalty, totalDueToPay }) => ({
          id: idUserPenalty,
          price: totalDueToPay,
          type: PaymentItemType.PENALTY,
        })),
      );
      const open = async () => {
        const isPaid = await this.paymentsService.pay(url);
        if (isPaid) this.showPaid(due);
        return isPaid;
      };
      await this.paymentsService.payFor(this.penalties, open);
    },
    () => this.penalties,
  );

  protected datesOf({ penaltySince, penaltyUntil }: UserPenalty): string {
    const write = (date: string): string => this.datesService.getWeekDayDateMonthYear(parseDate(date), true);
    const since = `${this.translateService.instant('from')} ${write(penaltySince)}`;
    return penaltyUntil ? `${since} ${this.translateService.instant('until').toLowerCase()} ${write(penaltyUntil)}` : since;
  }

  protected restrictionsOf(penalty: UserPenalty): string[] {
    const texts: [isSet: boolean, key: string][] = [
      [penalty.blockAccess, 'msettings.access_control_restriction'],
      [penalty.blockBookings, 'msettings.bookings_restriction'],
      [penalty.blockBookingsMeanwhile, 'msettings.bookings_restriction_meanwhile_penalty'],
      [penalty.deleteBookings, 'msettings.delete_bookings'],
    ];
    return texts.filter(([isSet]) => isSet).map(([, key]) => key);
  }

  protected priceColor({ paymentStatus }: UserPenalty): string[] {
    return PRICE_COLORS[paymentStatus] ?? ['default-text__color', 'green__border'];
  }

  private showPaid(paid: readonly UserPenalty[]): void {
    this.penalties.set(
      (this.penalties.value() ?? []).map((penalty) =>
        paid.includes(penalty) ? penalty.copy({ totalDueToPay: 0, paymentStatus: PaidStatus.PAID }) : penalty,
      ),
    );
  }
}
