/** What happens to a place that comes free. */
export enum WaitingListMode {
  /** Everybody on the list is told, and the first to book gets it. */
  OPEN = 0,
  /** It goes to the first in line. */
  ORDERED = 1,
}

/** How a member wants to get a place of an ordered waiting list: asked first, or at once. */
export enum WaitingListEnrollmentType {
  MANUAL = 1,
  AUTOMATIC = 2,
}

export interface WaitingListSettings {
  mode: WaitingListMode;
  /** How long a place is held for a member who wants to be asked. */
  minutesToDecide: number;
}
