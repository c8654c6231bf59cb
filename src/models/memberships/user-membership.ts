import { DataRecord } from '../common/data-record';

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
  /** The state of the membership's terms: -1 none needed, 0 open, 1 accepted, 2 accepted and signed. */
  readonly termsAndConditionsStatus: number = -1;
  /** Months between payments; 0 for a single payment. */
  readonly paymentFrequency: number = 0;
  readonly nextPaymentDate: string = '';
  readonly pausedDate: string = '';
  readonly commitmentDate: string = '';
  readonly documentUrl: string = '';

  canBeCanceled(): boolean {
    return this.userMembershipProfile?.canCancel ?? false;
  }

  isExpiredOrCancelled(): boolean {
    return this.status === UserMembershipStatus.CANCELLED || this.status === UserMembershipStatus.EXPIRED;
  }
}
