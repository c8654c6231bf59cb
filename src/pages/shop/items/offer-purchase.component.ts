import { Component, computed, inject, input, output, signal } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import type { CartItem, CartItemType } from '@app/models/shop/cart-item';
import { lessInCart } from '@app/models/shop/purchase-limit';
import type { PurchasableTicket } from '@app/models/shop/purchasable-ticket';
import type { PurchasableVoucher } from '@app/models/shop/purchasable-voucher';
import { PosService } from '@app/services/shop/pos.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { BuyItemTextPipe } from './buy-item-text.pipe';
import { StockPriceComponent } from './stock-price.component';

/** Name, price and button of a voucher or a ticket, or why this member cannot buy it. */
@Component({
  selector: 'offer-purchase',
  imports: [BuyItemTextPipe, SharedComponentsModule, StockPriceComponent],
  templateUrl: './offer-purchase.component.html',
  styleUrl: './buy.css',
  styles: ':host { display: contents }',
  host: { '[class.at-once]': '!hasCart()' },
})
export class OfferPurchaseComponent {
  private readonly posService = inject(PosService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly translateService = inject(TranslateService);
  private readonly isEntryPoint = inject(RoutingService).routeIsAnEntryPoint();

  readonly offer = input.required<PurchasableTicket | PurchasableVoucher>();
  readonly type = input.required<CartItemType>();
  readonly hasCart = input.required<boolean>();
  /** What is said to a member without the membership that it takes. */
  readonly refusal = input.required<string>();

  readonly buyItem = output<CartItem>();

  protected readonly quantity = signal(1);
  private readonly isQuantityChosen = signal(false);

  protected readonly membershipNames = computed(() => this.offer().requiredMemberships.map(({ name }) => name));
  protected readonly lacksMembership = computed(() => {
    const required = this.offer().requiredMemberships;
    // The visitor of a public page is not the member whose record lies on this device.
    const held = this.isEntryPoint ? [] : (this.sessionRecords.member()?.activeMemberships ?? []);
    return required.length > 0 && !required.some(({ id }) => held.some((membership) => membership.id === id));
  });

  /** Why it cannot be bought, or how many of it can. */
  protected readonly limitText = computed((): string => {
    const { canBePurchased, maxUserPurchase: limit } = this.offer();
    if (limit !== null && limit < 1) return this.translateService.instant('noTicketsAvailable');
    if (!canBePurchased) return this.translateService.instant('cannot_be_bought_now');
    if (limit === null) return '';
    return this.translateService.instant('max_number', { number: limit });
  });
  protected readonly isDisabled = computed(() => {
    const { canBePurchased, id, maxUserPurchase } = this.offer();
    // What lies in the cart counts once the member chooses a quantity; the cart itself checks the sum.
    const line = this.hasCart() && this.isQuantityChosen() ? this.posService.getCartItemFromCache(id, this.type()) : null;
    const limit = lessInCart(maxUserPurchase, line);
    return !canBePurchased || (limit !== null && this.quantity() > limit);
  });

  protected choose(quantity: number): void {
    this.quantity.set(quantity);
    this.isQuantityChosen.set(true);
  }

  protected buy(): void {
    const { id, name, price } = this.offer();
    this.buyItem.emit({ id, name, price, type: this.type(), quantity: this.quantity() });
  }
}
