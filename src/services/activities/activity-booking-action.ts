/** The icons of a session's page: sections to show and actions to take. */
export enum ActivityBookingAction {
  GO_HOME = 0,
  GO_USERS = 1,
  GO_WOD = 2,
  GO_TRAINING = 3,
  GO_WHITEBOARD = 4,
  GO_CONVERSATION = 5,
  GO_TICKETS = 6,
  GO_LIVE_VIDEO = 7,
  PAY_BOOKING = 8,
  OPEN_DOOR = 9,
  DELETE_BOOKING = 10,
}

/** The sections of a session's page. */
export enum SessionTab {
  DETAILS = 0,
  USERS = 1,
  WOD = 2,
  TRAINING = 3,
  WHITEBOARD = 4,
  LIVE_VIDEO = 5,
  CHAT = 6,
  TICKETS = 7,
}
