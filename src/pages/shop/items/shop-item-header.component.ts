/*
 * Wraps the shared picture header for pages that sell one thing, with the cart as its end button.
 * The badge shows the quantity that the cart service reports, and a tap on the button goes to the
 * shop with the same arguments as after adding to the cart. The picture height is a custom
 * property with a low default, which a page can override from outside, as the product page does.
 */
import { Component, inject, input } from '@angular/core';
import { RoutePath } from '@app/core/navigation/route-path';
import { RoutingService } from '@app/core/navigation/routing.service';
import { PosService } from '@app/services/shop/pos.service';
import { ImgHeaderButtonsComponent } from '@app/shared/components/headers/img-header-buttons.component';
import { TranslatePipe } from '@ngx-translate/core';

/** The header of a page with one thing to buy: its picture, the way back, and the cart with what lies in it. */
@Component({
  selector: 'shop-item-header',
  imports: [ImgHeaderButtonsComponent, TranslatePipe],
  template: `
    <img-header-buttons
      endButtonClass="fal fa-bag-shopping"
      [badgeCount]="posService.getItemsQuantityOnCart()"
      [defaultImage]="defaultImage"
      [endButtonLabel]="'shopping_cart' | translate"
      [img]="img()"
      [showOpacityOnDefaultImage]="false"
      (headerIconButtonClick)="routingService.goToPos(true, true)"
    />
  `,
  styles: `
    :host {
      display: block;

      --picture-height: 128px;
    }
  `,
})
export class ShopItemHeaderComponent {
  /**
   * May stay null; the default image is handed over beside it in either case.
   */
  readonly img = input<string | null>(null);

  protected readonly posService = inject(PosService);
  protected readonly routingService = inject(RoutingService);
  protected readonly defaultImage = RoutePath.DEFAULT_BACKGROUND;
}
