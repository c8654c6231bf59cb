import { ChangingRecord } from '../common/data-record';
import { BookingType } from './booking-type';

/** One row of the lists of the member's bookings. */
export abstract class BookingSummary extends ChangingRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly startDate: string = '';
  /** "HH:mm - HH:mm", or the last date of a whole course. */
  readonly timeOrEndDate: string = '';
  readonly type: BookingType = BookingType.ACTIVITY;

  isCourseType(): boolean {
    return this.type === BookingType.COURSE;
  }
}
