/*
 * Takes the voucher's id from the page state, gives it to the voucher item and sends what that
 * emits to the cart handler.
 */
import { Component } from '@angular/core';
import { pageState } from '@app/core/navigation/page-state';
import { IonContent } from '@ionic/angular/ion-content';
import { addToCartAndLeave } from '../items/add-to-cart';
import { ShopItemHeaderComponent } from '../items/shop-item-header.component';
import { VoucherItemComponent } from './voucher-item.component';

@Component({
  selector: 'app-voucher',
  imports: [IonContent, ShopItemHeaderComponent, VoucherItemComponent],
  template: `
    <ion-content>
      <shop-item-header />
      @if (state(); as state) {
        <voucher-item [idVoucher]="state.idVoucher" (buyItem)="addToCart($event)" />
      }
    </ion-content>
  `,
})
export class VoucherPage {
  /**
   * The voucher item is rendered only when there is a state, as it cannot work without its
   * required id.
   */
  protected readonly state = pageState('idVoucher');
  /**
   * Holds the function that the factory returns, so the template can call it with each emitted
   * item.
   */
  protected readonly addToCart = addToCartAndLeave();
}
