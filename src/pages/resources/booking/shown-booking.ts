import type { ResourceBooking } from '@app/models/resources/resource-booking';
import type { ResourceBookingAttended } from '@app/models/resources/resource-booking-attended';
import type { ResourceCategory } from '@app/models/sessions/categories/resource-category';

/** A booking with what its page must know beside it. */
export interface ShownBooking<Kind extends ResourceBooking> {
  booking: Kind;
  category: ResourceCategory;
  /** Null: the server has none for a booking that stands. */
  guestPrice: number | null;
  image: string;
  /** The resource, behind its venue where the centre has several. */
  place: string;
}

export interface BookedResource extends ShownBooking<ResourceBookingAttended> {
  /** The centre's time when it was loaded. */
  now: Date;
  /** On the clock of `steadyNow()`; null without a time to pay. */
  payBy: number | null;
  canUseReaders: boolean;
}
