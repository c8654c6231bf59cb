import { isKept, playerName } from '../answers/booking/courts/courts.ts';
import { lateFee } from '../answers/booking/classes/leaving.ts';
import { sessionName } from '../answers/booking/classes/names.ts';
import { placeInCourse, placeOf } from '../answers/booking/classes/places.ts';
import { due, isHeld, type Debt } from '../data/booking/debts.ts';
import type { Member } from '../data/members.ts';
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

function charge(name: string | undefined, debt: Debt | undefined, onlyDeposit = false, paidBy: number | null = null): Charge[] {
  if (!name || !debt || !isHeld(debt)) return [];
  const amount = onlyDeposit ? Math.min(due(debt), Math.max(0, debt.deposit - debt.paid)) : due(debt);
  return amount > 0 ? [{ name, amount, settle: () => debt.pay(Math.min(amount, due(debt)), paidBy) }] : [];
}

/** What the app wants to pay, and how much of it. */
interface Item {
  kind: string;
  id: number;
  more: string | undefined;
  asked: number;
}

function chargeFor(world: World, member: Member, { kind, id, more, asked }: Item): Charge[] {
  const isDeposit = kind.includes('deposit');
  switch (kind) {
    case 'activity':
    case 'activity_deposit': {
      const session = find(world.sessions, id);
      const taken = session?.activityId ? placeOf(world, session, member.id) : undefined;
      return charge(find(world.activities, session?.activityId ?? null)?.name, taken?.debt, isDeposit);
    }
    case 'activity_late_cancellation': {
      const session = find(world.sessions, id);
      const fee = session && lateFee(world, session, member.id);
      return fee ? [{ name: `${sessionName(world, session)} · anulación`, amount: fee.price, settle: fee.settle }] : [];
    }
    case 'course':
    case 'course_deposit': {
      const course = find(world.courses, id);
      return charge(course?.name, course && placeInCourse(course, member.id)?.debt, isDeposit);
    }
    case 'bookings':
    case 'booking_deposit': {
      const booking = find(world.resourceBookings, id);
      const player = booking?.players.find(({ memberId }) => memberId === Number(more ?? member.id));
      // Whoever made the booking may pay for everybody in it.
      const mayPay = player && [player.memberId, player.hostedBy, booking!.ownerId].includes(member.id);
      if (!mayPay || !isKept(world, booking!)) return [];
      const guest = player.memberId === member.id ? '' : ` · ${playerName(world, player)}`;
      return charge(`${find(world.resources, booking!.resourceId)!.name}${guest}`, player.debt, isDeposit, member.id);
    }
    case 'booking_light': {
      const booking = find(world.resourceBookings, id);
      const resource = find(world.resources, booking?.resourceId ?? null);
      const isOpen = booking && isKept(world, booking) && booking.players.some(({ memberId }) => memberId === member.id);
      if (!isOpen || booking.light.isPaid || !resource?.light?.price) return [];
      if (!booking.light.isOn && booking.end <= new Date()) return [];
      const settle = (): void => void (booking.light = { isOn: true, isPaid: true });
      return [{ name: `${resource.name} · luz`, amount: resource.light.price, settle }];
    }
    case 'pack_booking_deposits': {
      const booking = find(world.packBookings, id);
      if (booking?.memberId !== member.id) return [];
      // One name for both: the deposit as long as it is open and no more is asked for, else the rest.
      const { deposit, paid } = booking.debt;
      return charge(booking.name, booking.debt, paid < deposit && asked < due(booking.debt));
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

interface CartLine {
  kind: string;
  id: number;
  quantity: number;
}

const isSold = (kind: string): boolean => kind === 'pos_items' || kind in KINDS;

/** The cart: "pos_items[0][id]" with "pos_items[0][quantity]", and so on. A product that comes twice is one line. */
function readCart(params: URLSearchParams): CartLine[] {
  const lines = new Map<string, CartLine>();
  for (const [key, value] of new Map(params)) {
    const [, kind, row, member] = ITEM.exec(key) ?? [];
    const quantity = Number(params.get(`${kind}[${row}][quantity]`));
    if (!kind || !isSold(kind) || member !== 'id' || !Number.isInteger(quantity) || quantity < 1) continue;
    const id = Number(value);
    const sameBefore = lines.get(`${kind}/${id}`)?.quantity ?? 0;
    lines.set(`${kind}/${id}`, { kind, id, quantity: sameBefore + quantity });
  }
  return [...lines.values()];
}

function saleCharge(world: World, member: Member, { kind, id, quantity }: CartLine): Charge[] {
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
  const bought = world.purchases.filter(({ memberId, itemId }) => memberId === member.id && itemId === id);
  const total = bought.reduce((sum, purchase) => sum + purchase.quantity, quantity);
  if (offer.maxPerMember !== null && total > offer.maxPerMember) return [];
  const settle = (): void => {
    if (offer.kind === 'credit') member.credit += offer.worth * quantity;
    else buy(offer.kind, (offer.worth || 1) * quantity);
  };
  return [{ name: times + (offer.name || `${offer.worth} €`), amount: offer.price * quantity, settle }];
}

export function chargesOf(world: World, member: Member, params: URLSearchParams): Charge[] {
  // A name that comes twice is one item.
  const owed = [...new Map(params)].flatMap(([key, value]) => {
    const [, kind, id, more] = ITEM.exec(key) ?? [];
    return kind && !isSold(kind) ? chargeFor(world, member, { kind, id: Number(id), more, asked: Number(value) }) : [];
  });
  return [...owed, ...readCart(params).flatMap((line) => saleCharge(world, member, line))];
}
