/** The payment state of a booking, a session, a course or a pack booking. */
export enum PaidStatus {
  NOT_APPLICABLE = 0,
  PAID = 1,
  PENDING = 2,
  /** Booked online and waiting for its online payment. */
  ONLINE_PENDING = 3,
  DEPOSIT = 4,
  PARTIALLY_PAID = 5,
  PROCESSING_SEPA = 6,
  /** Paid by scheduled instalments. */
  SCHEDULED_PAYMENT = 7,
}
