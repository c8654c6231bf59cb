export enum PastOrCancelledBookingsType {
  CANCELLED = 0,
  PAST = 1,
}
