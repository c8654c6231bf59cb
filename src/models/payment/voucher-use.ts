import { DataRecord } from '../common/data-record';
import { VoucherType } from '../shop/voucher-type';

/** One use of a member's voucher. */
abstract class VoucherUseRecord extends DataRecord {
  readonly bookingCategoryName: string = '';
  readonly timestamp: string = '';
  readonly slotsUsed: number = 0;
  /** The booking was cancelled. */
  readonly isDeleted: boolean = false;
  abstract readonly type: VoucherType;
}

export class ActivityVoucherUse extends VoucherUseRecord {
  readonly type = VoucherType.ACTIVITY;
  readonly idActivityCalendar: number = 0;
  readonly activityName: string = '';
}

export class ResourceVoucherUse extends VoucherUseRecord {
  readonly type = VoucherType.BOOKING;
  readonly idBooking: number = 0;
  readonly facilityName: string = '';
}

export type VoucherUse = ActivityVoucherUse | ResourceVoucherUse;
