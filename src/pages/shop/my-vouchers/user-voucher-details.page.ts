/*
 * Shows one voucher of the member with its uses, and finds out whether an expired one can be
 * bought again. The requests form a chain: the page state gives the id, the id the voucher, and
 * the voucher's type and expiry decide on the other two. Those two hang on the voucher alone and
 * do not wait for each other.
 */
import { Component, computed, effect, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { VoucherUse } from '@app/models/payment/voucher-use';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { VoucherType } from '@app/models/shop/voucher-type';
import { ShopService } from '@app/services/shop/shop.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { StackedDateComponent } from '../orders/stacked-date.component';
import { VoucherUseTypePipe } from './voucher-use-type.pipe';

/**
 * Types without an entry get an empty title.
 */
const USES_TITLES: Readonly<Record<string, string>> = {
  [VoucherType.ACTIVITY]: 'module.4',
  [VoucherType.BOOKING]: 'bookings',
};

/** One voucher of the member: what is left on it, and where each use went. */
@Component({
  selector: 'app-user-voucher',
  imports: [SharedComponentsModule, StackedDateComponent, VoucherUseTypePipe],
  templateUrl: './user-voucher-details.page.html',
  styleUrls: ['../../../shared/components/rows/tap.css', './user-voucher-details.page.css'],
})
export class UserVoucherDetailsPage {
  private readonly shopService = inject(ShopService);
  private readonly vouchersService = inject(VouchersService);

  protected readonly routingService = inject(RoutingService);

  private readonly state = pageState('idUserVoucher');

  protected readonly voucher = load({
    // Undefined as long as the page has no state.
    params: () => this.state()?.idUserVoucher,
    ask: (id) => this.vouchersService.getVoucherDetails(id),
  });
  protected readonly myVoucherUses = load({
    params: () => this.voucher.value()?.type,
    // The uses are asked for by id and type together, and the type is known only from the loaded
    // voucher. The non-null assertion relies on that: the voucher was itself loaded with the id of
    // this state.
    ask: (type) => this.vouchersService.getVoucherUses(this.state()!.idUserVoucher, type),
  });
  private readonly purchasables = load({
    // Turns false into undefined, so a valid voucher looks the same as one that is not loaded:
    // there is no parameter to ask with. What is on sale matters only once the voucher has
    // expired.
    params: () => this.voucher.value()?.isExpired() || undefined,
    ask: () => this.shopService.getPurchasableItems(PurchasableItemType.VOUCHER),
  });
  /**
   * Compares with idVoucher, the voucher as the shop sells it, and not with the id of the member's
   * own copy. False until both answers are there.
   */
  protected readonly voucherIsPurchasable = computed(
    () => this.purchasables.value()?.vouchers.some(({ id }) => id === this.voucher.value()?.idVoucher) ?? false,
  );
  protected readonly voucherUsesTitle = computed(() => USES_TITLES[this.voucher.value()?.type ?? ''] ?? '');

  constructor() {
    // Reduces the voucher to its name, so that a new object with the same name does not track the
    // route twice.
    const name = computed(() => this.voucher.value()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Voucher - ${name()}`);
    });
  }

  protected goToBookingUse(use: VoucherUse): void {
    // A booking is opened by its own id; every other type of use is taken for a session and opened
    // by its calendar id.
    if (use.type === VoucherType.BOOKING) this.routingService.goToResourceBookingView(use.idBooking);
    else this.routingService.goToSession(use.idActivityCalendar);
  }
}
