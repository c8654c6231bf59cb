import { Component, DestroyRef, inject } from '@angular/core';
import { MatDialogRef } from '@angular/material/dialog';
import { action } from '@app/core/actions/action';
import { ApplicationService } from '@app/core/session/application.service';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { BottomSheetService } from '@app/services/shop/bottom-sheet.service';
import { ShopService } from '@app/services/shop/shop.service';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { TranslatePipe } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';

/** Says where the centre sells its memberships; where the app sells them, it leads to them. */
@Component({
  selector: 'buy-memberships-dialog',
  imports: [CustomColorIconButtonComponent, TranslatePipe],
  template: `
    <custom-color-icon-button
      iconClass="far fa-id-card"
      buttonColor="light_blue"
      iconBackground="dark_blue"
      textColor="black"
      [hideRippleEffect]="!canPurchase"
      [showArrow]="canPurchase"
      [showSpinner]="buy.isRunning()"
      [text]="(canPurchase ? 'buy_membership_at_shop' : 'buy_membership_at_center') | translate"
      (click)="buy()"
    />
  `,
})
export class BuyMembershipsDialog {
  private readonly bottomSheetService = inject(BottomSheetService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialog = inject(MatDialogRef);
  private readonly shopService = inject(ShopService);

  protected readonly canPurchase = ApplicationService.center()?.hasPurchasableMemberships ?? false;

  protected readonly buy = action(async () => {
    if (!this.canPurchase) return;
    const { MEMBERSHIP } = PurchasableItemType;
    const items = await firstValueFrom(this.shopService.getPurchasableItems(MEMBERSHIP, true));
    // The member may have closed the dialog meanwhile.
    if (!items || this.destroyRef.destroyed) return;
    this.dialog.close();
    void this.bottomSheetService.openPurchasableItemBottomSheet(items.memberships, MEMBERSHIP);
  });
}
