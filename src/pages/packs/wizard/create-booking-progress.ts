/** The steps of booking a pack, as the part of the way that lies behind the member. */
export enum CreateBookingProgress {
  ASSISTANTS = 0.2,
  DATE = 0.4,
  BOOKINGS = 0.6,
  POS_ITEMS = 0.8,
  SUMMARY = 1,
}
