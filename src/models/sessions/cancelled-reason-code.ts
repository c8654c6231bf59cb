/** Why the centre cancelled a session. */
export enum CancelledReasonCode {
  /** The centre's own text. */
  CUSTOM = 0,
  MINIMUM_PLAYERS_NOT_REACHED = 1,
}
