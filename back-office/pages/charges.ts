import { isKept, playerName } from '../answers/booking/courts/courts.ts';
import { lateFee } from '../answers/booking/classes/leaving.ts';
import { sessionName } from '../answers/booking/classes/names.ts';
import { placeInCourse, placeOf } from '../answers/booking/classes/places.ts';
import { membershipCharges } from '../answers/memberships.ts';
import { due, isHeld, type Debt } from '../data/booking/debts.ts';
import type { VoucherKind } from '../data/booking/vouchers.ts';
import type { Member } from '../data/members.ts';
import { isOpen, type Receipt } from '../data/payments.ts';
import { dueOf } from '../data/penalties.ts';
import { find, type World } from '../world.ts';
import { isSold, saleCharges } from './sale.ts';

/** One line of what is paid. The amount is the server's own, whatever the address says. */
export interface Charge {
  name: string;
  amount: number;
  settle: () => void;
  /** What its receipt says beside that it is a sale; null where a booking keeps its own payments. */
  receipt?: Partial<Pick<Receipt, 'operation' | 'heldId'>> | null;
  /** What one use of a voucher can pay in its place. */
  use?: VoucherTarget;
  /** Credit can't buy more of itself. */
  isCredit?: boolean;
}

export interface VoucherTarget {
  kind: VoucherKind;
  bookingId: number;
  slots: number;
  debt: Debt;
}

/** Takes the money for one line and writes its receipt. */
export function take(world: World, memberId: number, { name, amount, settle, receipt = {} }: Charge): void {
  settle();
  if (!receipt) return;
  const id = ++world.lastPayment;
  world.receipts.push({ id, memberId, at: new Date(), amount, concept: name, operation: 'SALE', heldId: null, ...receipt });
}

/** "name[id]" or "name[id][more]", as the app writes what it wants to pay. */
const ITEM = /^(\w+)\[(\d+)\](?:\[(\w+)\])?$/;

function charge(name: string | undefined, debt: Debt | undefined, onlyDeposit = false, paidBy: number | null = null): Charge[] {
  if (!name || !debt || !isHeld(debt)) return [];
  const amount = onlyDeposit ? Math.min(due(debt), Math.max(0, debt.deposit - debt.paid)) : due(debt);
  return amount > 0 ? [{ name, amount, settle: () => debt.pay(Math.min(amount, due(debt)), paidBy), receipt: null }] : [];
}

/** A voucher pays all or nothing. */
const withVoucher = (charges: Charge[], use: VoucherTarget): Charge[] =>
  use.debt.paid > 0 ? charges : charges.map((one) => ({ ...one, use }));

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
      const charges = charge(find(world.activities, session?.activityId ?? null)?.name, taken?.debt, isDeposit);
      return isDeposit || !taken
        ? charges
        : withVoucher(charges, { kind: 'ACTIVITY', bookingId: id, slots: 1 + taken.guests, debt: taken.debt });
    }
    case 'activity_late_cancellation': {
      const session = find(world.sessions, id);
      const fee = session && lateFee(world, session, member.id);
      return fee
        ? [{ name: `${sessionName(world, session)} · anulación`, amount: fee.price, settle: fee.settle, receipt: null }]
        : [];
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
      const charges = charge(`${find(world.resources, booking!.resourceId)!.name}${guest}`, player.debt, isDeposit, member.id);
      return isDeposit ? charges : withVoucher(charges, { kind: 'BOOKING', bookingId: id, slots: 1, debt: player.debt });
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
    case 'penalty': {
      const penalty = find(world.penalties, id);
      const amount = penalty?.memberId === member.id ? dueOf(penalty) : 0;
      if (!penalty || amount === 0) return [];
      return [{ name: find(world.penaltyKinds, penalty.kindId)!.name, amount, settle: () => void (penalty.paid = penalty.fee) }];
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
    .filter((pending) => pending.memberId === member.id && isOpen(pending))
    .map((pending) => ({
      id: pending.id,
      name: pending.concept,
      amount: pending.amount,
      settle: () => void (pending.paidAt = new Date()),
      receipt: { operation: pending.operation, heldId: pending.heldId },
    }));
}

export function chargesOf(world: World, member: Member, params: URLSearchParams): Charge[] {
  // A name that comes twice is one item.
  const owed = [...new Map(params)].flatMap(([key, value]) => {
    const [, kind, id, more] = ITEM.exec(key) ?? [];
    const asked = Number(value);
    const charges = kind && !isSold(kind) ? chargeFor(world, member, { kind, id: Number(id), more, asked }) : [];
    if (charges.some(({ amount }) => amount !== asked))
      throw new Error(`asked ${key}=${value}, due ${charges.map((c) => c.amount)}`);
    return charges;
  });
  return [...owed, ...saleCharges(world, member, params), ...membershipCharges(world, member, params)];
}
