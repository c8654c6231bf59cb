import type { WorthWhileVoucher } from '../bookings/worth-while-voucher';
import { DataRecord } from '../common/data-record';

/** How much of a slot the member has booked. */
export enum ResourceBookedStatus {
  NOTHING = 0,
  PARTIALLY = 1,
  FULL = 2,
}

export enum ResourceUnavailableReason {
  RESOURCE_OCCUPIED = 1,
  RESOURCE_NOT_AVAILABLE = 2,
  RESOURCE_CLOSED = 3,
}

/** A time at which the resources of a category can be booked, as the server writes day and times. */
export interface ResourceSlot {
  date: string;
  from: string;
  to: string;
  totalResourcesAvailable: number;
  totalResources: number;
  bookedStatus: ResourceBookedStatus;
}

export interface ResourceScheduleDuration {
  /** The id of the calendar slot, which a booking names. */
  id: number;
  /** In minutes. */
  time: number;
  name: string;
  slots: ResourceSlot[];
}

/** A category's day: one of its lists is filled. */
export interface ResourceSchedule {
  hasDurations: boolean;
  durations: ResourceScheduleDuration[];
  slots: ResourceSlot[];
}

/** The slot whose resources are shown to choose from. */
export interface SelectResourceParams extends Pick<ResourceSlot, 'date' | 'from' | 'to'> {
  idCategory: number;
  categoryName: string;
  /** The category's notes, as HTML. */
  notes: string;
  /** Only in a category whose schedule has durations. */
  idCalendarSlot?: number;
}

/** One resource in a slot. */
export class ResourceScheduleOption extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly editUsersLimitTimestamp: string = '';
  readonly price: number = 0;
  readonly worthWhileVouchers: WorthWhileVoucher[] = [];
  readonly unavailableReason: ResourceUnavailableReason | null = null;
  /** The member's own booking of it. */
  readonly idBooking: number | null = null;
  readonly partiallyBookedTimestamps: { startTimestamp: string; endTimestamp: string } | null = null;

  /** Opens the member's booking, or a new one. */
  canBeOpened(): boolean {
    return this.unavailableReason === null || this.idBooking !== null;
  }

  /** What the member could pay for it, or has paid, matters; elsewhere only why it can't be had. */
  hasPrice(): boolean {
    return this.canBeOpened() || this.partiallyBookedTimestamps !== null;
  }
}

/** The resources of a slot, and from when on they can be booked if they can't yet. */
export interface ResourceOptions {
  resourceOptions: ResourceScheduleOption[];
  availableDate: string | null;
}
