/*
 * Decides whether a court booking still stands, and undoes one that doesn't. There is no timer
 * here: isKept cancels an unpaid booking at the moment somebody asks about it, so bookingsAt,
 * which filters through isKept, can change the world as well as read it. Cancelling marks the
 * booking and then returns money and voucher uses player by player.
 */
import { isHeld } from '../../../data/booking/debts.ts';
import { REGULARS } from '../../../data/booking/people.ts';
import type { Player, Resource, ResourceBooking, ResourceCategory } from '../../../data/booking/resources.ts';
import { LossReason } from '../../../data/booking/sessions.ts';
import { fullName } from '../../../data/members.ts';
import { find, type World } from '../../../world.ts';
import { refund } from '../receipts.ts';
import { returnVoucherUse } from '../vouchers.ts';

export const isPlaying = ({ players }: ResourceBooking, memberId: number): boolean =>
  players.some((player) => player.memberId === memberId);

/** A court is free again when one of its players doesn't pay in time; the others get their money back. */
export function isKept(world: World, booking: ResourceBooking): boolean {
  if (booking.cancelledAt !== null) return false;
  if (booking.players.every(({ debt }) => isHeld(debt))) return true;
  // One share that isn't held is enough to lose the court for all players. If some debt renews,
  // the booking stays uncancelled, yet the answer is still false.
  if (!booking.players.some(({ debt }) => debt.renews)) cancelBooking(world, booking, LossReason.NOT_PAID);
  return false;
}

export function cancelBooking(world: World, booking: ResourceBooking, reason: number): void {
  // Once this is set, isKept returns early, so asking again can't refund a second time.
  booking.cancelledAt = new Date();
  booking.loss = { reason, text: '' };
  for (const { hostedBy, debt } of booking.players) {
    refund(world, hostedBy, debt);
    returnVoucherUse(world, hostedBy, booking.id, 'BOOKING');
  }
}

export const categoryOfResource = ({ resourceCategories }: World, { categoryId }: Resource): ResourceCategory =>
  find(resourceCategories, categoryId)!;

/** The bookings that take a resource at that time. */
export const bookingsAt = (world: World, resourceId: number, start: Date, end: Date): ResourceBooking[] =>
  world.resourceBookings.filter(
    (booking) => booking.resourceId === resourceId && booking.start < end && booking.end > start && isKept(world, booking),
  );

/**
 * An empty guest name falls through to REGULARS as well, and there the id must exist.
 */
export function playerName({ members }: World, { memberId, guestName }: Player): string {
  const member = find(members, memberId);
  return member ? fullName(member) : guestName || find(REGULARS, memberId)!.name;
}
