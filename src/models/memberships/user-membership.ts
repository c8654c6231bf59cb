/*
 * Holds one membership in full and answers what the member may do with it. The answers come from
 * separate fields: cancelling from the profile, the download from the document, and being over
 * from the status.
 */
import { DataRecord } from '../common/data-record';
import { UserDocumentState } from '../documents/document';

/**
 * The builder takes the server's number over directly, so these values have to match what it
 * sends.
 */
export enum UserMembershipStatus {
  EXPIRED = 0,
  ACTIVE = 1,
  PAUSED = 2,
  TO_BE_ACTIVE = 3,
  CANCELLED = 4,
  SEPA_PENDING = 5,
}

export interface UserMembershipProfile {
  id: number;
  name: string;
  /** The member may cancel in the app. */
  canCancel: boolean;
}

/** A membership that the member holds. */
export class UserMembership extends DataRecord {
  readonly idUserMembership: number = 0;
  readonly userMembershipProfile: UserMembershipProfile | null = null;
  readonly name: string = '';
  readonly status: UserMembershipStatus = UserMembershipStatus.EXPIRED;
  /** Price of each payment. */
  readonly price: number = 0;
  readonly joiningFee: number = 0;
  readonly purchasedDate: string = '';
  readonly validSince: string = '';
  readonly validUntil: string = '';
  readonly termsAndConditionsStatus: UserDocumentState = UserDocumentState.NOT_NECESSARY;
  /** Months between payments; 0 for a single payment. */
  readonly paymentFrequency: number = 0;
  readonly nextPaymentDate: string = '';
  readonly pausedDate: string = '';
  readonly commitmentDate: string = '';
  readonly documentUrl: string = '';

  /**
   * False without a profile. The status plays no part, so a caller who wants running memberships
   * only must also ask `isExpiredOrCancelled`.
   */
  canBeCanceled(): boolean {
    return this.userMembershipProfile?.canCancel ?? false;
  }

  /** The member's own copy of the terms. */
  canDownloadTermsAndConditions(): boolean {
    const { ACCEPTED, ACCEPTED_AND_SIGNED } = UserDocumentState;
    // Both are needed: an address to load from and terms that were accepted, with or without a
    // signature.
    return this.documentUrl !== '' && [ACCEPTED, ACCEPTED_AND_SIGNED].includes(this.termsAndConditionsStatus);
  }

  /**
   * EXPIRED is also the default, so a record made without a status counts as over.
   */
  isExpiredOrCancelled(): boolean {
    return this.status === UserMembershipStatus.CANCELLED || this.status === UserMembershipStatus.EXPIRED;
  }
}
