import type { PaymentOption } from '@app/models/payment/payment-option';

/** A row of the price dialog, with its translated text. */
export interface PriceItem {
  price: number;
  text: string;
  mode: PaymentOption;
}
