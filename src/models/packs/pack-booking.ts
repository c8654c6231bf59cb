import { DataRecord } from '../common/data-record';
import { PaidStatus } from '../payment/paid-status';
import type { PackPosItem, PackPriceMode } from './pack';
import type { PackBookingDataType } from './pack-booking-data-type';

/** A session or a resource booked with a pack. */
export interface PackBookedItem {
  id: number;
  name: string;
  startTime: string;
  endTime: string;
  users: number;
  type: PackBookingDataType;
  priceMode: PackPriceMode;
}

/** A pack that the member has booked. */
export class PackBooking extends DataRecord {
  readonly id: number = 0;
  readonly idPack: number = 0;
  readonly name: string = '';
  readonly status: PaidStatus = PaidStatus.NOT_APPLICABLE;
  readonly date: string = '';
  readonly startTime: string = '';
  readonly endTime: string = '';
  readonly users: number = 0;
  readonly price: number = 0;
  readonly amountPaid: number = 0;
  readonly bookingInfo: PackBookedItem[] = [];
  readonly posItems: PackPosItem[] = [];
  readonly isDeleted: boolean = false;

  canPayBooking(): boolean {
    return this.status === PaidStatus.PENDING || this.status === PaidStatus.ONLINE_PENDING;
  }

  /** A cancelled booking may still be paid, and so edited, while its payment is pending. */
  canEditBooking(): boolean {
    return this.canPayBooking() || (this.status === PaidStatus.NOT_APPLICABLE && !this.isDeleted);
  }

  isProcessingSepa(): boolean {
    return this.status === PaidStatus.PROCESSING_SEPA;
  }
}
