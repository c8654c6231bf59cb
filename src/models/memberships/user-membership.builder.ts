import { Service } from '@angular/core';
import { readFlag, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { MembershipRenewalWarning, MembershipWarningType } from './membership-renewal-warning';
import { UserMembership } from './user-membership';

const NO_TERMS = -1;

@Service()
export class UserMembershipBuilder {
  buildUserMembership(entry: Reply): UserMembership {
    const profile: Reply | null | undefined = entry['membership_profile'];
    return new UserMembership(
      readNumber(entry['membership_user_id']),
      profile
        ? {
            id: readNumber(profile['id_membership_profile']),
            name: readText(profile['profile_name']),
            canCancel: readFlag(profile['online_cancel']),
          }
        : null,
      readText(entry['membership_name']),
      readNumber(entry['status']),
      readNumber(entry['price']),
      readNumber(entry['joining_fee']),
      readText(entry['purchased_date']),
      readText(entry['valid_since']),
      readText(entry['valid_until_date']),
      readNumber(entry['terms_and_conditions'], NO_TERMS),
      readNumber(entry['payment_frequency']),
      readText(entry['next_payment_day']),
      readText(entry['paused_date']),
      readText(entry['commitment_date']),
      readText(entry['user_document_url']),
    );
  }

  buildMembershipSettings(entry: Reply, type: MembershipWarningType): MembershipRenewalWarning {
    const isRenewal = type === MembershipWarningType.RENEW;
    return new MembershipRenewalWarning(
      readNumber(entry['id_membership']),
      readText(entry[isRenewal ? 'timestamp_to_autorenew' : 'timestamp_to_end_commitment']),
      readText(entry['name_membership']),
      type,
      readFlag(entry['can_cancel_online']),
    );
  }
}
