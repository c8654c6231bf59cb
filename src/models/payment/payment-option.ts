/** How much of a booking the member pays now. */
export enum PaymentOption {
  FULL = 0,
  DEPOSIT = 1,
  NOTHING = 2,
}
