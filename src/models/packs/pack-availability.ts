/** A session that a pack can take. */
export interface PackActivitySlot {
  id: number;
  startTime: string;
  endTime: string;
  /** Free places, at most one for each participant of the pack. */
  availableUsers: number;
}

/** An activity of a pack with the sessions to choose from. */
export interface PackActivityItem {
  id: number;
  name: string;
  activityData: PackActivitySlot[];
}

/** A resource that a pack can take, with its free hours of a day. */
export interface PackResourceHours {
  id: number;
  name: string;
  /** Start times, "HH:mm". */
  availableHours: string[];
  /** Minutes. */
  duration: number;
}

/** A resource category of a pack with the resources to choose from. */
export interface PackResourceItem {
  idCategory: number;
  categoryName: string;
  availableUsers: number;
  bookingData: PackResourceHours[];
}
