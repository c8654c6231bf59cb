import { Component } from '@angular/core';
import { ApplicationService } from '@app/core/session/application.service';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { showOffers } from '@app/pages/shop/item-sheet/show-offers';
import { CustomColorIconButtonComponent } from '@app/shared/components/buttons/custom-color-icon-button.component';
import { TranslatePipe } from '@ngx-translate/core';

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
      (click)="canPurchase && buy(MEMBERSHIP)"
    />
  `,
})
export class BuyMembershipsDialog {
  protected readonly canPurchase = ApplicationService.center()?.hasPurchasableMemberships ?? false;
  protected readonly buy = showOffers();

  protected readonly MEMBERSHIP = PurchasableItemType.MEMBERSHIP;
}
