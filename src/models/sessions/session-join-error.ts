/** The server's join-error codes that the app tells apart; the others only have their text. */
export enum SessionJoinError {
  FULL = 6,
  GAP = 7,
  UNABLE_TO_BOOK_BEFORE_DATETIME = 28,
  ORDERED_WAITING_LIST_SPOT_BOOKED_FOR_OTHER_USER = 37,
}
