/*
 * Shows one item of an order as a row with check mark, name, quantity and price. The check mark
 * follows `isDelivered()`, while the note with status and date follows `deliveredStatus`, so a
 * change to the statuses touches both. All of it derives from the one input; the row loads and
 * changes nothing.
 */
import { Component, input } from '@angular/core';
import { OrderItemDeliveryStatus, type OrderDetailsItem } from '@app/models/orders/order';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** One thing of an order, and whether the member has it. */
@Component({
  selector: 'order-item-row',
  imports: [SharedComponentsModule],
  template: `
    @let status = item().deliveredStatus;
    <i class="far" aria-hidden="true" [class.fa-check]="item().isDelivered()"></i>
    <div class="what">
      <p class="name">{{ item().name }}</p>
      @if (status !== DELIVERY_PENDING) {
        <p class="note">
          {{ 'mpos.delivery_status.' + status | translate }} {{ item().deliveredDate | dateMonthYearNumeric: true }}
        </p>
      }
    </div>
    <span class="quantity">x{{ item().quantity }}</span>
    <span class="price">{{ item().price | price }}</span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: 64px;
      padding: var(--space-2) var(--space-4);
      font-variant-numeric: tabular-nums lining-nums;
    }

    i {
      flex: none;
      width: 20px;
      color: var(--color-green);
      font-size: 18px;
    }

    .what {
      flex: 1;
      min-width: 0;
      line-height: var(--line-tight);
      overflow-wrap: break-word;
    }

    .name,
    .price {
      color: var(--color-primary);
      font-weight: var(--weight-medium);
    }

    .note {
      color: var(--color-text-muted);
      font-size: var(--text-sm);
    }

    .quantity {
      color: var(--color-text-muted);
    }

    .price {
      min-width: 3.5rlh;
      font-weight: var(--weight-bold);
      text-align: end;
    }
  `,
})
export class OrderItemRowComponent {
  /**
   * Must carry the `isDelivered()` method, which the template calls; plain data with the same
   * fields would not do.
   */
  readonly item = input.required<OrderDetailsItem>();

  /**
   * Templates cannot reach an imported enum, so the value is kept as a field. An item in this
   * state gets no note and its date is not formatted. Any other status becomes the end of a
   * translation key after `mpos.delivery_status.`, so a new status needs a text there.
   */
  protected readonly DELIVERY_PENDING = OrderItemDeliveryStatus.DELIVERY_PENDING;
}
