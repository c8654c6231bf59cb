/*
 * Describes a center to the app: its name, contact data, modules, venues, related centers and the
 * switches that turn parts of the app on. Most of the switches are fixed values; a few depend on
 * the center, on what is on sale or on who is calling. Most routes are open, so they have to work
 * without a signed-in member. Some take the center from the call itself, others look it up by an
 * id that was sent.
 */
import { open, signedIn, type Call, type Route } from '../api.ts';
import { NEW_FEATURES, type Center } from '../data/centers.ts';
import { at, stamp } from '../dates.ts';
import { refuseWithStatus } from '../reply.ts';
import { createToken } from '../tokens.ts';
import { find } from '../world.ts';

/**
 * Shared by the full and the basic description, so that both show prices alike.
 */
const CURRENCY = { format: 'QS', symbol: '€', short: 'EUR' };

/** Module ids travel as texts. */
const modulesReply = ({ modules }: Center) => modules.map(({ id, name }) => ({ id_module: String(id), name_module: name }));

/**
 * Works with or without a sender. Signed-in callers also get a token for the socket; for the
 * others that field is left out altogether.
 */
function application(call: Call) {
  const center = call.center();
  return {
    application: {
      id_application: center.id,
      name_application: center.name,
      logo: call.picture(center.logo),
      phone: center.phone,
      show_user_qr: true,
      currency: CURRENCY,
      modules: modulesReply(center),
      has_active_discount_codes: true,
      has_purchasable_memberships: call.world.purchasables.some(
        ({ centerId, kind }) => centerId === center.id && kind === 'membership',
      ),
      dasGate_configuration: {
        has_dasGate_configuration: center.faceAccessTerms !== undefined,
        'dasGate_t&c': center.faceAccessTerms ?? null,
      },
      create_conversations: 2,
      online_payments_enable: true,
      online_payments_system_enable: true,
      allow_front_signup: true,
      activities_show_attendance: true,
      allow_users_to_pay_unpaid_or_pending_payments: true,
      time: { current_timeStamp: stamp(Date.now()) },
      identity_card_login_enabled: false,
      online_payment_system: 3,
      online_booking_enable: true,
      profile_name: center.profile,
      isUsingUsersInsideFunctionality: true,
      address: {
        town: center.address.town,
        postal_code: center.address.postalCode,
        address: center.address.street,
        country: center.address.country,
      },
      require_tesklink_account:
        center.wantsCrossCenterAccounts &&
        !call.world.crossCenterAccounts.some(({ memberIds }) => memberIds.includes(call.sender?.id ?? 0)),
      use_wallet: true,
      has_to_send_autorenew_email: true,
      has_to_send_commitment_end_email: true,
      category_based_navigation_activities: true,
      default_further_visible_timestamp: stamp(at(30, '23:59')),
      ...(call.sender && { users_mobile_socket_jwt_token: createToken('socket', call.sender.id, 86_400) }),
    },
  };
}

export const routes: Route[] = [
  open('POST', 'application/getApplication.php', application),

  open('GET', 'application/{idApplication}/basic', (call) => {
    // The id comes from the path, and an unknown one is a 404, unlike the two lookups further
    // down, which answer with a default.
    const center = find(call.world.centers, call.number('idApplication')) ?? refuseWithStatus(404);
    return {
      application: {
        logo: call.picture(center.logo),
        name: center.name,
        mail: center.email,
        currency: CURRENCY,
        modules: modulesReply(center),
      },
    };
  }),

  open('POST', 'application/getNumberOfUsersInside.php', (call) => ({ number_of_users_inside: call.center().membersInside })),

  open('POST', 'application/getRelatedApplications.php', (call) => {
    // An unknown center has no related ones, so the answer is an empty list rather than a refusal.
    const related = find(call.world.centers, call.number('id_application'))?.relatedCenters ?? [];
    return {
      related_applications: call.world.centers
        .filter(({ id }) => related.includes(id))
        .map((center) => ({
          id_application: center.id,
          name_application: center.name,
          logo: call.picture(center.logo),
          allow_front_signup: true,
        })),
    };
  }),

  open('GET', 'general/featureFlags', (call) => {
    // A center marked with hasNewFeatures gets an empty list; one without the mark, or an id that
    // is not found, gets all of NEW_FEATURES.
    const center = find(call.world.centers, call.number('id_application'));
    return { feature_flags: center?.hasNewFeatures ? [] : NEW_FEATURES };
  }),

  signedIn('POST', 'venues/getVenues.php', (call) => ({
    venues: call.center().venues.map(({ id, name }) => ({ id_venue: id, name_venue: name })),
  })),
];
