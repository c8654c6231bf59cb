/*
 * Loads the purchase conditions of one ticket, shows them with the offer and passes the resulting
 * `CartItem` up through `buyItem`; what happens to it is up to the parent. `hasCart` goes on to
 * the offer and, when false, puts the class `at-once` on the host. Once the ticket has a name, an
 * effect reports it to analytics.
 */
import { Component, computed, effect, inject, input, output } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import { ShopService } from '@app/services/shop/shop.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { OfferPurchaseComponent } from '../items/offer-purchase.component';

/** A ticket with the conditions for this member, to put into the cart or, without one, to buy at once. */
@Component({
  selector: 'ticket-item',
  imports: [OfferPurchaseComponent, SharedComponentsModule],
  template: `
    <div class="details">
      <load-state failure="load_failed.ticket" shape="text" [of]="ticket">
        @if (ticket.value(); as ticket) {
          <offer-purchase
            [hasCart]="hasCart()"
            [offer]="ticket"
            [refusal]="'cannot_buy_ticket' | translate"
            [type]="CartItemType.TICKET"
            (buyItem)="buyItem.emit($event)"
          />
          <dl class="fact-card">
            <div>
              <dt>{{ 'valid_since' | translate }}</dt>
              <dd>{{ ticket.validSince | validSinceText }}</dd>
            </div>
            <div>
              <dt>{{ (ticket.validFor ? 'duration' : 'valid_until') | translate }}</dt>
              <dd>{{ ticket.validUntil | itemDateToExpiration: ticket.validFor }}</dd>
            </div>
          </dl>
          @if (ticket.description) {
            <description-container htmlColor="grey" [description]="ticket.description" />
          }
        }
      </load-state>
    </div>
  `,
  styleUrls: ['../../../shared/theme/shop.css', '../items/buy.css'],
  host: { '[class.at-once]': '!hasCart()' },
})
export class TicketItemComponent {
  private readonly shopService = inject(ShopService);

  readonly idTicket = input.required<number>();
  /**
   * True unless the parent says otherwise, so a place without a cart has to pass false.
   */
  readonly hasCart = input(true);

  readonly buyItem = output<CartItem>();

  /**
   * `params` gets the input signal itself and not its value, because a required input cannot be
   * read while the fields are set up.
   */
  protected readonly ticket = load({ params: this.idTicket, ask: (id) => this.shopService.getTicketPurchaseCondition(id) });

  protected readonly CartItemType = CartItemType;

  constructor() {
    // Stands between the load and the effect so that only a changed name counts: a new ticket
    // object that directly replaces one of the same name reports nothing again.
    const name = computed(() => this.ticket.value()?.name);
    effect(() => {
      // Before the load has a value the name is undefined and nothing is sent. A ticket called
      // "Day pass" is reported as "Buy ticket - Day pass".
      if (name()) GoogleAnalyticsService.trackRoute(`Buy ticket - ${name()}`);
    });
  }
}
