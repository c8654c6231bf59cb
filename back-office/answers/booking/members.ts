import type { Call } from '../../api.ts';
import { REGULARS } from '../../data/booking/people.ts';
import { FieldId } from '../../data/fields.ts';
import { fullName, type Member } from '../../data/members.ts';
import { isOverdue } from '../../data/payments.ts';
import { isActive } from '../../data/penalties.ts';
import { find, type World } from '../../world.ts';
import { missingFields } from '../users.ts';
import { placeOf } from './classes/places.ts';
import { isKept, isPlaying } from './courts/courts.ts';

/** What keeps a member from booking anything at all. */
export type Barrier = 'payments' | 'penalty' | 'documents' | 'profile';

export function barrierOf(call: Call, member: Member): Barrier | null {
  const owes = call.world.pendingPayments.some((pending) => pending.memberId === member.id && isOverdue(pending));
  if (owes) return 'payments';
  const isPunished = call.world.penalties.some(
    (penalty) =>
      penalty.memberId === member.id && (penalty.bookingRestricted || penalty.bookingRestrictedMeanwhile) && isActive(penalty),
  );
  if (isPunished) return 'penalty';
  if (member.documentsToAccept.length > 0) return 'documents';
  return missingFields(call, member).length > 0 ? 'profile' : null;
}

/** Whether the member has an age on that day that an activity or a course takes. */
export function hasAge(member: Member, date: Date, minAge: number | null, maxAge: number | null): boolean {
  const [year, month, day] = (member.fields[FieldId.BIRTHDAY] || '2000-01-01').split('-').map(Number);
  const hadBirthday = date.getMonth() + 1 > month || (date.getMonth() + 1 === month && date.getDate() >= day);
  const age = date.getFullYear() - year - (hadBirthday ? 0 : 1);
  return age >= (minAge ?? 0) && age <= (maxAge ?? 150);
}

export interface Appointment {
  start: Date;
  end: Date;
}

/** When the member is booked for something. */
export function agendaOf(world: World, memberId: number): Appointment[] {
  // There are thousands of past ones, and numbers compare faster than dates.
  const now = Date.now();
  const isComing = ({ end }: Appointment): boolean => end.getTime() > now;
  const sessions = world.sessions.filter(
    (session) => isComing(session) && !session.cancelled && placeOf(world, session, memberId) !== undefined,
  );
  const courts = world.resourceBookings.filter(
    (booking) => isComing(booking) && isKept(world, booking) && isPlaying(booking, memberId),
  );
  return [...sessions, ...courts];
}

export const isBusy = (agenda: readonly Appointment[], start: Date, end: Date): boolean =>
  agenda.some((appointment) => appointment.start < end && appointment.end > start);

/** A person as other members see them: without a name when they keep it to themselves. */
export function personReply(call: Call, memberId: number) {
  const member = find(call.world.members, memberId);
  if (member) {
    const name = member.privacy['show_name'] ? fullName(member) : '';
    return { name, username: name && member.username, avatar: name && call.avatar(member) };
  }
  const regular = find(REGULARS, memberId);
  return { name: regular?.showsName ? regular.name : '', username: '', avatar: '' };
}
