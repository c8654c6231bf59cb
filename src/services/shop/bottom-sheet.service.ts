import { inject, Injector, Service } from '@angular/core';
import { DeviceApp } from '@app/core/device/device-app';
import { OVERLAY_BACK_BUTTON_PRIORITY } from '@app/core/overlays/hold-overlays';
import type { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { ShopItem } from '@app/models/shop/shop-item';
import { firstValueFrom } from 'rxjs';

export interface ItemSheetData {
  items: readonly ShopItem[];
  itemType: PurchasableItemType;
}

@Service()
export class BottomSheetService {
  private readonly deviceApp = inject(DeviceApp);
  private readonly injector = inject(Injector);

  /** Lists what is on sale of one kind. True when the member chose something. */
  async openPurchasableItemBottomSheet(items: readonly ShopItem[], itemType: PurchasableItemType): Promise<boolean> {
    const [{ MatBottomSheet }, { ItemSheetComponent }] = await Promise.all([
      import('@angular/material/bottom-sheet'),
      import('@app/pages/shop/item-sheet/item-sheet.component'),
    ]);
    const data: ItemSheetData = { items, itemType };
    const sheet = this.injector
      .get(MatBottomSheet)
      .open<unknown, ItemSheetData, boolean>(ItemSheetComponent, { data, panelClass: 'full-height-bottom-sheet' });
    const backButton = this.deviceApp.onBackButton(OVERLAY_BACK_BUTTON_PRIORITY, () => sheet.dismiss());
    const hasChosen = await firstValueFrom(sheet.afterDismissed());
    backButton.unsubscribe();
    return hasChosen ?? false;
  }
}
