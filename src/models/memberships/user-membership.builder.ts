/*
 * Translates the server's membership replies into three records: a summary for each line of the
 * list, the full membership, and the warning before a renewal or the end of a commitment. Each
 * method reads its own reply format and hands the values to the record's `of`. Nothing is kept
 * between calls.
 */
import { Service } from '@angular/core';
import { readFlag, readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { UserDocumentState } from '../documents/document';
import { MembershipRenewalWarning, MembershipWarningType } from './membership-renewal-warning';
import { UserMembership } from './user-membership';
import { UserMembershipSummary } from './user-membership-summary';

@Service()
export class UserMembershipBuilder {
  buildUserMemberships(list: unknown): UserMembershipSummary[] {
    // The status is taken over as a number without a check against `UserMembershipStatus`, so a
    // code unknown to the app reaches the record as it is.
    return readList(list).map((entry) =>
      UserMembershipSummary.of({
        idMembership: readNumber(entry['membership_id']),
        idUserMembership: readNumber(entry['membership_user_id']),
        name: readText(entry['membership_name']),
        status: readNumber(entry['status']),
        validSince: readText(entry['valid_since']),
        validUntil: readText(entry['valid_until']),
        price: readNumber(entry['price']),
        paymentFrequency: readNumber(entry['payment_frequency']),
        nextPaymentDate: readText(entry['next_payment_date']),
        pausedDate: readText(entry['paused_date']),
        reactivateDate: readText(entry['to_be_reactivate_date']),
      }),
    );
  }

  /**
   * The keys differ from those of the list: the end is in 'valid_until_date' rather than
   * 'valid_until', and the next payment in 'next_payment_day' rather than 'next_payment_date'.
   * Code that reads one reply can't be reused for the other.
   */
  buildUserMembership(entry: Reply): UserMembership {
    // A null or missing profile leads to null in the record, and `canBeCanceled` then answers
    // false.
    const profile: Reply | null | undefined = entry['membership_profile'];
    return UserMembership.of({
      idUserMembership: readNumber(entry['membership_user_id']),
      userMembershipProfile: profile
        ? {
            id: readNumber(profile['id_membership_profile']),
            name: readText(profile['profile_name']),
            canCancel: readFlag(profile['online_cancel']),
          }
        : null,
      name: readText(entry['membership_name']),
      status: readNumber(entry['status']),
      price: readNumber(entry['price']),
      joiningFee: readNumber(entry['joining_fee']),
      purchasedDate: readText(entry['purchased_date']),
      validSince: readText(entry['valid_since']),
      validUntil: readText(entry['valid_until_date']),
      termsAndConditionsStatus: readNumber(entry['terms_and_conditions'], UserDocumentState.NOT_NECESSARY),
      paymentFrequency: readNumber(entry['payment_frequency']),
      nextPaymentDate: readText(entry['next_payment_day']),
      pausedDate: readText(entry['paused_date']),
      commitmentDate: readText(entry['commitment_date']),
      documentUrl: readText(entry['user_document_url']),
    });
  }

  /**
   * The caller passes the type, since it isn't read from the entry, and it decides which of the
   * two dates is taken.
   */
  buildMembershipSettings(entry: Reply, type: MembershipWarningType): MembershipRenewalWarning {
    // For EXPIRATION, `timestampToAutoRenew` holds the end of the commitment instead of a renewal
    // date.
    const isRenewal = type === MembershipWarningType.RENEW;
    return MembershipRenewalWarning.of({
      id: readNumber(entry['id_membership']),
      timestampToAutoRenew: readText(entry[isRenewal ? 'timestamp_to_autorenew' : 'timestamp_to_end_commitment']),
      name: readText(entry['name_membership']),
      type,
      canBeCancelled: readFlag(entry['can_cancel_online']),
    });
  }
}
