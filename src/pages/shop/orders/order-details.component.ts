/*
 * Loads one order by its number and shows its items and total below a head button that opens the
 * pick-up code. The same `order` load feeds `load-state`, which handles the time before a value
 * and a failure, and the content, which appears once there is a value.
 */
import { Component, inject, input } from '@angular/core';
import { load } from '@app/core/loading/load';
import { OrdersService } from '@app/services/orders/orders.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { OrderItemRowComponent } from './order-item-row.component';

/** One order with all that it holds. */
@Component({
  selector: 'order-details',
  imports: [OrderItemRowComponent, SharedComponentsModule],
  template: `
    <load-state failure="load_failed.order" shape="rows" [of]="order">
      @if (order.value(); as shown) {
        <button
          type="button"
          class="head panel ion-activatable"
          (click)="ordersService.openPickUpQrModal(shown.qrContent, orderNumber())"
        >
          <span class="title">{{ 'order' | translate }} #{{ orderNumber() }}</span>
          <span class="code">
            <i class="fal fa-qrcode" aria-hidden="true"></i>
            <span class="screen-reader-only">QR</span>
          </span>
          <ion-ripple-effect />
        </button>
        <ul class="panel">
          @for (item of shown.items; track $index) {
            <li><order-item-row [item]="item" /></li>
          }
        </ul>
        <p class="total">
          <span class="screen-reader-only">{{ 'total' | translate }}</span>
          {{ shown.totalPrice | price }}
        </p>
      }
    </load-state>
  `,
  styleUrls: ['./pick-up-code.css', './order-details.component.css'],
})
export class OrderDetailsComponent {
  /**
   * Protected and not private, because the template calls `openPickUpQrModal` on it directly.
   */
  protected readonly ordersService = inject(OrdersService);

  readonly orderNumber = input.required<string>();

  protected readonly order = load({
    // The input is read inside a function, because a required input has no value yet while the
    // fields are set up and reading it there would throw. The number returned here is what `ask`
    // receives.
    params: () => this.orderNumber(),
    ask: (orderNumber) => this.ordersService.getOrderDetails(orderNumber),
  });
}
