/*
 * Turns the profile reply into UserProfileItems, passing each value through a reader for its kind.
 * It keeps no state between calls.
 */
import { readFlag, readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import type { UserProfileItems } from './user-profile-items';

export class UserProfileItemsBuilder {
  buildUserProfileItems(data: Reply): UserProfileItems {
    // The three show flags come from the reply and aren't derived from the counts, so a section
    // can be shown with a count of 0.
    return {
      memberships: readList(data['user_memberships']).map((membership) => ({
        idUserMembership: readNumber(membership['id_user_membership']),
        name: readText(membership['name']),
        status: readNumber(membership['status']),
      })),
      credits: readNumber(data['credit']),
      totalActiveTickets: readNumber(data['total_tickets_active']),
      totalActivePenalties: readNumber(data['total_penalties']),
      vouchersTotalSlots: readNumber(data['total_vouchers_uses']),
      vouchersAvailableSlots: readNumber(data['remaining_voucher_uses']),
      showVouchersSection: readFlag(data['show_voucher_section']),
      showTicketsSection: readFlag(data['show_ticket_section']),
      showCreditSection: readFlag(data['show_credit_section']),
    };
  }
}
