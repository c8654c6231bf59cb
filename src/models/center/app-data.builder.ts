import { parseDate } from '../common/parse-date';
import { readCode, readFlag, readList, readNumber, readRecord, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { AppData, AppProfileName, ConversationPermission, OnlinePaymentSystem, type AnalyticsConfig } from './app-data';

const HOUR = 3_600_000;
const NEAR_WHOLE_HOUR = 5 * 60_000;

/**
 * Device time minus centre time, in whole hours. Both are cut to the hour first, so that a few minutes between two
 * clocks of one time zone make no hour; clocks within five minutes of a whole number of hours apart are that far apart.
 */
export function centerTimeOffset(device: Date, center: Date): number {
  const difference = device.getTime() - center.getTime();
  if (!Number.isFinite(difference)) return 0;
  const nearest = Math.round(difference / HOUR) * HOUR;
  if (Math.abs(difference - nearest) <= NEAR_WHOLE_HOUR) return nearest + 0;
  return cutToHour(device) - cutToHour(center);
}

function cutToHour(date: Date): number {
  return new Date(date).setMinutes(0, 0, 0);
}

export class AppDataBuilder {
  buildFromApi(application: Reply, now = new Date()): AppData {
    const currency = application['currency'];
    const address = application['address'];
    return new AppData(
      readNumber(application['id_application']),
      readText(application['name_application']),
      readText(application['logo']),
      readText(application['phone']),
      readFlag(application['show_user_qr']),
      { format: readText(currency?.format), symbol: readText(currency?.symbol), short: readText(currency?.short) },
      readList(application['modules']).map((module) => ({
        id: readNumber(module['id_module']),
        name: readText(module['name_module']),
      })),
      readFlag(application['has_active_discount_codes']),
      readFlag(application['has_purchasable_memberships']),
      readFlag(application['dasGate_configuration']?.has_dasGate_configuration),
      readNumber(application['dasGate_configuration']?.['dasGate_t&c'], Number.NaN) || null,
      readCode(ConversationPermission, application['create_conversations'], ConversationPermission.NOT_ALLOWED),
      readFlag(application['online_payments_enable']),
      readFlag(application['online_payments_system_enable']),
      readFlag(application['allow_front_signup']),
      readFlag(application['activities_show_attendance']),
      readFlag(application['allow_users_to_pay_unpaid_or_pending_payments']),
      centerTimeOffset(now, parseDate(application['time']?.current_timeStamp)),
      readFlag(application['identity_card_login_enabled']),
      readCode(OnlinePaymentSystem, application['online_payment_system'], OnlinePaymentSystem.NONE),
      readFlag(application['online_booking_enable']),
      application['profile_name'] === AppProfileName.TESKFIT ? AppProfileName.TESKFIT : AppProfileName.TESKPLAY,
      readFlag(application['isUsingUsersInsideFunctionality']),
      {
        town: readText(address?.town),
        postalCode: readText(address?.postal_code),
        street: readText(address?.address),
        country: readText(address?.country),
      },
      readFlag(application['require_tesklink_account']),
      readFlag(application['use_wallet']),
      readText(application['custom_sign_up_url']),
      buildAnalyticsConfig(readRecord(application['firebase_config'])),
      readFlag(application['has_to_send_autorenew_email']),
      readFlag(application['has_to_send_commitment_end_email']),
      !readFlag(application['category_based_navigation_activities']),
      readText(application['default_further_visible_timestamp']) || null,
    );
  }
}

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
