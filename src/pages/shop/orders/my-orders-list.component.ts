/*
 * Joins two loads, the waiting orders and the pages of picked up ones, into titled groups, and
 * switches between that list and the details of one order. A click keeps the scroll position and
 * the order number before it changes `selectedSection`; an effect after the render then scrolls to
 * suit the section. While the details show, the list is hidden and not removed, so its rows are
 * there again at once when the position is put back.
 */
import { afterRenderEffect, Component, computed, inject, model, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { loadPages } from '@app/core/loading/load-pages';
import { OrderStatus } from '@app/models/orders/order';
import { OrdersService } from '@app/services/orders/orders.service';
import { ListEndComponent } from '@app/shared/components/lists/list-end.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom } from 'rxjs';
import { OrderDetailsComponent } from './order-details.component';
import { OrderSection } from './order-section';
import { OrdersListComponent } from './orders-list.component';

/** What the member bought in the shop: what waits at the counter first, then what was picked up, page by page. */
@Component({
  selector: 'my-orders-list',
  imports: [ListEndComponent, OrderDetailsComponent, OrdersListComponent, SharedComponentsModule],
  template: `
    <div [hidden]="selectedSection() !== OrderSection.LIST">
      <h1>{{ 'my_orders' | translate }}</h1>
      <load-state failure="load_failed.orders" shape="rows" [of]="[waiting, pickedUp]">
        @for (group of groups(); track group.title) {
          <orders-list [orders]="group.orders" [title]="group.title | translate" (clickOnOrder)="mustShowOrderDetails($event)" />
        }
        @if (isEmpty()) {
          <empty-view iconName="fa-hand-holding-box" [text]="'no_orders' | translate" />
        }
        <list-end [of]="pickedUp" />
      </load-state>
    </div>
    @if (selectedSection() === OrderSection.DETAILS && selectedOrderNumber(); as orderNumber) {
      <order-details [orderNumber]="orderNumber" />
    }
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-4);
    }

    h1 {
      margin-block-end: var(--space-4);
      color: var(--color-primary);
      font-size: clamp(1.375rem, 6.5vw, 1.625rem);
    }

    orders-list {
      display: block;
      margin-block-end: var(--space-6);
    }
  `,
})
export class MyOrdersListComponent {
  private readonly content = inject(IonContent);
  private readonly ordersService = inject(OrdersService);

  /** The host goes back to the list. */
  readonly selectedSection = model(OrderSection.LIST);

  protected readonly waiting = load({ ask: () => this.ordersService.getPartiallyAndNoPickUpOrders() });
  protected readonly pickedUp = loadPages({
    // `firstValueFrom` makes the first emission the page and drops the subscription; a stream that
    // ends without one rejects.
    ask: (date) => firstValueFrom(this.ordersService.getPickUpOrders(date)),
    keyOf: ({ id }) => id,
  });
  /**
   * A load without a value counts as an empty list, and empty groups are dropped, so no title
   * stands alone. With order 1 partially picked up, 2 pending and 3 picked up, the groups hold 2,
   * then 1, then 3.
   */
  protected readonly groups = computed(() => {
    const waiting = this.waiting.value() ?? [];
    const inState = (status: OrderStatus) => waiting.filter(({ deliveredStatus }) => deliveredStatus === status);
    return [
      { title: 'pick_up_pending', orders: inState(OrderStatus.PICKED_UP_PENDING) },
      { title: 'partially_pick_up', orders: inState(OrderStatus.PARTIALLY_PICKED_UP) },
      { title: 'already_pickup', orders: this.pickedUp.value()?.rows ?? [] },
    ].filter(({ orders }) => orders.length > 0);
  });
  /**
   * Having no groups does not prove that there are no orders: `waiting` may have no value yet, or
   * older pages may follow. Empty rows with a date in `next` give false; only with `next` null do
   * they give true.
   */
  protected readonly isEmpty = computed(
    () => this.groups().length === 0 && this.waiting.value() !== undefined && this.pickedUp.value()?.next === null,
  );
  /**
   * Null until the first click; the template shows the details only with a number and the section
   * DETAILS.
   */
  protected readonly selectedOrderNumber = signal<string | null>(null);

  /** The list and an order share the page's scroll area. */
  private placeInList = 0;

  protected readonly OrderSection = OrderSection;

  constructor() {
    // Runs again when the section changes, be it by a click here or by the host through the model.
    // It has to wait for the render, because a hidden list has no height to scroll in. Details
    // start at the top; `placeInList` is a plain field, so changing it alone triggers nothing.
    afterRenderEffect(() => {
      const place = this.selectedSection() === OrderSection.LIST ? this.placeInList : 0;
      void this.content.getScrollElement().then((area) => (area.scrollTop = place));
    });
  }

  protected async mustShowOrderDetails(orderNumber: string): Promise<void> {
    // Has to be read before the section changes, since the effect then moves the same scroll area
    // to 0 and the member's place would be lost.
    this.placeInList = (await this.content.getScrollElement()).scrollTop;
    this.selectedOrderNumber.set(orderNumber);
    this.selectedSection.set(OrderSection.DETAILS);
  }
}
