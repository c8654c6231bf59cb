/*
 * Splits the shop's front into highlighted products and tiles for the other kinds on sale. Both
 * inputs come from the parent and may still be empty, in which case there is nothing to show.
 * Products are turned into cards for the shared card component, and tiles appear only for kinds
 * with something in them. A chosen kind opens its list in a bottom sheet.
 */
import { Component, computed, inject, input } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { CartItemType } from '@app/models/shop/cart-item';
import type { PosItem } from '@app/models/shop/pos-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { PurchasableItems } from '@app/models/shop/purchasable-items';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';
import { PosShopItemCardComponent } from './pos-shop-item-card.component';
import type { ShopItemCard } from './shop-item-card';

/**
 * The order here is the order of the tiles. Each type is also the key under which the items on
 * sale hold their list, so a new tile needs such a list.
 */
const TILES = [
  { type: PurchasableItemType.MEMBERSHIP, icon: 'fal fa-address-card', label: 'memberships' },
  { type: PurchasableItemType.VOUCHER, icon: 'fal fa-receipt', label: 'vouchers' },
  { type: PurchasableItemType.TICKET, icon: 'fal fa-ticket-alt', label: 'tickets' },
  { type: PurchasableItemType.CREDIT, icon: 'fal fa-wallet', label: 'credit' },
];

/** The shop's window: the products that the centre puts in front, and a way to each kind of other thing on sale. */
@Component({
  selector: 'shop-main-items',
  imports: [IonRippleEffect, PosShopItemCardComponent, TranslatePipe],
  templateUrl: './shop-main-items.component.html',
  styleUrl: './shop-main-items.component.css',
})
export class ShopMainItemsComponent {
  private readonly bottomSheetService = inject(BottomSheetService);

  readonly posItems = input<readonly PosItem[]>([]);
  readonly shopItems = input<PurchasableItems | null>(null);

  protected readonly routingService = inject(RoutingService);
  /**
   * The cards need only a few fields of a product, with img renamed to image. All of them get the
   * product type, which makes the card component show a picture.
   */
  protected readonly highlightedItems = computed(() =>
    this.posItems()
      .filter(({ onlineHighlighted }) => onlineHighlighted)
      .map(({ id, img, name }): ShopItemCard => ({ id, name, type: CartItemType.ITEM, image: img })),
  );
  /**
   * A length of 0 is falsy and drops the tile, and so does the undefined that comes while
   * shopItems is null.
   */
  protected readonly tiles = computed(() => TILES.filter(({ type }) => this.shopItems()?.[type].length));

  protected goToSelectedItem(type: PurchasableItemType): void {
    // The same list that decided on the tile is passed on, so nothing is asked of the server here;
    // without items the sheet gets an empty list.
    void this.bottomSheetService.openPurchasableItemBottomSheet(this.shopItems()?.[type] ?? [], type);
  }
}
