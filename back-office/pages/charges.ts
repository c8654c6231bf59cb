import type { Course, Session } from '../data/activities.ts';
import { due, isHeld, type Debt } from '../data/debts.ts';
import { fullName, type Member } from '../data/members.ts';
import type { Purchasable } from '../data/shop.ts';
import { find, type World } from '../world.ts';

/** One line of what is paid. The amount is the server's own, whatever the address says. */
export interface Charge {
  name: string;
  amount: number;
  settle: () => void;
}

/** "name[id]" or "name[id][more]", as the app writes what it wants to pay. */
const ITEM = /^(\w+)\[(\d+)\](?:\[(\w+)\])?$/;

const KINDS: Record<string, Purchasable['kind']> = { credit: 'credit', tickets: 'ticket', vouchers: 'voucher' };

function charge(name: string | undefined, debt: Debt | undefined, onlyDeposit = false): Charge[] {
  if (!name || !debt || !isHeld(debt)) return [];
  const amount = onlyDeposit ? Math.min(due(debt), Math.max(0, debt.deposit - debt.paid)) : due(debt);
  return amount > 0 ? [{ name, amount, settle: () => void (debt.paid += amount) }] : [];
}

function placeDebt(places: (Session | Course)['places'] | undefined, memberId: number): Debt | undefined {
  return places?.find((place) => place.memberId === memberId && place.cancelledAt === null)?.debt;
}

function chargeFor(world: World, member: Member, kind: string, id: number, more: string | undefined): Charge[] {
  const isDeposit = kind.includes('deposit');
  switch (kind) {
    case 'activity':
    case 'activity_deposit': {
      const session = find(world.sessions, id);
      return charge(find(world.activities, session?.activityId ?? null)?.name, placeDebt(session?.places, member.id), isDeposit);
    }
    case 'course':
    case 'course_deposit': {
      const course = find(world.courses, id);
      return charge(course?.name, placeDebt(course?.places, member.id), isDeposit);
    }
    case 'bookings':
    case 'booking_deposit': {
      const booking = find(world.resourceBookings, id);
      const player = booking?.players.find(({ memberId }) => memberId === Number(more ?? member.id));
      const isOwn = player?.memberId === member.id || player?.hostedBy === member.id;
      const guest = player && player.memberId !== member.id ? ` · ${fullName(find(world.members, player.memberId)!)}` : '';
      if (!isOwn || booking?.cancelledAt) return [];
      return charge(`${find(world.resources, booking!.resourceId)!.name}${guest}`, player?.debt, isDeposit);
    }
    case 'pack_booking_deposits': {
      const booking = find(world.packBookings, id);
      return booking?.memberId === member.id ? charge(booking.name, booking.debt, true) : [];
    }
    case 'pending_payment':
      return pendingCharges(world, member).filter((pending) => pending.id === id);
    default:
      return [];
  }
}

/** What the member should have paid by now. */
export function pendingCharges(world: World, member: Member): (Charge & { id: number })[] {
  return world.pendingPayments
    .filter(({ memberId, paidAt }) => memberId === member.id && paidAt === null)
    .map((pending) => ({
      id: pending.id,
      name: pending.concept,
      amount: pending.amount,
      settle: () => void (pending.paidAt = new Date()),
    }));
}

/** A line of the cart: "pos_items[0][id]" with "pos_items[0][quantity]". */
function saleCharge(world: World, member: Member, kind: string, id: number, quantity: number): Charge[] {
  if (!Number.isInteger(quantity) || quantity < 1) return [];
  const times = quantity > 1 ? `${quantity} × ` : '';
  const buy = (bought: Purchasable['kind'] | 'item', usesLeft: number): void => {
    world.purchases.push({ memberId: member.id, kind: bought, itemId: id, quantity, usesLeft });
  };
  if (kind === 'pos_items') {
    const item = find(world.shopItems, id);
    if (item?.centerId !== member.centerId || (item.stock !== null && item.stock < quantity)) return [];
    const settle = (): void => {
      if (item.stock !== null) item.stock -= quantity;
      buy('item', 0);
    };
    return [{ name: times + item.name, amount: item.price * quantity, settle }];
  }
  const offer = find(world.purchasables, id);
  if (offer?.centerId !== member.centerId || offer.kind !== KINDS[kind]) return [];
  const settle = (): void => {
    if (offer.kind === 'credit') member.credit += offer.worth * quantity;
    else buy(offer.kind, (offer.worth || 1) * quantity);
  };
  return [{ name: times + (offer.name || `${offer.worth} €`), amount: offer.price * quantity, settle }];
}

export function chargesOf(world: World, member: Member, params: URLSearchParams): Charge[] {
  return [...params].flatMap(([key, value]) => {
    const [, kind, id, more] = ITEM.exec(key) ?? [];
    if (!kind) return [];
    if (kind !== 'pos_items' && !(kind in KINDS)) return chargeFor(world, member, kind, Number(id), more);
    return more === 'id' ? saleCharge(world, member, kind, Number(value), Number(params.get(`${kind}[${id}][quantity]`))) : [];
  });
}
