/*
 * Covers a membership from purchase to cancellation: the profiles on offer, the charges for buying
 * one, the memberships a member holds, warnings of a coming renewal or end of commitment, and
 * cancelling online. membershipCharges only prepares a purchase; the membership comes into being
 * when the settle of its first charge is called. Cancelling doesn't remove it or change its
 * status, but sets its last day. The other routes read the same heldMemberships, so they show the
 * new state at once.
 */
import { signedIn, type Call, type Route } from '../api.ts';
import { SignType } from '../data/documents.ts';
import type { Member } from '../data/members.ts';
import { MEMBERSHIP_TEXTS, MembershipStatus, Terms, type HeldMembership, type MembershipProfile } from '../data/memberships.ts';
import { feeDay, isOpen } from '../data/payments.ts';
import { at, dayText, stamp } from '../dates.ts';
import type { Charge } from '../pages/charges.ts';
import { refuseInData, refuseWithStatus } from '../reply.ts';
import { find, type World } from '../world.ts';

const WARNING_DAYS = 15;
/** Why a membership isn't cancelled, as the app's texts number it. */
const Refusal = { UNKNOWN: 1, ALREADY_CANCELLED: 2, COMMITTED: 3, PAYMENTS_OPEN: 4, ONLY_AT_CENTER: 5 } as const;
/**
 * Each entry changes the given date in place. Months and years that are too short spill over: 31
 * January plus 1M is a day in early March.
 */
const UNITS: Record<string, (date: Date, count: number) => void> = {
  D: (date, count) => date.setDate(date.getDate() + count),
  W: (date, count) => date.setDate(date.getDate() + 7 * count),
  M: (date, count) => date.setMonth(date.getMonth() + count),
  Y: (date, count) => date.setFullYear(date.getFullYear() + count),
};

/**
 * Both ends count, so today and the day 15 days ahead are soon. Null never is, which is why the
 * routes below may use the date with an exclamation mark after filtering.
 */
const isSoon = (date: Date | null): date is Date => date !== null && date >= at(0) && date <= at(WARNING_DAYS);

/** Today and so long: "3M". */
function after(length: string): Date {
  const date = at(0);
  // The last letter picks the unit, and parseInt stops at it: "3M" counts 3 with M, so 10 May
  // becomes 10 August. A letter missing from UNITS throws.
  UNITS[length.slice(-1)](date, Number.parseInt(length, 10));
  return date;
}

const day = (date: Date | null): string => (date ? dayText(date) : '');

const warning = ({ id, name, canCancelOnline }: HeldMembership) => ({
  id_membership: id,
  name_membership: name,
  can_cancel_online: canCancelOnline,
});

/** The next day on which a membership is paid, if it goes on until then. */
export function nextPayment({ paymentFrequency, status, validUntil }: HeldMembership): Date | null {
  const next = feeDay(paymentFrequency);
  // A frequency of 0 means there are no recurring fees. A fee due on the very last day still
  // counts; one due the day after doesn't. Any status but ACTIVE gives null.
  const goesOn = status === MembershipStatus.ACTIVE && paymentFrequency > 0 && (!validUntil || next <= validUntil);
  return goesOn ? next : null;
}

function termsOf(world: World, { documentId }: HeldMembership): number {
  const document = find(world.documents, documentId);
  // Covers both a membership without a document and one whose document isn't found.
  if (!document) return Terms.NOT_NECESSARY;
  return document.signType === SignType.MUST_BE_SIGNED ? Terms.SIGNED : Terms.ACCEPTED;
}

const profileReply = (profile: MembershipProfile) => ({
  id_membership_profile: profile.id,
  profile_name: profile.name,
  payment_frequency: profile.paymentFrequency,
  valid_for: profile.validFor,
  valid_until: profile.validUntil && dayText(profile.validUntil),
  valid_since: null,
  price: profile.price,
  joining_fee: profile.joiningFee,
  commitment_date: profile.commitment,
  min_age: profile.minAge,
  max_age: profile.maxAge,
});

/** The first payment of a membership and its joining fee. Nothing before its document is agreed to. */
export function membershipCharges(world: World, member: Member, params: URLSearchParams): Charge[] {
  const profile = find(world.membershipProfiles, Number(params.get('id_profile')));
  const offer = find(world.purchasables, Number(params.get('id_membership')));
  // The profile must belong to the membership named beside it, so a price can't be combined with
  // another offer. If no offer is found, offer?.id is undefined and matches no profile, which is
  // why offer can be used freely below.
  if (params.get('item') !== 'memberships' || !profile || profile.membershipId !== offer?.id) return [];
  const { documentId } = MEMBERSHIP_TEXTS[offer.id];
  const hasAgreed = world.agreedDocuments.some((agreed) => agreed.documentId === documentId && agreed.memberId === member.id);
  // A membership without a document needs no agreement. With one, a copy stored under this
  // member's id is enough, signed or merely accepted.
  if (offer.centerId !== member.centerId || (documentId && !hasAgreed)) return [];
  const { commitment, joiningFee, name, paymentFrequency, price, validFor } = profile;
  // One above the highest id so far. It is fixed here because the receipts of all the charges and
  // the new record must carry the same number. The list must hold at least one membership, as
  // Math.max of nothing is -Infinity.
  const heldId = Math.max(...world.heldMemberships.map(({ id }) => id)) + 1;
  // A length such as "3M" counts from today and takes precedence over the profile's fixed end
  // date.
  const validUntil = validFor ? after(validFor) : profile.validUntil;
  const settle = (): void => {
    // The commitment has three forms: END_OF_MEMBERSHIP lasts until validUntil, a length such as
    // "6M" is counted from today, and an empty value means none.
    world.heldMemberships.push({
      id: heldId,
      memberId: member.id,
      membershipId: offer.id,
      name: offer.name,
      profileName: name,
      status: MembershipStatus.ACTIVE,
      price,
      joiningFee,
      paymentFrequency,
      boughtAt: at(0),
      validSince: at(0),
      validUntil,
      pausedAt: null,
      reactivatesAt: null,
      renewsAt: null,
      commitmentEndsAt: commitment === 'END_OF_MEMBERSHIP' ? validUntil : commitment ? after(commitment) : null,
      canCancelOnline: true,
      cancelledAt: null,
      documentId,
    });
  };
  const operation = paymentFrequency ? 'MEMBERSHIP_FEE' : 'MEMBERSHIP_UNIQUE_PAYMENT';
  const charges: Charge[] = [{ name: offer.name, amount: price, settle, receipt: { operation, heldId } }];
  if (joiningFee) {
    // A charge of its own, so that it gets its own receipt. Its settle does nothing because the
    // first charge already adds the membership; adding it here too would create it twice.
    const receipt = { operation: 'MEMBERSHIP_JOINING_FEE', heldId } as const;
    charges.push({ name: `${offer.name} · matrícula`, amount: joiningFee, settle: () => undefined, receipt });
  }
  return charges;
}

/**
 * Gives undefined for an unknown id and for someone else's membership alike, and leaves the kind
 * of refusal to the caller: a 403 when reading, a numbered reason when cancelling.
 */
const ownMembership = (call: Call): HeldMembership | undefined => {
  const held = find(call.world.heldMemberships, call.number('id_user_membership'));
  return held?.memberId === call.sender?.id ? held : undefined;
};

export const routes: Route[] = [
  signedIn('GET', 'users/{idUser}/memberships/autorenew', (call) => ({
    memberships_to_autorenew: call.world.heldMemberships
      .filter(({ memberId, renewsAt }) => memberId === call.sender.id && isSoon(renewsAt))
      .map((held) => ({ ...warning(held), timestamp_to_autorenew: stamp(held.renewsAt!) })),
  })),

  signedIn('GET', 'users/{idUser}/memberships/commitment/end', (call) => ({
    memberships_to_end_commitment: call.world.heldMemberships
      .filter(({ memberId, commitmentEndsAt }) => memberId === call.sender.id && isSoon(commitmentEndsAt))
      .map((held) => ({ ...warning(held), timestamp_to_end_commitment: stamp(held.commitmentEndsAt!) })),
  })),

  signedIn('POST', 'users/getUserMembershipPaymentOptions.php', (call) => {
    const offer = find(call.world.purchasables, call.number('id_membership'));
    // purchasables holds other things than memberships, so the kind is checked before
    // MEMBERSHIP_TEXTS is read by this id. An offer of another centre is answered as if it didn't
    // exist.
    if (offer?.kind !== 'membership' || offer.centerId !== call.sender.centerId) refuseWithStatus(404);
    const { description, documentId } = MEMBERSHIP_TEXTS[offer.id];
    const profiles = call.world.membershipProfiles.filter(({ membershipId }) => membershipId === offer.id);
    return { name: offer.name, description, id_document: documentId, profiles: profiles.map(profileReply) };
  }),

  signedIn('POST', 'users/getUserMemberships.php', (call) => ({
    user_memberships: call.world.heldMemberships
      .filter(({ memberId }) => memberId === call.sender.id)
      .map((held) => ({
        membership_id: held.membershipId,
        membership_user_id: held.id,
        membership_name: held.name,
        status: held.status,
        valid_since: day(held.validSince),
        valid_until: day(held.validUntil),
        price: held.price,
        payment_frequency: held.paymentFrequency,
        next_payment_date: day(nextPayment(held)),
        paused_date: day(held.pausedAt),
        to_be_reactivate_date: day(held.reactivatesAt),
      })),
  })),

  signedIn('POST', 'users/getUserMembershipById.php', (call) => {
    const held = ownMembership(call) ?? refuseWithStatus(403);
    return {
      user_membership: {
        membership_user_id: held.id,
        membership_profile: {
          id_membership_profile: held.id,
          profile_name: held.profileName,
          online_cancel: held.canCancelOnline,
        },
        membership_name: held.name,
        status: held.status,
        price: held.price,
        joining_fee: held.joiningFee,
        purchased_date: day(held.boughtAt),
        valid_since: day(held.validSince),
        valid_until_date: day(held.validUntil),
        terms_and_conditions: termsOf(call.world, held),
        payment_frequency: held.paymentFrequency,
        next_payment_day: day(nextPayment(held)),
        paused_date: day(held.pausedAt),
        commitment_date: day(held.commitmentEndsAt),
        user_document_url: held.documentId
          ? `${call.link('documents/view.php', call.sender, 'document', held.documentId)}&format=pdf`
          : '',
      },
    };
  }),

  signedIn('POST', 'users/cancelUserMembershipByUser.php', (call) => {
    const held = ownMembership(call) ?? refuseInData(Refusal.UNKNOWN);
    // The date arrives as day-month-year, and Date counts months from 0: 31-12-2030 becomes new
    // Date(2030, 11, 31).
    const [date, month, year] = call.text('cancellation_date').split('-').map(Number);
    const lastDay = new Date(year, month - 1, date);
    const isOver = held.status === MembershipStatus.CANCELLED || held.status === MembershipStatus.EXPIRED;
    // cancelledAt has to be checked beside the status, because cancelling leaves the status as it
    // is while the membership runs out. Without it a second request could move the last day.
    if (isOver || held.cancelledAt) refuseInData(Refusal.ALREADY_CANCELLED);
    if (!held.canCancelOnline) refuseInData(Refusal.ONLY_AT_CENTER);
    // Written as "not on or after today" because an invalid date compares as false with
    // everything: text that is no date is refused here too. The day the commitment ends is itself
    // allowed as the last day.
    if (!(lastDay >= at(0)) || (held.commitmentEndsAt && lastDay < held.commitmentEndsAt)) refuseInData(Refusal.COMMITTED);
    if (call.world.pendingPayments.some((pending) => pending.heldId === held.id && isOpen(pending))) {
      refuseInData(Refusal.PAYMENTS_OPEN);
    }
    // Reached only when every check has passed, so a refusal leaves the membership as it was. With
    // the new validUntil, nextPayment gives no fee day later than the last day, and a null
    // renewsAt takes the membership out of the renewal warnings.
    held.cancelledAt = at(0);
    held.validUntil = lastDay;
    held.renewsAt = null;
  }),
];
