import { Component } from '@angular/core';
import { MatDialogTitle } from '@angular/material/dialog';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { TranslatePipe } from '@ngx-translate/core';
import { BuyMoreComponent } from './buy-more.component';

/** Tops up the member's credit; how much there is stands where it opens. */
@Component({
  selector: 'credit-dialog',
  imports: [BuyMoreComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'your_credit' | translate }}</h2>
    <buy-more [type]="CREDIT" />
  `,
  styleUrl: './wallet-dialog.css',
})
export class CreditDialog {
  protected readonly CREDIT = PurchasableItemType.CREDIT;
}
