/** What a voucher pays: activity sessions or resource bookings. */
export enum VoucherType {
  ACTIVITY = 'ACTIVITY',
  BOOKING = 'BOOKING',
}
