import type { UserOnBooking } from '../bookings/user-on-booking';
import type { ResourceCategory } from '../sessions/categories/resource-category';
import type { ResourceBookingAttended } from './resource-booking-attended';
import type { ResourceBookingOption } from './resource-booking-option';

export enum ModifyUsersAction {
  /** Players and guests, until the member leaves or nobody more fits in. */
  ADD = 0,
  /** One player or guest, and back at once. */
  REPLACE = 1,
}

/** What the page that changes players is opened with. */
export interface ModifyUsersData {
  /** A new booking is changed in place: who opened the page shows the same record. */
  booking: ResourceBookingOption | ResourceBookingAttended;
  category: ResourceCategory;
  /** Null: not known. */
  guestPrice: number | null;
  /** The booking stands already. */
  isEditing: boolean;
  action: ModifyUsersAction;
  userToReplace?: UserOnBooking;
  /** Counted from 1. */
  guestToReplaceIndex?: number;
}
