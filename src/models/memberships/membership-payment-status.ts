/** The state of a membership fee or other payment as the server sends it. */
export enum MembershipPaymentStatus {
  PAYMENT_STATUS_PENDING = 0,
  PAYMENT_STATUS_PAID = 1,
  PAYMENT_STATUS_IN_REMITTANCE = 2,
  PAYMENT_STATUS_UNPAID = 3,
  PAYMENT_STATUS_PARTIALLY_PAID = 4,
  PAYMENT_STATUS_REFUNDED = 5,
  /** Not due yet. */
  PAYMENT_STATUS_DISABLED = 6,
}
