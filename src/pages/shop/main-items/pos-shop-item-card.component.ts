/*
 * Draws shop cards as buttons and emits the whole card that was tapped. Products are moved to the
 * front and show their picture, while other types get an icon looked up by type. A picture that
 * fails to load is hidden, and its tile stays usable.
 */
import { Component, computed, input, output } from '@angular/core';
import { CartItemType } from '@app/models/shop/cart-item';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import type { ShopItemCard, ShopItemCardSize } from './shop-item-card';

/**
 * Products have no entry, since the template takes their picture instead. A type missing here gets
 * a tile without an icon class.
 */
const ICONS: Partial<Record<CartItemType, string>> = {
  [CartItemType.MEMBERSHIP]: 'fal fa-id-card',
  [CartItemType.VOUCHER]: 'fal fa-receipt',
  [CartItemType.TICKET]: 'fal fa-ticket-alt',
};

/** Things of the shop as tiles: products first, with their pictures. */
@Component({
  selector: 'pos-shop-item-card',
  imports: [IonRippleEffect],
  template: `
    @for (card of cards(); track card.type + card.id) {
      <button type="button" class="ion-activatable" (click)="itemClicked.emit(card)">
        <span class="picture">
          @if (card.type !== CartItemType.ITEM) {
            <i [class]="icons[card.type]" aria-hidden="true"></i>
          } @else if (card.image) {
            <img #picture alt="" loading="lazy" [src]="card.image" (error)="picture.hidden = true" />
          }
        </span>
        <span class="name">{{ card.name }}</span>
        <ion-ripple-effect />
      </button>
    }
  `,
  styleUrl: './pos-shop-item-card.component.css',
  host: { '[class.big__card]': "cardSize() === 'big'" },
})
export class PosShopItemCardComponent {
  readonly itemCard = input.required<readonly ShopItemCard[]>();
  readonly cardSize = input<ShopItemCardSize>('normal');

  readonly itemClicked = output<ShopItemCard>();

  protected readonly cards = computed(() => {
    const isProduct = ({ type }: ShopItemCard) => type === CartItemType.ITEM;
    // Two filters keep the given order within each group: ticket A, product B, voucher C, product
    // D become B, D, A, C. The input array itself is left as it was.
    return [...this.itemCard().filter(isProduct), ...this.itemCard().filter((card) => !isProduct(card))];
  });

  /**
   * A template sees only members of its class, so the enum and the icons are exposed through
   * fields.
   */
  protected readonly CartItemType = CartItemType;
  protected readonly icons = ICONS;
}
