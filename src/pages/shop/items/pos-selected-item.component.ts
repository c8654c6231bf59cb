/*
 * Loads a product by its id, lets the quantity be chosen and emits a cart line when it is bought.
 * The loaded item feeds the stock, which in turn decides the stock text and whether the button is
 * disabled. With a cart, the pieces already in it are taken off the stock first. The component
 * adds nothing to the cart itself; the parent does what it likes with the emitted line and
 * picture.
 */
import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import type { PosItem } from '@app/models/shop/pos-item';
import { lessInCart } from '@app/models/shop/purchase-limit';
import { PosService } from '@app/services/shop/pos.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { BuyItemTextPipe } from './buy-item-text.pipe';
import { StockPriceComponent } from './stock-price.component';

/** A product of the shop, to put into the cart or, without one, to buy at once. */
@Component({
  selector: 'pos-selected-item',
  imports: [BuyItemTextPipe, SharedComponentsModule, StockPriceComponent],
  templateUrl: './pos-selected-item.component.html',
  styleUrls: ['./buy.css', './pos-selected-item.component.css'],
  host: { '[class.at-once]': '!hasCart()' },
})
export class PosSelectedItemComponent {
  private readonly posService = inject(PosService);
  private readonly translateService = inject(TranslateService);

  readonly idItem = input.required<number>();
  readonly hasCart = input(true);

  readonly buyItem = output<CartItem>();
  readonly itemImage = output<string>();

  /**
   * The input goes in as a signal, since a required input cannot be read yet while the fields are
   * initialised.
   */
  protected readonly item = load({ params: this.idItem, ask: (id) => this.posService.getItem(id) });
  protected readonly quantity = signal(1);

  /** What is left beside the cart; null when it isn't counted. */
  protected readonly stock = computed(() => {
    // Null stands both for a product that is not loaded yet and for one whose stock is not
    // counted.
    const stock = this.item.value()?.stock ?? null;
    return this.hasCart() ? lessInCart(stock, this.posService.getCartItemFromCache(this.idItem(), CartItemType.ITEM)) : stock;
  });
  protected readonly stockText = computed(() => {
    // Null turns into 0 here, so the text means something only for a counted stock.
    const stock = this.stock() ?? 0;
    if (stock <= 0) return this.translateService.instant('insufficient_stock');
    return this.translateService.instant('left_in_stock', { quantity: stock });
  });
  protected readonly isDisabled = computed(() => {
    const stock = this.stock();
    // With 5 in stock and 3 in the cart 2 are left, so a quantity of 3 disables the button. An
    // uncounted stock never does.
    return stock !== null && this.quantity() > stock;
  });

  constructor() {
    // Going through a computed, the effect depends on the name alone: a new item object with the
    // same name is not tracked again.
    const name = computed(() => this.item.value()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`POS item - ${name()}`);
    });
    // Emits again for each new item value, so the parent's picture follows the product.
    effect(() => {
      const item = this.item.value();
      if (item) this.itemImage.emit(item.img);
    });
  }

  protected buy({ id, name, price }: PosItem): void {
    // The price goes out as the item has it, not multiplied by the quantity.
    this.buyItem.emit({ id, name, price, type: CartItemType.ITEM, quantity: this.quantity() });
  }
}
