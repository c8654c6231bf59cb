import { DataRecord } from '../common/data-record';

export enum OrderStatus {
  PICKED_UP = 0,
  PARTIALLY_PICKED_UP = 1,
  PICKED_UP_PENDING = 2,
}

export enum OrderItemDeliveryStatus {
  DELIVERED = 0,
  PARTIALLY_DELIVERED = 1,
  DELIVERY_PENDING = 2,
  DIGITALLY_DELIVERED = 3,
  INSTANTLY_DELIVERED = 4,
}

/** One order in a list. */
export class OrderSummary extends DataRecord {
  readonly date: string = '';
  readonly id: number = 0;
  /** By which the centre knows it. */
  readonly orderNumber: string = '';
  /** What was bought, one line each. */
  readonly mainText: string = '';
  readonly subtext: string = '';
  readonly deliveredStatus: OrderStatus = OrderStatus.PICKED_UP;
  /** What the code shows at the counter. */
  readonly qrContent: string = '';
  readonly receiptUrl: string = '';
}

export class OrderDetailsItem extends DataRecord {
  readonly deliveredStatus: OrderItemDeliveryStatus = OrderItemDeliveryStatus.DELIVERY_PENDING;
  readonly deliveredDate: string | null = null;
  readonly name: string = '';
  /** Of one. */
  readonly price: number = 0;
  readonly quantity: number = 0;

  /** The member has all of it. */
  isDelivered(): boolean {
    return ![OrderItemDeliveryStatus.PARTIALLY_DELIVERED, OrderItemDeliveryStatus.DELIVERY_PENDING].includes(
      this.deliveredStatus,
    );
  }
}

export class OrderDetails extends DataRecord {
  readonly id: number = 0;
  readonly deliveryStatus: OrderStatus = OrderStatus.PICKED_UP;
  readonly orderNumber: string = '';
  readonly qrContent: string = '';
  readonly items: OrderDetailsItem[] = [];
  readonly totalPrice: number = 0;
}
