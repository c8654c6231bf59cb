/*
 * Decides whether a door opens for a member right now. Class sessions and court bookings are both
 * turned into time windows for the asked door, and the answer is picked from those windows and the
 * clock. Asking can cancel an unpaid court booking, since isKept is part of the filter.
 */
import { signedIn, type MemberCall, type Route } from '../../api.ts';
import { paidStatus } from '../../data/booking/debts.ts';
import type { Session } from '../../data/booking/sessions.ts';
import { placeOf } from './classes/places.ts';
import { isKept, isPlaying } from './courts/courts.ts';

const HOUR = 3_600_000;
const COURTS_DOOR = 33;
const ONLINE_PENDING = 3;

/** What a door says, as the app's texts number it. */
const Access = { GRANTED: 1, TOO_EARLY: -15, OVER: -16, NO_BOOKING: -17, NOT_PAID: -18 } as const;

/** A booking that opens a door for a while. */
interface Key {
  from: number;
  until: number;
  isPaid: boolean;
}

export const opensDoorsAt = ({ start }: Session): number => start.getTime() - HOUR;

function keysFor({ world, sender }: MemberCall, doorId: number): Key[] {
  const ofSessions = world.sessions.flatMap((session) => {
    const taken = session.doors.some(({ id }) => id === doorId) && !session.cancelled && placeOf(world, session, sender.id);
    if (!taken) return [];
    // A place whose online payment is pending still yields a key, so the member hears NOT_PAID
    // instead of NO_BOOKING.
    return { from: opensDoorsAt(session), until: session.end.getTime(), isPaid: paidStatus(taken.debt) !== ONLINE_PENDING };
  });
  // isKept has already required every share to be held, so these keys count as paid. A court from
  // 18:00 to 19:30 opens the door from 17:30 to 19:30.
  const ofCourts = world.resourceBookings
    .filter((booking) => doorId === COURTS_DOOR && isKept(world, booking) && isPlaying(booking, sender.id))
    .map(({ start, end }) => ({ from: start.getTime() - HOUR / 2, until: end.getTime(), isPaid: true }));
  return [...ofSessions, ...ofCourts];
}

function tryDoor(call: MemberCall): number {
  const keys = keysFor(call, call.number('id_reader'));
  const now = Date.now();
  const fitting = keys.filter(({ from, until }) => from < now && now < until);
  // Where windows overlap, one paid key is enough.
  if (fitting.length > 0) return fitting.some(({ isPaid }) => isPaid) ? Access.GRANTED : Access.NOT_PAID;
  if (keys.length === 0) return Access.NO_BOOKING;
  // A window still to come wins over one that has passed.
  return keys.some(({ from }) => from >= now) ? Access.TOO_EARLY : Access.OVER;
}

export const routes: Route[] = [
  signedIn('POST', 'accessControl/openDoorByUser.php', (call) => ({ accessGrantedCode: tryDoor(call) })),
];
