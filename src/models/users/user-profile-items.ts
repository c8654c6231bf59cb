/*
 * Describes a member's holdings as plain figures, with memberships cut down to id, name and
 * status.
 */
import type { UserMembershipStatus } from '../memberships/user-membership';

export interface ProfileMembership {
  idUserMembership: number;
  name: string;
  status: UserMembershipStatus;
}

/** What the member holds at the centre, in numbers. */
export interface UserProfileItems {
  memberships: ProfileMembership[];
  credits: number;
  totalActiveTickets: number;
  totalActivePenalties: number;
  vouchersTotalSlots: number;
  /**
   * Filled from the reply, not computed from the total.
   */
  vouchersAvailableSlots: number;
  showVouchersSection: boolean;
  showTicketsSection: boolean;
  showCreditSection: boolean;
}
