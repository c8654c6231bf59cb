import { inject, Injector, Service, type Type } from '@angular/core';
import type { MatBottomSheetConfig } from '@angular/material/bottom-sheet';
import { DeviceApp } from '@app/core/device/device-app';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { PosCategoryNode } from '@app/models/shop/pos-catalogue';
import type { ShopItem } from '@app/models/shop/shop-item';
import type { BottomSheetData, BottomSheetItem } from '@app/shared/components/sheets/bottom-sheet-item';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';

export interface ItemSheetData {
  items: readonly ShopItem[];
  itemType: PurchasableItemType;
}

export interface CategoriesData {
  allCategories: readonly PosCategoryNode[];
  /** The top of the tree. */
  orderedCategories: readonly PosCategoryNode[];
  selectedCategory: PosCategoryNode | null;
}

/** The titles of the sheets that list what is on sale. */
export const SHEET_TITLES: Readonly<Record<PurchasableItemType, string>> = {
  [PurchasableItemType.CREDIT]: 'credit',
  [PurchasableItemType.MEMBERSHIP]: 'memberships',
  [PurchasableItemType.TICKET]: 'tickets',
  [PurchasableItemType.VOUCHER]: 'vouchers',
};

@Service()
export class BottomSheetService {
  private readonly deviceApp = inject(DeviceApp);
  private readonly injector = inject(Injector);
  private readonly translateService = inject(TranslateService);

  /** A choice among a few things, under a title. The id of the one that was tapped, or null. */
  async openList(titleKey: string, items: BottomSheetItem[]): Promise<number | null> {
    const title = this.translateService.instant(titleKey);
    const data: BottomSheetData = { title, items };
    const sheet = () =>
      import('@app/shared/components/sheets/default-bottom-sheet.component').then((m) => m.DefaultBottomSheetComponent);
    return (await this.open<number>(sheet, { data, ariaLabel: title })) ?? null;
  }

  /** Lists what is on sale of one kind. True when the member chose something. */
  async openPurchasableItemBottomSheet(items: readonly ShopItem[], itemType: PurchasableItemType): Promise<boolean> {
    const data: ItemSheetData = { items, itemType };
    const sheet = () => import('@app/pages/shop/item-sheet/item-sheet.component').then((m) => m.ItemSheetComponent);
    const ariaLabel = this.translateService.instant(SHEET_TITLES[itemType]);
    return (await this.open<boolean>(sheet, { data, ariaLabel, panelClass: 'full-height-bottom-sheet' })) ?? false;
  }

  /** The id of the chosen category of the shop, null for the top, undefined when the sheet was closed without a choice. */
  async openCategories(data: CategoriesData): Promise<number | null | undefined> {
    const sheet = () => import('@app/pages/shop/home/pos-categories-list.component').then((m) => m.PosCategoriesListComponent);
    const ariaLabel = this.translateService.instant('select_category');
    return this.open<number | null>(sheet, { data, ariaLabel, panelClass: 'no-padding__bottom-sheet' });
  }

  private async open<Result>(load: () => Promise<Type<unknown>>, config: MatBottomSheetConfig): Promise<Result | undefined> {
    const [{ MatBottomSheet }, component] = await Promise.all([import('@angular/material/bottom-sheet'), load()]);
    const sheet = this.injector.get(MatBottomSheet).open<unknown, unknown, Result>(component, config);
    const closing = this.deviceApp.onMustClose(() => sheet.dismiss());
    const result = await firstValueFrom(sheet.afterDismissed());
    closing.unsubscribe();
    return result;
  }
}
