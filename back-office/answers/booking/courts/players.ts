import type { Call, MemberCall } from '../../../api.ts';
import { cents, debt, debtReply } from '../../../data/booking/debts.ts';
import { FIRST_GUEST, player, type Player, type ResourceCategory, type SlotLength } from '../../../data/booking/resources.ts';
import type { Member } from '../../../data/members.ts';
import { find, type World } from '../../../world.ts';
import { playerName } from './courts.ts';

/** Somebody of the same centre who can play. */
export function memberOf({ world, sender }: MemberCall, id: number): Member | undefined {
  const member = find(world.members, id);
  return member?.centerId === sender.centerId && !member.isBlocked ? member : undefined;
}

/** Whom a request names, "users_on_booking[0][id_user]" and so on, and how many guests its sender brings. */
export function readPlayers(call: MemberCall): { ids: number[]; guests: number } {
  const rows = new Map<string, Record<string, number>>();
  for (const [key, value] of call.entries('users_on_booking')) {
    const [row, name] = key.split('][');
    rows.set(row, { ...rows.get(row), [name]: Number(value) });
  }
  const players = [...rows.values()];
  return {
    ids: [...new Set(players.map((row) => row['id_user']))],
    guests: players.reduce((sum, row) => sum + (row['n_guests'] || 0), 0),
  };
}

/** What a player pays, and a guest. */
export const partOf = ({ maxUsers }: ResourceCategory, { price }: SlotLength): number => cents(price / maxUsers);

/**
 * Who joins pays the usual part. Who booked pays what is left, also of a court that is not full; what they have paid
 * stays theirs.
 */
export function shareOut(price: number, part: number, [owner, ...others]: Player[], joining: readonly Player[]): void {
  const sum = (): number => cents(others.reduce((total, one) => total + one.debt.price, 0));
  const settled = owner.debt.voucher === null ? owner.debt.paid : owner.debt.price;
  for (const { debt: owed } of joining) owed.price = Math.max(0, Math.min(part, cents(price - settled - sum())));
  owner.debt.price = cents(price - sum());
}

/** People without an account get a row and a name of their own, so that the one who brings them can pay for each. */
export function newGuests({ resourceBookings }: World, count: number, hostId: number, others: readonly Player[] = []): Player[] {
  const known = resourceBookings.flatMap(({ players }) => players).filter(({ memberId }) => memberId >= FIRST_GUEST);
  const first = Math.max(FIRST_GUEST, ...known.map(({ memberId }) => memberId)) + 1;
  const names = Array.from({ length: count + others.length }, (_, index) => `Invitado ${index + 1}`)
    .filter((name) => !others.some(({ guestName }) => guestName === name))
    .slice(0, count);
  return names.map((name, index) => player(first + index, debt(0), hostId, name));
}

export function playerReply(call: Call, one: Player) {
  const member = find(call.world.members, one.memberId);
  return {
    id_user: one.memberId,
    hosted_by: one.hostedBy,
    full_name: playerName(call.world, one),
    avatar: member ? call.avatar(member) : '',
    ...debtReply(one.debt),
  };
}
