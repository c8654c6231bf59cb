import { debt } from '../../../data/booking/debts.ts';
import { REGULARS } from '../../../data/booking/people.ts';
import { place, type Session } from '../../../data/booking/sessions.ts';
import { find, type World } from '../../../world.ts';
import { debtFor, offerFor } from './offers.ts';
import { isFull } from './places.ts';

export const MINUTES_TO_DECIDE = 15;

/** Nobody in an open waiting list is served before the others: who is on it books like everybody else. */
export function hasOpenList({ activities, activityCategories, centers }: World, { activityId }: Session): boolean {
  const category = find(activityCategories, find(activities, activityId)?.categoryId ?? null);
  return find(centers, category?.centerId ?? null)?.hasOpenWaitingLists ?? false;
}

/**
 * Gives places that came free to those who wait: at once, or held for a while for a member who wanted to be asked.
 * Places get free unnoticed when their time to pay runs out, so every look at a class moves its queue first.
 */
export function moveQueue(world: World, session: Session): void {
  if (!session.waiting.length || hasOpenList(world, session)) return;
  while (!session.cancelled && session.start > new Date()) {
    if (session.heldFor) {
      if (session.heldFor.until > Date.now()) return;
      passTurn(session);
    }
    const [next] = session.waiting;
    if (next === undefined || isFull(session)) return;
    if (session.asked.includes(next)) {
      session.heldFor = { memberId: next, until: Date.now() + MINUTES_TO_DECIDE * 60_000 };
    } else {
      session.waiting.shift();
      const owed = find(REGULARS, next) ? debt(0) : debtFor(world, session, offerFor(world, session, next).price);
      session.places.push(place(next, owed));
    }
  }
}

/** Holds a place for a member, as if somebody had just left and the member were first in line and wanted to be asked. */
export function holdPlace(session: Session, memberId: number, seconds: number): void {
  leaveQueue(session, memberId);
  const leaver = session.places.find((taken) => taken.cancelledAt === null && find(REGULARS, taken.memberId));
  if (isFull(session) && leaver) leaver.cancelledAt = new Date();
  session.waiting.unshift(memberId);
  session.asked.push(memberId);
  session.heldFor = { memberId, until: Date.now() + seconds * 1000 };
}

/** The one for whom a place was held doesn't take it and leaves the queue. */
export function passTurn(session: Session): void {
  leaveQueue(session, session.heldFor!.memberId);
}

export function leaveQueue(session: Session, memberId: number): void {
  session.waiting = session.waiting.filter((id) => id !== memberId);
  session.asked = session.asked.filter((id) => id !== memberId);
  if (session.heldFor?.memberId === memberId) session.heldFor = null;
}
