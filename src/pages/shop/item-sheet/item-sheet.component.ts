import { Component, inject } from '@angular/core';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import { action } from '@app/core/actions/action';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { CartItemType } from '@app/models/shop/cart-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import type { ShopItem } from '@app/models/shop/shop-item';
import { VoucherTicketItem } from '@app/models/shop/voucher-ticket-item';
import { type ItemSheetData, SHEET_TITLES } from '@app/services/shop/bottom-sheet.service';
import { PosService } from '@app/services/shop/pos.service';
import { IconButtonComponent } from '@app/shared/components/buttons/icon-button.component';
import { EmptyViewComponent } from '@app/shared/components/cards/empty-view.component';
import { ValidSinceTextPipe } from '@app/shared/pipes/dates/valid-since-text.pipe';
import { priceText } from '@app/shared/pipes/money/price-text';
import { PricePipe } from '@app/shared/pipes/money/price.pipe';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';

const EMPTY_TEXTS: Readonly<Record<PurchasableItemType, string>> = {
  [PurchasableItemType.CREDIT]: 'no_credits',
  [PurchasableItemType.MEMBERSHIP]: 'no_memberships',
  [PurchasableItemType.TICKET]: 'no_open_tickets',
  [PurchasableItemType.VOUCHER]: 'no_vouchers',
};

/** What is on sale of one kind; each thing leads to its purchase. Closes with true once one is chosen. */
@Component({
  selector: 'item-sheet',
  imports: [EmptyViewComponent, IconButtonComponent, PricePipe, TranslatePipe, ValidSinceTextPipe],
  templateUrl: './item-sheet.component.html',
  styleUrls: ['../../../shared/components/cards/card.css', './item-sheet.component.css'],
})
export class ItemSheetComponent {
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly posService = inject(PosService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly sheetRef = inject<MatBottomSheetRef<ItemSheetComponent, boolean>>(MatBottomSheetRef);
  protected readonly data = inject<ItemSheetData>(MAT_BOTTOM_SHEET_DATA);
  protected readonly title = SHEET_TITLES[this.data.itemType];
  protected readonly emptyText = EMPTY_TEXTS[this.data.itemType];
  protected readonly isCredit = this.data.itemType === PurchasableItemType.CREDIT;
  protected readonly items = this.data.items.map((item) => ({
    item,
    validity: item instanceof VoucherTicketItem ? this.describeValidity(item) : null,
  }));

  protected readonly choose = action(async (item: ShopItem): Promise<void> => {
    switch (this.data.itemType) {
      case PurchasableItemType.MEMBERSHIP:
        this.routingService.goToBuyMembership(item.id);
        break;
      case PurchasableItemType.TICKET:
        this.routingService.goToBuyTicket(item.id);
        break;
      case PurchasableItemType.VOUCHER:
        this.routingService.goToBuyVoucher(item.id);
        break;
      case PurchasableItemType.CREDIT:
        if (item.price === undefined || !(await this.confirmCredit(item.name, item.price))) return;
        this.posService.addItemToCart({
          id: item.id,
          name: item.name,
          quantity: 1,
          price: item.price,
          type: CartItemType.CREDIT,
        });
        this.routingService.goToPos(true, true);
    }
    this.sheetRef.dismiss(true);
  });

  private describeValidity({ validSince, validUntil, duration }: VoucherTicketItem) {
    if (duration) return { validSince, endKey: 'duration', end: this.datesService.getDateType(duration) };
    const end = validUntil ? this.datesService.getShortDateWithWeekday(validUntil) : this.translateService.instant('unlimited');
    return { validSince, endKey: 'valid_until', end };
  }

  private confirmCredit(credit: string, price: number): Promise<boolean> {
    const text = dialogMessage(this.translateService, 'buyInShopPreviousConfirmation', {}, [
      ['price', priceText(price)],
      ['topUp', credit],
    ]);
    return this.dialogService.openConfirmationDialog(text, '', this.translateService.instant('buy'), true);
  }
}
