import type { MembershipProfile } from './membership-profile';

/** A membership that can be bought, with the ways to pay it. */
export interface PurchasableMembership {
  id: number;
  name: string;
  /** HTML. */
  description: string;
  /** The document to accept before the purchase. */
  idDocument: number | null;
  membershipProfiles: MembershipProfile[];
}
