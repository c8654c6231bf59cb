import { inject, Service } from '@angular/core';
import { errorAgent } from '@app/core/monitoring/error-agent';
import { readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { OrderDetails, OrderDetailsItem, OrderItemDeliveryStatus, OrderStatus, OrderSummary } from '@app/models/orders/order';
import { TranslateService } from '@ngx-translate/core';

/** Not handed over at the counter. */
const SPECIAL_PICK_UP: readonly number[] = [
  OrderItemDeliveryStatus.DIGITALLY_DELIVERED,
  OrderItemDeliveryStatus.INSTANTLY_DELIVERED,
];

@Service()
export class OrderBuilder {
  private readonly translateService = inject(TranslateService);

  /** Null for an order that this version of the app can't read. */
  buildDTOFromApi(order: Reply): OrderSummary | null {
    const deliveredStatus = this.formatStatus(order['delivery_status'], 'buildDTOFromApi');
    if (deliveredStatus === null) return null;
    const items = readList(order['order_items']);
    const isSpecial = items.some((item) => SPECIAL_PICK_UP.includes(readNumber(item['delivery_status'])));
    return OrderSummary.of({
      date: readText(order['timestamp']),
      id: readNumber(order['id_order']),
      orderNumber: readText(order['order_number']),
      mainText: items
        .filter((item) => item['name'] && readNumber(item['quantity']))
        .map((item) => `${item['quantity']} x ${item['name']}`)
        .join('\n'),
      subtext: isSpecial ? this.translateService.instant('some_item_special_pick_up') : '',
      deliveredStatus,
      qrContent: readText(order['qr_content']),
      receiptUrl: readText(order['view_receipt_link']),
    });
  }

  buildOrderDetails(order: Reply): OrderDetails | null {
    const deliveryStatus = this.formatStatus(order['delivery_status'], 'buildOrderDetails');
    if (deliveryStatus === null) return null;
    return OrderDetails.of({
      id: readNumber(order['id_order']),
      deliveryStatus,
      orderNumber: readText(order['order_number']),
      qrContent: readText(order['qr_content']),
      items: readList(order['order_items']).map((item) =>
        OrderDetailsItem.of({
          deliveredStatus: readNumber(item['delivery_status'], OrderItemDeliveryStatus.DELIVERY_PENDING),
          deliveredDate: readText(item['delivered_date']) || null,
          name: readText(item['name']),
          price: readNumber(item['price']),
          quantity: readNumber(item['quantity']),
        }),
      ),
      totalPrice: readNumber(order['price']),
    });
  }

  private formatStatus(value: unknown, reader: string): OrderStatus | null {
    const status = readNumber(value, Number.NaN);
    if (status in OrderStatus) return status;
    errorAgent.track(`Error on ${reader}: unknown status ${String(value)}`);
    return null;
  }
}
