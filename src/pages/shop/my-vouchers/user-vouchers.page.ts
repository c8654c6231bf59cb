/*
 * Lists the member's vouchers in two tabs, active and expired, and offers the vouchers on sale.
 * Two independent requests feed the page: one for the member's vouchers, which are split by
 * expiry, and one for the shop's. Active vouchers are turned into card data here, while expired
 * ones reach the template as they are. Everything shown is computed from these answers and the
 * selected tab, so no list has to be refreshed by hand.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { onGoBack } from '@app/core/device/on-go-back';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { UserVoucher } from '@app/models/payment/user-voucher';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { ShopService } from '@app/services/shop/shop.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import type { CustomCardDto } from '@app/shared/components/cards/custom-card-dto';
import { priceOrFree } from '@app/shared/pipes/money/price-text';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';

/**
 * The values double as the ids of the segment buttons and are compared with the selected tab.
 */
enum UserVouchersTab {
  ACTIVE = 1,
  EXPIRED = 2,
}

/**
 * Caps how many expired vouchers are rendered: of 200, the first 150 in the order of the answer
 * are shown.
 */
const MAX_EXPIRED = 150;
/**
 * Badge colours, in the order of the names; the test of this page expects these exact values.
 */
const [FEW_LEFT, ENOUGH_LEFT] = ['#f8af20', '#05c657'];

/** The member's vouchers: what is left on each, and those that have run out of time. */
@Component({
  selector: 'app-user-vouchers',
  imports: [SharedComponentsModule],
  templateUrl: './user-vouchers.page.html',
  styleUrl: './user-vouchers.page.css',
})
export class UserVouchersPage {
  private readonly bottomSheetService = inject(BottomSheetService);
  private readonly datesService = inject(DatesService);
  private readonly shopService = inject(ShopService);
  private readonly translateService = inject(TranslateService);
  private readonly vouchersService = inject(VouchersService);

  protected readonly routingService = inject(RoutingService);

  protected readonly vouchers = load({ ask: () => this.vouchersService.getMyVouchers() });
  private readonly purchasables = load({ ask: () => this.shopService.getPurchasableItems() });

  protected readonly selectedTab = signal(UserVouchersTab.ACTIVE);
  /**
   * translate gives a signal, which is read inside the computed so that the labels follow it.
   */
  protected readonly segmentButtonItems = computed(() => [
    { id: UserVouchersTab.ACTIVE, text: this.translateService.translate('active_plural')() },
    { id: UserVouchersTab.EXPIRED, text: this.translateService.translate('expired_plural')() },
  ]);
  /**
   * Uses the opposite of the expired list's condition, so a voucher is never in both. Without an
   * answer the list is empty.
   */
  protected readonly activeVoucherCards = computed(() =>
    (this.vouchers.value() ?? []).filter((voucher) => !voucher.isExpired()).map((voucher) => this.buildVoucherCard(voucher)),
  );
  protected readonly expiredVouchers = computed(() =>
    (this.vouchers.value() ?? []).filter((voucher) => voucher.isExpired()).slice(0, MAX_EXPIRED),
  );
  /**
   * Also true while there is no answer, so on its own it does not mean that the member has no
   * vouchers. The template has to tell a failure apart.
   */
  protected readonly isTabEmpty = computed(
    () => !(this.selectedTab() === UserVouchersTab.ACTIVE ? this.activeVoucherCards() : this.expiredVouchers()).length,
  );
  /**
   * Empty until the shop has answered, and also when it answers with null.
   */
  protected readonly purchasableVouchers = computed(() => this.purchasables.value()?.vouchers ?? []);

  /**
   * The list is read at the tap and not when the page is built, so it holds what has arrived by
   * then.
   */
  protected readonly goToBuyVouchers = action(() =>
    this.bottomSheetService.openPurchasableItemBottomSheet(this.purchasableVouchers(), PurchasableItemType.VOUCHER),
  );

  /**
   * Makes the enum reachable from the template.
   */
  protected readonly Tab = UserVouchersTab;

  constructor() {
    GoogleAnalyticsService.trackRoute('Vouchers');
    // Going back leads to the profile, whichever page came before.
    onGoBack(() => this.routingService.goToMyProfile());
  }

  /**
   * Builds the data of one card. It runs inside the computed list of active cards, so the
   * translations read here become dependencies of that list.
   */
  private buildVoucherCard(voucher: UserVoucher): CustomCardDto & { id: number } {
    const translate = (key: string): string => this.translateService.translate(key)();
    const write = (date: string | null): string => this.datesService.getDateMonthYearOrDayName(parseDate(date), true);
    // The badge reads as uses left out of the total, such as 1/10, and its colour depends on
    // whether the voucher is running out. A voucher without an end date says unlimited instead of
    // a date. The price comes last, and a price of 0 is written as the text for free.
    return {
      id: voucher.id,
      title: voucher.name,
      badgeText: `${voucher.remainingSlots}/${voucher.totalSlots}`,
      badgeColor: voucher.isRunningOut() ? FEW_LEFT : ENOUGH_LEFT,
      textRows: [
        { title: translate('valid_since'), text: write(voucher.validSince) },
        { title: translate('validUntil'), text: voucher.validUntil ? write(voucher.validUntil) : translate('unlimited') },
        { text: '' },
        { text: priceOrFree(voucher.purchasePrice, this.translateService), bold: true, rightAligned: true },
      ],
    };
  }
}
