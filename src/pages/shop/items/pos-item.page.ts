/*
 * Shows one product under a header with its picture, and puts it into the cart when it is bought.
 * The product's id comes from the page state; the child loads the product and sends its picture
 * back up, which this page passes on to the header. Buying adds the line and leaves for the shop.
 */
import { Component, signal } from '@angular/core';
import { pageState } from '@app/core/navigation/page-state';
import { IonContent } from '@ionic/angular/ion-content';
import { addToCartAndLeave } from './add-to-cart';
import { PosSelectedItemComponent } from './pos-selected-item.component';
import { ShopItemHeaderComponent } from './shop-item-header.component';

@Component({
  selector: 'app-pos-item',
  imports: [IonContent, PosSelectedItemComponent, ShopItemHeaderComponent],
  template: `
    <ion-content>
      <div class="sides">
        <shop-item-header [class.has-picture]="picture()" [img]="picture()" />
        @if (state(); as state) {
          <pos-selected-item [idItem]="state.idItem" (buyItem)="addToCart($event)" (itemImage)="picture.set($event)" />
        }
      </div>
    </ion-content>
  `,
  styles: `
    /* The whole product shows. */
    .has-picture {
      --picture-height: min(62.5vw, 280px);
      --picture-fit: contain;
    }

    @media (min-width: 1024px) {
      .sides {
        display: grid;
        grid-template-columns: repeat(2, minmax(0, 1fr));
        align-items: start;
        gap: var(--space-6);
        padding: 4.5rem var(--space-4) 0;
      }

      .sides shop-item-header {
        border-radius: var(--radius-lg);
        overflow: clip;

        --picture-height: 302px;
      }
    }
  `,
})
export class PosItemPage {
  /**
   * Until there is a state the template renders no product, so the child's required id is always
   * present.
   */
  protected readonly state = pageState('idItem');
  /**
   * Null until the child emits a picture; the header then has its plain height.
   */
  protected readonly picture = signal<string | null>(null);
  /**
   * Made in a field initialiser because it calls inject. Its guard lasts as long as this page
   * instance: a second tap does nothing.
   */
  protected readonly addToCart = addToCartAndLeave();
}
