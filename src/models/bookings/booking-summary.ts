import { BookingType } from './booking-type';

/** One row of the lists of the member's bookings. */
export abstract class BookingSummary {
  readonly id: number = 0;
  readonly name: string = '';
  readonly startDate: string = '';
  /** "HH:mm - HH:mm", or the last date of a whole course. */
  readonly timeOrEndDate: string = '';
  readonly type: BookingType = BookingType.ACTIVITY;

  static of<Summary extends BookingSummary>(this: new () => Summary, fields: Partial<Summary>): Summary {
    return Object.assign(new this(), fields);
  }

  /** A fresh record, so that a view notices what changed. */
  copy(changes: Partial<this> = {}): this {
    return Object.assign(Object.create(Object.getPrototypeOf(this)), this, changes);
  }

  isCourseType(): boolean {
    return this.type === BookingType.COURSE;
  }
}
