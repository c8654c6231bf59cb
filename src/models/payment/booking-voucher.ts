import { DataRecord } from '../common/data-record';

/** A voucher of the member that can pay a booking. */
export class BookingVoucher extends DataRecord {
  readonly idVoucherUser: number = 0;
  readonly name: string = '';
  readonly remainingSlots: number = 0;
  /** The slots that pay this booking. */
  readonly neededSlots: number = 0;
}
