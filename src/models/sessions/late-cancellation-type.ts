/** What a late cancellation costs. */
export enum LateCancellationType {
  PAYMENT = 0,
  /** A use of the voucher. */
  SLOT = 1,
  PAYMENT_OR_SLOT = 2,
}
