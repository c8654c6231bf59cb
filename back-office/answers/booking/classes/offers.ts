import type { Activity } from '../../../data/booking/activities.ts';
import { debt, debtToPaySoon, type Debt } from '../../../data/booking/debts.ts';
import type { Session } from '../../../data/booking/sessions.ts';
import { find, type World } from '../../../world.ts';
import { usableVouchers, type Voucher } from '../vouchers.ts';
import { placeOf } from './places.ts';

/** Ways to pay, as the app's records number them. */
const Best = { MEMBERSHIP: 1, PAYMENT: 2, VOUCHER: 3 } as const;
const ACTIVE = 1;

/** What a class costs a member, and how it is best paid. */
export interface Offer {
  best: number;
  price: number;
  membershipId: number | null;
  /** The membership includes one class a day, and today's is taken. */
  isLimitReached: boolean;
  /** The member's membership doesn't include the class. */
  isOrdinary: boolean;
  vouchers: Voucher[];
  /** The voucher that pays it without being asked. */
  automatic: Voucher | null;
}

/** The member's other classes of that day. */
export function sameDay(world: World, { id, start }: Session, memberId: number): Session[] {
  const [from, until] = [0, 24].map((hour) => new Date(start).setHours(hour, 0, 0, 0));
  const isThatDay = (time: number): boolean => time >= from && time < until;
  return world.sessions.filter(
    (other) =>
      isThatDay(other.start.getTime()) && other.id !== id && !other.cancelled && placeOf(world, other, memberId) !== undefined,
  );
}

export function offerFor(world: World, session: Session, memberId: number): Offer {
  const activity: Activity | undefined = find(world.activities, session.activityId);
  const held = world.heldMemberships.filter((membership) => membership.memberId === memberId && membership.status === ACTIVE);
  const including = held.find(({ membershipId }) => activity?.includedIn.includes(membershipId));
  const isLimitReached =
    including !== undefined &&
    sameDay(world, session, memberId).some(({ activityId }) =>
      find(world.activities, activityId)?.includedIn.includes(including.membershipId),
    );
  const vouchers = session.price > 0 ? usableVouchers(world, memberId, 'ACTIVITY') : [];
  const offer = { price: session.price, membershipId: null, isLimitReached, isOrdinary: false, vouchers, automatic: null };
  if (including && !isLimitReached) {
    return { ...offer, best: Best.MEMBERSHIP, price: 0, membershipId: including.membershipId, vouchers: [] };
  }
  if (activity?.paidByVoucher && vouchers.length > 0) return { ...offer, best: Best.VOUCHER, automatic: vouchers[0] };
  return { ...offer, best: Best.PAYMENT, isOrdinary: held.length > 0 && !including && session.price > 0 };
}

/** What the member owes for a place at that price. */
export function debtFor(world: World, { activityId, deposit }: Session, price: number): Debt {
  const terms = { deposit: price > deposit ? deposit : 0 };
  return find(world.activities, activityId)?.paidOnline && price > 0 ? debtToPaySoon(price, terms) : debt(price, terms);
}
