/*
 * Takes the ticket's id from the page state, gives it to the ticket item and sends what that emits
 * to the cart handler.
 */
import { Component } from '@angular/core';
import { pageState } from '@app/core/navigation/page-state';
import { IonContent } from '@ionic/angular/ion-content';
import { addToCartAndLeave } from '../items/add-to-cart';
import { ShopItemHeaderComponent } from '../items/shop-item-header.component';
import { TicketItemComponent } from './ticket-item.component';

@Component({
  selector: 'app-ticket',
  imports: [IonContent, ShopItemHeaderComponent, TicketItemComponent],
  template: `
    <ion-content>
      <shop-item-header />
      @if (state(); as state) {
        <ticket-item [idTicket]="state.idTicket" (buyItem)="addToCart($event)" />
      }
    </ion-content>
  `,
})
export class TicketPage {
  /**
   * Without a state the template leaves the ticket item out, so its required id is there from the
   * start.
   */
  protected readonly state = pageState('idTicket');
  /**
   * The outer call runs once per page; the function it returns receives each emitted item.
   */
  protected readonly addToCart = addToCartAndLeave();
}
