import { DestroyRef, inject } from '@angular/core';
import { MatDialog } from '@angular/material/dialog';
import { type Action, action } from '@app/core/actions/action';
import type { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { ShopService } from '@app/services/shop/shop.service';
import { firstValueFrom } from 'rxjs';

/** For a dialog: shows what is on sale of one kind in its place. */
export function showOffers(): Action<[type: PurchasableItemType], void> {
  const bottomSheetService = inject(BottomSheetService);
  const destroyRef = inject(DestroyRef);
  const dialog = inject(MatDialog);
  const shopService = inject(ShopService);
  return action(async (type) => {
    const items = await firstValueFrom(shopService.getPurchasableItems(type, true));
    // The member may have closed the dialog meanwhile.
    if (!items || destroyRef.destroyed) return;
    dialog.closeAll();
    void bottomSheetService.openPurchasableItemBottomSheet(items[type], type);
  });
}
