/** Why a member leaves, as the server numbers it. */
export enum CancelMembershipReason {
  NOT_ENOUGH_USE = 1,
  MOVE_TO_OTHER_SITE = 2,
  OTHER_REASON = 6,
  MEMBERSHIP_TOO_EXPENSIVE = 8,
  USER_INJURY = 9,
}
