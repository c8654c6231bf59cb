/** The way to pay a session that suits the member best. */
export enum BestBookingOptionType {
  MEMBERSHIP = 1,
  PAYMENT = 2,
  VOUCHER = 3,
}
