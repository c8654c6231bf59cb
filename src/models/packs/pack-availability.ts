import type { Pack } from './pack';
import type { PackBookingSelection } from './pack-booking-data';
import { PackBookingDataType } from './pack-booking-data-type';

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

/** What is free on a day. */
export interface PackAvailability {
  activities: readonly PackActivityItem[];
  resources: readonly PackResourceItem[];
}

export type PackChoice = PackActivityItem | PackResourceItem;

/** What there is to choose on a day, resources first. Null when the day has no room for all that the pack holds. */
export function choicesFor(
  { availableBookings }: Pack,
  activities: readonly PackActivityItem[],
  resources: readonly PackResourceItem[],
): PackChoice[] | null {
  const parts = (wanted: PackBookingDataType) => availableBookings.filter(({ type }) => type === wanted);
  const offered = parts(PackBookingDataType.RESOURCE).length > 0 ? resources : [];
  const hasActivities = parts(PackBookingDataType.ACTIVITY).every(({ id }) => activities.some((activity) => activity.id === id));
  const hasResources = offered === resources ? resources.length > 0 : true;
  const hasRoom = hasActivities && hasResources && offered.every(({ bookingData }) => bookingData.length > 0);
  return hasRoom ? [...offered, ...activities] : null;
}

/** Whether a part can still be booked as it was chosen. */
export function isStillFree(
  { id, participants, startTime, type }: PackBookingSelection,
  { activities, resources }: PackAvailability,
): boolean {
  if (type === PackBookingDataType.ACTIVITY) {
    const sessions = activities.flatMap(({ activityData }) => activityData);
    return sessions.some((session) => session.id === id && session.availableUsers >= participants);
  }
  const hours = resources.flatMap(({ bookingData }) => bookingData);
  return hours.some((resource) => resource.id === id && resource.availableHours.includes(startTime));
}
