/*
 * Translates the server's snake_case user reply into a `UserDetails` record. The values pass
 * through the readers of `common/read`, and the custom fields through `CustomFormBuilder`, so the
 * rest of the app needs no knowledge of the reply's shape. It keeps no state: the same reply and
 * flag give an equal record.
 */
import { readFlag, readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { LanguageId } from '../center/language';
import { CustomFormBuilder } from '../forms/custom-form.builder';
import { NO_ID } from './my-ids';
import { UserDetails } from './user-details';

export class UserDetailsBuilder {
  /**
   * The reply isn't asked whether this is a cross-centre member; the caller must know it from the
   * way the member signed in and pass it on.
   */
  static buildFromApi(user: Reply, isTesklinkUser: boolean): UserDetails {
    // The optional chaining here and below lets a reply without terms or privacy settings through:
    // the readers then get undefined instead of the build throwing.
    const corvix = user['terms_and_conditions']?.corvix;
    const center = user['terms_and_conditions']?.sportclub;
    // Holds three of the four privacy settings; `allowDasGateAccess` is read from the user itself.
    const privacy = user['user_privacy_settings'];
    // Ids fall back to `NO_ID`, with which no request is sent, and the language to English. A
    // pending avatar wins over the current one, so members see the picture they just uploaded:
    // with "new.png" pending and "old.png" current the record holds "new.png", and with an empty
    // pending one "old.png". `registrationDate` takes just the `date` member of a nested object,
    // and a membership's name likewise comes from an inner `membership`.
    return UserDetails.of({
      idUser: readNumber(user['id_user'], NO_ID),
      idApplication: readNumber(user['id_application'], NO_ID),
      idLanguage: readNumber(user['id_language'], LanguageId.ENGLISH),
      username: readText(user['username']),
      fullName: readText(user['full_name']),
      age: readNumber(user['age']),
      birthday: readText(user['dob']),
      email: readText(user['email']),
      mobile: readText(user['mobile']),
      avatar: readText(user['pending_avatar'] || user['avatar']),
      picture: readText(user['picture']),
      membershipNumber: readText(user['membership_number']),
      hasDefaultPassword: readFlag(user['has_default_password']),
      hasConfirmedEmail: readFlag(user['has_confirmed_email']),
      hasPastPendingPayments: readFlag(user['has_past_pending_payments']),
      hasDasgateAccount: readFlag(user['has_dasgate_account']),
      isTesklinkUser,
      calendarSubscription: readText(user['calendar_subscription']),
      credit: readNumber(user['credit']),
      furthestVisibleTimestamp: readText(user['furthest_visible_timestamp']),
      terms: {
        corvixTermsText: readText(corvix?.corvix_terms_and_conditions),
        requiresCorvix: readFlag(corvix?.request_corvix_terms_and_conditions),
        centerIdDocuments: readList<number>(center?.sportclub_terms_and_conditions),
        requiresCenter: readFlag(center?.request_sportclub_terms_and_conditions),
      },
      communicationPreferences: {
        receiveEmails: readFlag(user['receive_emails']),
        receiveConversationEmails: readFlag(user['receive_conversation_emails']),
        receiveEventEmails: readFlag(user['receive_event_emails']),
        receiveMarketingPromotions: readFlag(user['receive_marketing_promotions']),
        receiveNewsletters: readFlag(user['receive_newsletters']),
      },
      activePenalties: readList(user['active_penalties']).map((penalty) => ({
        accessRestricted: readFlag(penalty['access_restricted']),
        bookingMeanwhileRestricted: readFlag(penalty['booking_meanwhile_restricted']),
        bookingRestricted: readFlag(penalty['booking_restricted']),
        startTimestamp: readText(penalty['start_timestamp']),
        endTimestamp: readText(penalty['end_timestamp']),
        extraFee: readNumber(penalty['extra_fee']),
      })),
      requiredFields: new CustomFormBuilder().createRequiredFields(user['required_fields']),
      privacySettings: {
        showName: readFlag(privacy?.show_name),
        allowNameToBeSearched: readFlag(privacy?.show_in_search),
        allowMessages: readFlag(privacy?.receive_messages),
        allowDasGateAccess: readFlag(user['allow_dasgate_access']),
      },
      activeMemberships: readList(user['active_memberships']).map((membership) => ({
        id: readNumber(membership['id_membership']),
        name: readText(membership['membership']?.name),
      })),
      registrationDate: readText(user['registration_date']?.date),
      displayReview: readFlag(user['display_review']),
      measurementSystem: readNumber(user['measurement_system']),
    });
  }
}
