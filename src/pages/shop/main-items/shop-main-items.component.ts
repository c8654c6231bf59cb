import { Component, computed, inject, input, output } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { PosItem } from '@app/models/shop/pos-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { PurchasableItems } from '@app/models/shop/purchasable-items';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';

const TILES = [
  { type: PurchasableItemType.MEMBERSHIP, icon: 'fal fa-address-card', label: 'memberships' },
  { type: PurchasableItemType.VOUCHER, icon: 'fal fa-receipt', label: 'vouchers' },
  { type: PurchasableItemType.TICKET, icon: 'fal fa-ticket-alt', label: 'tickets' },
  { type: PurchasableItemType.CREDIT, icon: 'fal fa-wallet', label: 'credit' },
];

/** The shop's window: the products that the centre puts in front, and a way to each kind of other thing on sale. */
@Component({
  selector: 'shop-main-items',
  imports: [IonRippleEffect, TranslatePipe],
  templateUrl: './shop-main-items.component.html',
  styleUrl: './shop-main-items.component.css',
})
export class ShopMainItemsComponent {
  private readonly bottomSheetService = inject(BottomSheetService);

  readonly posItems = input<readonly PosItem[]>([]);
  readonly shopItems = input<PurchasableItems | null>(null);

  readonly cartUpdated = output();

  protected readonly routingService = inject(RoutingService);
  protected readonly highlightedItems = computed(() => this.posItems().filter(({ onlineHighlighted }) => onlineHighlighted));
  protected readonly tiles = computed(() => TILES.filter(({ type }) => this.shopItems()?.[type].length));

  protected async goToSelectedItem(type: PurchasableItemType): Promise<void> {
    const items = this.shopItems()?.[type] ?? [];
    if (await this.bottomSheetService.openPurchasableItemBottomSheet(items, type)) this.cartUpdated.emit();
  }
}
