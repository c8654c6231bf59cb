/** The centre's rule on naming the other players of a resource booking. */
export enum AddUsersToBookOption {
  CANNOT = 0,
  CAN = 1,
  FORCE = 2,
}
