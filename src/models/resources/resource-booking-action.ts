/** What a member can do with the booking of a resource or a pack. */
export enum ResourceBookingAction {
  GO_HOME = 0,
  GO_USERS = 1,
  PAY_BOOKING = 2,
  PAY_LIGHT = 3,
  REQUEST_LIGHT = 4,
  OPEN_DOOR = 5,
  DELETE_BOOKING = 6,
  CHANGE_ATTENDANTS = 7,
  PACK_INFO = 8,
}
