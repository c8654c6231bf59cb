export enum CartItemType {
  CREDIT = 'NEW_CREDIT',
  TICKET = 'TICKET',
  VOUCHER = 'VOUCHER',
  ITEM = 'ITEM',
  MEMBERSHIP = 'MEMBERSHIP',
}

/** One line of the cart: there is one for each kind and id. */
export interface CartItem {
  id: number;
  name: string;
  /** Of one. */
  price: number;
  quantity: number;
  type: CartItemType;
  /** The receipts that the member had when this was last to be paid. */
  receiptsBefore?: (number | string)[];
}
