/*
 * Loads the purchase conditions of one voucher and leaves the outcome to the parent, which
 * receives a `CartItem` through `buyItem`. The loaded name also drives an effect that reports the
 * voucher to analytics.
 */
import { Component, computed, effect, inject, input, output } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import { ShopService } from '@app/services/shop/shop.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { OfferPurchaseComponent } from '../items/offer-purchase.component';

/** A voucher with the conditions for this member, to put into the cart or, without one, to buy at once. */
@Component({
  selector: 'voucher-item',
  imports: [OfferPurchaseComponent, SharedComponentsModule],
  templateUrl: './voucher-item.component.html',
  styleUrls: ['../../../shared/theme/shop.css', '../items/buy.css'],
  host: { '[class.at-once]': '!hasCart()' },
})
export class VoucherItemComponent {
  private readonly shopService = inject(ShopService);

  readonly idVoucher = input.required<number>();
  readonly hasCart = input(true);

  readonly buyItem = output<CartItem>();

  /**
   * Follows the `idVoucher` signal, which is passed unread since a required input has no value at
   * this point.
   */
  protected readonly voucher = load({
    params: this.idVoucher,
    ask: (id) => this.shopService.getVoucherPurchaseCondition(id),
  });

  protected readonly CartItemType = CartItemType;

  constructor() {
    // Narrows the voucher to its name, so other changes in its data do not run the effect again.
    const name = computed(() => this.voucher.value()?.name);
    effect(() => {
      // Skips a missing or empty name; "Ten visits" is reported as "Buy voucher - Ten visits".
      if (name()) GoogleAnalyticsService.trackRoute(`Buy voucher - ${name()}`);
    });
  }
}
