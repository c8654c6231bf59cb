import { VoucherType } from '../shop/voucher-type';

/** One use of a member's voucher. */
export abstract class VoucherUse {
  constructor(
    readonly bookingCategoryName: string,
    readonly timestamp: string,
    readonly slotsUsed: number,
    /** The booking was cancelled. */
    readonly isDeleted: boolean,
    readonly type: VoucherType,
  ) {}
}

export class ActivityVoucherUse extends VoucherUse {
  constructor(
    readonly idActivityCalendar: number,
    readonly activityName: string,
    bookingCategoryName: string,
    timestamp: string,
    slotsUsed: number,
    isDeleted: boolean,
    type = VoucherType.ACTIVITY,
  ) {
    super(bookingCategoryName, timestamp, slotsUsed, isDeleted, type);
  }
}

export class ResourceVoucherUse extends VoucherUse {
  constructor(
    readonly idBooking: number,
    readonly facilityName: string,
    bookingCategoryName: string,
    timestamp: string,
    slotsUsed: number,
    isDeleted: boolean,
    type = VoucherType.BOOKING,
  ) {
    super(bookingCategoryName, timestamp, slotsUsed, isDeleted, type);
  }
}
