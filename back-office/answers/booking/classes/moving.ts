/*
 * Swaps a member's booked class for another in one request. The refusals written in the handler
 * come before the old place is given up, so any of them leaves the booking as it was. What the
 * joining checks object to is translated into this request's own numbers.
 */
import { signedIn, type MemberCall, type Route } from '../../../api.ts';
import { refuse } from '../../../reply.ts';
import { agendaOf, barrierOf } from '../members.ts';
import { askedSession, JoinError, joinError, takePlace } from './joining.ts';
import { giveUp, isFree } from './leaving.ts';
import { offerFor } from './offers.ts';
import { isFull, placeOf } from './places.ts';

const GONE = 4;
const FULL = 6;
const NOT_ALLOWED = 7;
const TOO_LATE = 21;
const CANNOT_REFUND = 16003;

/** What the app says of a class that can't be changed to, by why it can't be booked. */
const REASONS: Partial<Record<number, number>> = {
  [JoinError.GONE]: GONE,
  [JoinError.CANCELLED]: GONE,
  [JoinError.STARTED]: TOO_LATE,
  [JoinError.BOOKED]: 5,
  [JoinError.FULL]: FULL,
  [JoinError.HELD]: FULL,
  [JoinError.WRONG_AGE]: 27,
  [JoinError.NOT_OPEN]: 28,
};

/** Gives up one class for another: both or neither. */
function move(call: MemberCall): void {
  const { world, sender } = call;
  const from = askedSession(call) ?? refuse(GONE);
  const to = askedSession(call, 'new_activity_calendar') ?? refuse(GONE);
  const taken = placeOf(world, from, sender.id) ?? refuse(GONE);
  if (from.start <= new Date() || !isFree(from)) refuse(TOO_LATE);
  if (taken.packId !== null) refuse(NOT_ALLOWED);
  if (taken.debt.collection === 'debit') refuse(CANNOT_REFUND);
  // The checks on the new class see the agenda without the one being left. The filter compares
  // object identity, not ids.
  const agenda = agendaOf(world, sender.id).filter((appointment) => appointment !== from);
  const error = joinError(call, to, agenda, barrierOf(call, sender));
  if (error) refuse(REASONS[error] ?? NOT_ALLOWED);
  if (isFull(to)) refuse(FULL);
  giveUp(world, from, taken, false);
  // Worked out after giving up the old place, because offerFor looks at the member's other classes
  // that day for the membership's daily limit.
  const offer = offerFor(world, to, sender.id);
  takePlace(call, to, offer, offer.price, { guests: 0, unit: null });
}

export const routes: Route[] = [signedIn('PUT', 'activities/activity-calendars/{id_activity_calendar}/move', move)];
