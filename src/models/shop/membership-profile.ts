import { DataRecord } from '../common/data-record';

/** The ages that a profile without an age limit has. */
export const DEFAULT_MAX_AGE = 120;
export const DEFAULT_MIN_AGE = 0;

/** One way to pay a membership that can be bought. */
export class MembershipProfile extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  /** Months between payments; 0 for a single payment. */
  readonly paymentFrequency: number = 0;
  /** A count and a unit letter, such as "3M". */
  readonly validFor: string | null = null;
  readonly validUntil: string | null = null;
  readonly validSince: string | null = null;
  /** Price of each payment. */
  readonly price: number = 0;
  readonly joiningFee: number = 0;
  /** A length such as "3M", "END_OF_MEMBERSHIP", or none. */
  readonly commitmentMonths: string | null = null;
  readonly maxAge: number = DEFAULT_MAX_AGE;
  readonly minAge: number = DEFAULT_MIN_AGE;

  hasAgeRestriction(): boolean {
    return this.maxAge !== DEFAULT_MAX_AGE || this.minAge !== DEFAULT_MIN_AGE;
  }
}
