import type { MemberCall } from '../../../api.ts';
import { LateCost, LossReason, type Place, type Session } from '../../../data/booking/sessions.ts';
import { refuse } from '../../../reply.ts';
import type { World } from '../../../world.ts';
import { refund } from '../receipts.ts';
import { returnVoucherUse } from '../vouchers.ts';
import { isFull, placeOf } from './places.ts';
import { moveQueue } from './queue.ts';

const HOUR = 3_600_000;

/** Why a class can't be left, as the app's texts number it. */
const LeaveError = { GONE: 1, NOT_BOOKED: 2, TOO_LATE: 3, STARTED: 4, ONLY_AT_CENTER: 5 } as const;
const CANNOT_REFUND = 16003;

/** Until then a class can be left for nothing; null when it never can. */
export const freeUntil = ({ start, freeHours }: Session): Date | null =>
  freeHours === null ? null : new Date(start.getTime() - freeHours * HOUR);

export const isFree = (session: Session): boolean => (freeUntil(session) ?? 0) > new Date();

/** What leaving late costs: as long as nobody needs the place, at most a use of the voucher. */
function lateCost(session: Session): number | null {
  const { late, waiting } = session;
  if (isFull(session) && waiting.length > 0) return late!.cost;
  return late!.useWithoutQueue ? LateCost.VOUCHER_USE : null;
}

/** Frees a place and gives back what was paid; a use of a voucher may be lost. */
export function giveUp(world: World, session: Session, taken: Place, losesUse: boolean): void {
  taken.cancelledAt = new Date();
  taken.loss = { reason: LossReason.BY_MEMBER, text: '' };
  taken.lostUse = losesUse;
  if (!losesUse) returnVoucherUse(world, taken.memberId, session.id);
  refund(world, taken.memberId, taken.debt);
  moveQueue(world, session);
}

export function leave({ world, sender }: MemberCall, session: Session | undefined): void {
  if (!session) refuse(LeaveError.GONE);
  const taken = placeOf(world, session, sender.id) ?? refuse(LeaveError.NOT_BOOKED);
  if (session.start <= new Date()) refuse(LeaveError.STARTED);
  if (taken.packId !== null) refuse(LeaveError.ONLY_AT_CENTER);
  if (!isFree(session) && !session.late) refuse(LeaveError.TOO_LATE);
  const cost = isFree(session) ? null : lateCost(session);
  // The payment page takes the fee, and the member out of the class.
  if (cost === LateCost.PAYMENT) refuse(LeaveError.TOO_LATE);
  if (taken.debt.collection === 'debit') refuse(CANNOT_REFUND);
  giveUp(world, session, taken, cost !== null);
}

/** The fee for leaving late, and the way out once it is paid: the place's own price comes back. */
export function lateFee(world: World, session: Session, memberId: number): { price: number; settle: () => void } | null {
  const taken = placeOf(world, session, memberId);
  const isBound = !taken || taken.packId !== null || taken.debt.collection === 'debit';
  if (isBound || !session.late || session.start <= new Date() || isFree(session)) return null;
  const cost = lateCost(session);
  if (cost === null || cost === LateCost.VOUCHER_USE) return null;
  const { price } = session.late;
  const settle = (): void => {
    giveUp(world, session, taken, false);
    taken.debt.pay(price);
  };
  return { price, settle };
}

/** The places that the member had in a class and has no more. */
export const lostPlaces = (world: World, session: Session, memberId: number): Place[] =>
  session.places.filter((had) => had.memberId === memberId && had !== placeOf(world, session, memberId));

/** A place that was lost without any other reason ran out of time to be paid. */
export const lossOf = ({ loss }: Place): { reason: number; text: string } => loss ?? { reason: LossReason.NOT_PAID, text: '' };
