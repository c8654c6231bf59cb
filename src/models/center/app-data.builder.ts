/*
 * Translates the server's reply about a centre into the `AppData` record. Along the way it settles
 * defaults for unknown codes, turns some empty values into null, and works out how far the
 * device's clock is from the centre's. The readers of `common/read` take the single values, and
 * the analytics settings have a helper of their own.
 */
import { parseDate } from '../common/parse-date';
import { readCode, readFlag, readList, readNumber, readRecord, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { AppData, AppProfileName, ConversationPermission, OnlinePaymentSystem, type AnalyticsConfig } from './app-data';

/**
 * In milliseconds, as the difference of two `getTime()` values is.
 */
const QUARTER = 15 * 60_000;

/**
 * Device time minus centre time, to the quarter of an hour: time zones are no finer, and a phone that is two minutes ahead must not
 * see another day than the centre.
 */
export function centerTimeOffset(device: Date, center: Date): number {
  // A device at 12:02 and a centre at 10:00 differ by 122 minutes, or 8.13 quarters, which rounds
  // to 8 and so to 120 minutes. Clock errors below seven and a half minutes vanish this way. If
  // either date is invalid the difference is NaN, and the offset becomes 0.
  const difference = device.getTime() - center.getTime();
  // Adding 0 turns -0 into 0.
  return Number.isFinite(difference) ? Math.round(difference / QUARTER) * QUARTER + 0 : 0;
}

export class AppDataBuilder {
  /**
   * `now` should be the moment at which the reply arrived, because it is set against the centre
   * time in that reply; a reply built much later would give a wrong offset.
   */
  buildFromApi(application: Reply, now = new Date()): AppData {
    // Both this and the address may be missing, hence the optional chaining where their members
    // are read.
    const currency = application['currency'];
    const address = application['address'];
    // `dasGateTermsId` reads a missing id as NaN, which `||` turns into null, as it does with an
    // id of 0. An empty `default_further_visible_timestamp` becomes null too. Any profile name
    // other than `TESKFIT` counts as `TESKPLAY`. `showActivitiesOnSingleCategory` is the reverse
    // of the server's flag: navigation by category switched on there makes it false.
    return AppData.of({
      idApplication: readNumber(application['id_application']),
      name: readText(application['name_application']),
      logo: readText(application['logo']),
      phone: readText(application['phone']),
      showUserQr: readFlag(application['show_user_qr']),
      currency: { format: readText(currency?.format), symbol: readText(currency?.symbol), short: readText(currency?.short) },
      modules: readList(application['modules']).map((module) => ({
        id: readNumber(module['id_module']),
        name: readText(module['name_module']),
      })),
      hasAnyActiveDiscounts: readFlag(application['has_active_discount_codes']),
      hasPurchasableMemberships: readFlag(application['has_purchasable_memberships']),
      hasDasGateConfiguration: readFlag(application['dasGate_configuration']?.has_dasGate_configuration),
      dasGateTermsId: readNumber(application['dasGate_configuration']?.['dasGate_t&c'], Number.NaN) || null,
      createConversations: readCode(
        ConversationPermission,
        application['create_conversations'],
        ConversationPermission.NOT_ALLOWED,
      ),
      onlinePaymentsEnabled: readFlag(application['online_payments_enable']),
      onlinePaymentsSystemEnable: readFlag(application['online_payments_system_enable']),
      allowFrontSignUp: readFlag(application['allow_front_signup']),
      allowShowAttendance: readFlag(application['activities_show_attendance']),
      allowUsersToPayUnpaidOrPendingPayments: readFlag(application['allow_users_to_pay_unpaid_or_pending_payments']),
      msDiffBetweenLocalAndCenterTime: centerTimeOffset(now, parseDate(application['time']?.current_timeStamp)),
      availableLoginWithIdCard: readFlag(application['identity_card_login_enabled']),
      onlinePaymentSystem: readCode(OnlinePaymentSystem, application['online_payment_system'], OnlinePaymentSystem.NONE),
      onlineBookingsEnabled: readFlag(application['online_booking_enable']),
      profileName: application['profile_name'] === AppProfileName.TESKFIT ? AppProfileName.TESKFIT : AppProfileName.TESKPLAY,
      showUsersInside: readFlag(application['isUsingUsersInsideFunctionality']),
      address: {
        town: readText(address?.town),
        postalCode: readText(address?.postal_code),
        street: readText(address?.address),
        country: readText(address?.country),
      },
      requireSocialAccount: readFlag(application['require_tesklink_account']),
      hasCreditEnabled: readFlag(application['use_wallet']),
      customSignUpUrl: readText(application['custom_sign_up_url']),
      firebaseConfig: buildAnalyticsConfig(readRecord(application['firebase_config'])),
      sendAutoRenewEmail: readFlag(application['has_to_send_autorenew_email']),
      sendExpirationEmail: readFlag(application['has_to_send_commitment_end_email']),
      showActivitiesOnSingleCategory: !readFlag(application['category_based_navigation_activities']),
      defaultFurtherVisibleTimestamp: readText(application['default_further_visible_timestamp']) || null,
    });
  }
}

/**
 * Null means that the centre has no analytics settings, which callers can tell apart from settings
 * with single members missing.
 */
function buildAnalyticsConfig(config: Reply | null): AnalyticsConfig | null {
  if (!config) return null;
  return {
    apiKey: readText(config['api_key']),
    authDomain: readText(config['auth_domain']),
    projectId: readText(config['project_id']),
    storageBucket: readText(config['storage_bucket']),
    messagingSenderId: readText(config['messaging_sender_id']),
    appId: readText(config['app_id']),
    measurementId: readText(config['measurement_id']),
  };
}
