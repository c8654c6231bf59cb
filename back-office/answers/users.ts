import { open, signedIn, type Call, type MemberCall, type Route } from '../api.ts';
import { errorOf, FieldId, FIELDS, type Field } from '../data/fields.ts';
import { fullName, LanguageId, photoType, type Member } from '../data/members.ts';
import { isOverdue } from '../data/payments.ts';
import { dueOf, isActive } from '../data/penalties.ts';
import { SERVICE_TERMS } from '../data/documents.ts';
import { MembershipStatus } from '../data/memberships.ts';
import { at, stamp, VISIBLE_DAYS } from '../dates.ts';
import { refuse, refuseInData, refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';
import { isUsable, vouchersOf } from './booking/vouchers.ts';

const NO_EMAIL = 11;
const UNKNOWN_FIELD = 3;
const PICTURE_NOT_VALID = 6014;

const hasValue = (member: Member, id: number): boolean => Boolean(member.fields[id]);

function fieldReply({ id, text, type, section, custom, values }: Field, required: boolean) {
  return {
    id_field: String(id),
    required,
    text,
    field_type: String(type),
    custom_field: custom,
    section: String(section),
    values: values.map((value) => ({ id_value: value.id, value_text: value.text })),
  };
}

/** What the centre requires and the member has not told yet. */
export function missingFields(call: Call, member: Member) {
  const { requiredFields } = find(call.world.centers, member.centerId)!;
  return FIELDS.filter(({ id }) => requiredFields.includes(id) && !hasValue(member, id)).map((field) => fieldReply(field, true));
}

const formOf = (call: Call) => {
  const { requiredFields } = call.center();
  return { fields: FIELDS.map((field) => fieldReply(field, requiredFields.includes(field.id))) };
};

function age(member: Member): number {
  const [year, month, day] = (member.fields[FieldId.BIRTHDAY] || '2000-01-01').split('-').map(Number);
  const today = at(0);
  const hadBirthday = today.getMonth() + 1 > month || (today.getMonth() + 1 === month && today.getDate() >= day);
  return today.getFullYear() - year - (hadBirthday ? 0 : 1);
}

/** What members may see of each other. */
const publicUser = (call: Call, member: Member) => ({
  id_user: member.id,
  username: member.username,
  full_name: fullName(member),
  avatar: call.avatar(member),
  id_type_of_user: member.type,
  privacy_settings: { receive_messages: member.privacy['receive_messages'] },
});

/** The member's own answers, by section. */
function fieldValues(member: Member) {
  const sections: Record<string, unknown[]> = {};
  for (const { id, type, section } of FIELDS) {
    if (!hasValue(member, id)) continue;
    (sections[section] ??= []).push({ id_field: String(id), field_type: type, user_value: member.fields[id] });
  }
  return sections;
}

function ownUser(call: Call, member: Member) {
  const memberships = call.world.heldMemberships.filter(
    ({ memberId, status }) => memberId === member.id && status === MembershipStatus.ACTIVE,
  );
  const ownPayments = call.world.pendingPayments.filter(({ memberId }) => memberId === member.id);
  return {
    ...publicUser(call, member),
    id_application: member.centerId,
    id_language: member.language,
    age: age(member),
    dob: member.fields[FieldId.BIRTHDAY],
    calendar_subscription: `https://talvo.example/calendars/${member.membershipNumber}.ics`,
    email: member.fields[FieldId.EMAIL],
    mobile: member.fields[FieldId.MOBILE],
    picture: member.accessPhoto ? call.link('public/photos', member, 'photo') : '',
    membership_number: member.membershipNumber,
    has_default_password: member.hasDefaultPassword,
    has_confirmed_email: member.emailConfirmed,
    has_past_pending_payments: ownPayments.some(isOverdue),
    has_dasgate_account: member.accessPhoto !== null,
    credit: member.credit,
    furthest_visible_timestamp: stamp(at(VISIBLE_DAYS, '23:59')),
    terms_and_conditions: {
      corvix: {
        corvix_terms_and_conditions: SERVICE_TERMS[member.language === LanguageId.ENGLISH ? 'en' : 'es'],
        request_corvix_terms_and_conditions: member.mustAcceptServiceTerms,
      },
      sportclub: {
        sportclub_terms_and_conditions: member.documentsToAccept,
        request_sportclub_terms_and_conditions: member.documentsToAccept.length > 0,
      },
    },
    ...member.communication,
    active_penalties: call.world.penalties
      .filter((penalty) => penalty.memberId === member.id && isActive(penalty))
      .map((penalty) => ({
        access_restricted: penalty.accessRestricted,
        booking_meanwhile_restricted: penalty.bookingRestrictedMeanwhile,
        booking_restricted: penalty.bookingRestricted,
        start_timestamp: stamp(penalty.start),
        end_timestamp: penalty.end && stamp(penalty.end),
        extra_fee: dueOf(penalty),
      })),
    required_fields: missingFields(call, member),
    user_privacy_settings: member.privacy,
    allow_dasgate_access: member.allowsFaceAccess,
    active_memberships: memberships.map(({ membershipId, name }) => ({
      id_membership: String(membershipId),
      membership: { name },
    })),
    registration_date: { date: stamp(member.registered) },
    display_review: member.mayBeAskedForReview,
    measurement_system: member.measurementSystem,
    is_blocked_from_app: member.isBlocked,
    fields: fieldValues(member),
  };
}

/** Takes all values or none. */
function editUser(call: MemberCall): void {
  const { sender } = call;
  const values = call.entries('fields').map(([key, value]) => {
    const field = find(FIELDS, Number(key)) ?? refuseInData(UNKNOWN_FIELD);
    const mayBeEmpty = !call.center().requiredFields.includes(field.id);
    const error = value === '' && mayBeEmpty ? null : errorOf(field, value);
    if (error !== null) refuseInData(error);
    return { id: field.id, value };
  });
  for (const { id, value } of values) {
    if (id === FieldId.EMAIL && value !== sender.fields[id]) sender.emailConfirmed = false;
    sender.fields[id] = value;
  }
}

function readPhoto(text: string): Buffer {
  const bytes = Buffer.from(text.replace(/^data:[^,]*,/, ''), 'base64');
  return photoType(bytes) ? bytes : refuse(PICTURE_NOT_VALID);
}

export const routes: Route[] = [
  signedIn(
    'POST',
    'users/getUser.php',
    (call) => {
      const member = find(call.world.members, call.number('id_user'));
      if (member?.centerId !== call.sender.centerId) refuseWithStatus(403);
      return { user: member === call.sender ? ownUser(call, member) : publicUser(call, member) };
    },
    true,
  ),

  signedIn('POST', 'users/editUser.php', editUser),
  signedIn('POST', 'users/getEmptyRequiredFields.php', (call) => ({
    user_empty_required_fields: missingFields(call, call.sender),
  })),
  signedIn('POST', 'users/getEditableFields.php', formOf),
  open('POST', 'users/getSignupFields.php', formOf),

  signedIn('POST', 'users/findUsers.php', (call) => {
    const plain = (text: string): string => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
    const wanted = plain(call.text('filter_text').trim());
    return {
      users: call.world.members
        .filter((member) => member.centerId === call.sender.centerId && member.privacy['show_in_search'] && !member.isBlocked)
        .filter((member) => plain(`${fullName(member)} ${member.username}`).includes(wanted))
        .map((member) => publicUser(call, member)),
    };
  }),

  signedIn('POST', 'users/getUserProfileItemsInfoForUser.php', (call) => {
    const { world, sender } = call;
    const bought = world.purchases.filter(({ memberId }) => memberId === sender.id);
    const vouchers = vouchersOf(world, sender.id).filter(isUsable);
    const sum = (numbers: number[]): number => numbers.reduce((total, number) => total + number, 0);
    return {
      user_memberships: world.heldMemberships
        .filter(({ memberId }) => memberId === sender.id)
        .map(({ id, name, status }) => ({ id_user_membership: id, name, status })),
      credit: sender.credit,
      total_tickets_active: sum(bought.filter(({ kind }) => kind === 'ticket').map(({ usesLeft }) => usesLeft)),
      total_vouchers_uses: sum(vouchers.map(({ purchase, offer }) => purchase.quantity * offer.worth)),
      remaining_voucher_uses: sum(vouchers.map(({ purchase }) => purchase.usesLeft)),
      total_penalties: world.penalties.filter((penalty) => penalty.memberId === sender.id && isActive(penalty)).length,
      show_voucher_section: true,
      show_ticket_section: true,
      show_credit_section: true,
    };
  }),

  signedIn('POST', 'users/saveUserAvatar.php', (call) => {
    call.sender.avatar = readPhoto(call.text('avatar'));
  }),

  signedIn('POST', 'users/saveUserPicture.php', (call) => {
    call.sender.accessPhoto = readPhoto(call.text('picture'));
  }),

  signedIn('POST', 'users/acceptCorvixTerms.php', (call) => {
    call.sender.mustAcceptServiceTerms = false;
  }),

  signedIn('POST', 'users/sendEmailConfirmation.php', (call) => {
    if (!hasValue(call.sender, FieldId.EMAIL)) refuse(NO_EMAIL);
    call.sendMail(call.sender, 'email');
  }),

  signedIn('POST', 'accessControl/getVirtualCardUrl.php', (call) => ({
    url: call.link('accessControl/virtualCard.php', call.sender, 'card'),
  })),

  signedIn('POST', 'review', (call) => {
    call.sender.mayBeAskedForReview = false;
  }),
];
