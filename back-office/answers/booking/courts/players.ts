import type { Call, MemberCall } from '../../../api.ts';
import { cents, debt, debtReply } from '../../../data/booking/debts.ts';
import { FIRST_GUEST, player, type Player } from '../../../data/booking/resources.ts';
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

/** A price in equal parts; the first one also pays the odd cents. */
export function split(price: number, parts: number): number[] {
  const part = Math.floor(Math.round(price * 100) / parts) / 100;
  return Array.from({ length: parts }, (_, index) => (index === 0 ? cents(price - part * (parts - 1)) : part));
}

/** People without an account get a row of their own, so that the one who brings them can pay for each. */
export function newGuests({ resourceBookings }: World, count: number, hostId: number): Player[] {
  const known = resourceBookings.flatMap(({ players }) => players).filter(({ memberId }) => memberId >= FIRST_GUEST);
  const first = Math.max(FIRST_GUEST, ...known.map(({ memberId }) => memberId)) + 1;
  return Array.from({ length: count }, (_, index) => player(first + index, debt(0), hostId, `Invitado ${index + 1}`));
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
