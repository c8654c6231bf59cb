import type { PaymentOption } from '../payment/payment-option';
import type { UserOnBooking } from './user-on-booking';

export interface PaymentChoice {
  id: PaymentOption;
  value: number;
}

/** What is due of an upcoming booking, and how much of it the member pays now. */
export interface PaymentInfo {
  selectedPaymentOptions: PaymentChoice;
  /** The players of a resource booking. */
  usersOnBooking: UserOnBooking[];
  /** Ascending by value. */
  paymentOptions: PaymentChoice[];
  /** Seconds left to pay, 0 without a limit. */
  timeToDead: number;
  /** When they are over, on the clock of `steadyNow()`; null without a limit. */
  payBy: number | null;
  /** The whole time to pay in seconds. */
  maxTimeToDead: number;
  totalDueToPay: number;
}
