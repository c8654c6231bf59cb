import type { PaymentOption } from '@app/models/payment/payment-option';

/** One row of the price dialog; its text is already translated. */
export interface PriceItem {
  price: number;
  text: string;
  mode: PaymentOption;
}
