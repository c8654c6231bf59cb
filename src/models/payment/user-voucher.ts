import { DataRecord } from '../common/data-record';
import { parseDate } from '../common/parse-date';
import { VoucherType } from '../shop/voucher-type';

/** There is no 2. */
export enum VoucherStatus {
  EXPIRED = 0,
  ACTIVE = 1,
  TO_BE_ACTIVE = 3,
}

/** From here on down there is time to think of the next one. */
export const FEW_SLOTS = 2;

/** A pack of uses that the member has bought. */
export class UserVoucher extends DataRecord {
  /** This voucher of the member. */
  readonly id: number = 0;
  /** What it is sold as. */
  readonly idVoucher: number = 0;
  readonly name: string = '';
  readonly remainingSlots: number = 0;
  readonly totalSlots: number = 0;
  readonly status: VoucherStatus = VoucherStatus.ACTIVE;
  /** Null without an end. */
  readonly validUntil: string | null = null;
  readonly validSince: string | null = null;
  readonly purchaseDate: string | null = null;
  readonly purchasePrice: number = 0;
  readonly type: VoucherType = VoucherType.ACTIVITY;

  isExpired(): boolean {
    return this.status === VoucherStatus.EXPIRED;
  }

  isRunningOut(): boolean {
    return this.remainingSlots < FEW_SLOTS;
  }

  isValid(now: Date): boolean {
    return this.validUntil === null || now < parseDate(this.validUntil);
  }
}
