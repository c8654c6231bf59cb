import { DataRecord } from '../common/data-record';
import { UserMembershipStatus } from './user-membership';

/** One line of the memberships that the member holds. */
export class UserMembershipSummary extends DataRecord {
  readonly idMembership: number = 0;
  /** The member's own membership; `idMembership` is the product. */
  readonly idUserMembership: number = 0;
  readonly name: string = '';
  readonly status: UserMembershipStatus = UserMembershipStatus.EXPIRED;
  readonly validSince: string = '';
  /** Empty without an end. */
  readonly validUntil: string = '';
  /** Price of each payment. */
  readonly price: number = 0;
  /** Months between payments; 0 for a single payment. */
  readonly paymentFrequency: number = 0;
  readonly nextPaymentDate: string = '';
  readonly pausedDate: string = '';
  /** The day on which a paused membership starts again. */
  readonly reactivateDate: string = '';
}
