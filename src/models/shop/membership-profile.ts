/** The ages that a profile without an age limit has. */
export const DEFAULT_MAX_AGE = 120;
export const DEFAULT_MIN_AGE = 0;

/** One way to pay a membership that can be bought. */
export class MembershipProfile {
  constructor(
    readonly id: number,
    readonly name: string,
    /** Months between payments; 0 for a single payment. */
    readonly paymentFrequency: number,
    /** A count and a unit letter, such as "3M". */
    readonly validFor: string | null,
    readonly validUntil: string | null,
    readonly validSince: string | null,
    /** Price of each payment. */
    readonly price: number,
    readonly joiningFee: number,
    /** A length such as "3M", "END_OF_MEMBERSHIP", or none. */
    readonly commitmentMonths: string | null,
    readonly maxAge: number,
    readonly minAge: number,
  ) {}

  hasAgeRestriction(): boolean {
    return this.maxAge !== DEFAULT_MAX_AGE || this.minAge !== DEFAULT_MIN_AGE;
  }
}
