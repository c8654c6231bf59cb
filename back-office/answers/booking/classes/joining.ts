import { signedIn, type MemberCall, type Route } from '../../../api.ts';
import { cents, debtReply, type Debt } from '../../../data/booking/debts.ts';
import { place, type Session } from '../../../data/booking/sessions.ts';
import { refuse, WholeReply } from '../../../reply.ts';
import { find } from '../../../world.ts';
import { discountOf, spendDiscount } from '../discounts.ts';
import { isFilledIn } from '../forms.ts';
import { agendaOf, barrierOf, hasAge, isBusy, type Appointment, type Barrier } from '../members.ts';
import { spendVoucher } from '../vouchers.ts';
import { leave } from './leaving.ts';
import { debtFor, offerFor, type Offer } from './offers.ts';
import { countPeople, isFull, placeOf, placesOf } from './places.ts';
import { leaveQueue, moveQueue, passTurn } from './queue.ts';

/** Why a class can't be booked, as the app's texts number it. */
export const JoinError = {
  GONE: 1,
  STARTED: 3,
  CANCELLED: 4,
  BOOKED: 5,
  FULL: 6,
  BUSY: 9,
  FORM: 13,
  WRONG_AGE: 21,
  ONLY_AT_CENTER: 23,
  TOO_MANY_GUESTS: 25,
  EQUIPMENT_TAKEN: 26,
  DISCOUNT: 27,
  NOT_OPEN: 28,
  HELD: 37,
} as const;
const BARRIER: Record<Barrier, number> = { payments: 17, penalty: 18, documents: 24, profile: 30 };
const WaitError = {
  GONE: 1,
  BLOCKED: 2,
  STARTED: 3,
  CANCELLED: 4,
  IN_ALREADY: 5,
  LIST_FULL: 6,
  PLACES_LEFT: 7,
  BUSY: 9,
  FORM: 8,
} as const;

const LeaveListError = { GONE: 1, NOT_WAITING: 2, GOT_PLACE: 3 } as const;
const NOT_FOUND = 4;

const isHeldForOther = ({ heldFor }: Session, memberId: number): boolean => heldFor !== null && heldFor.memberId !== memberId;

/** What keeps the member from a class, or from its waiting list when it is full; 0 when nothing does. */
export function joinError(call: MemberCall, session: Session, agenda: readonly Appointment[], barrier: Barrier | null): number {
  const { world, sender } = call;
  const now = new Date();
  const activity = find(world.activities, session.activityId);
  if (!activity) return JoinError.GONE;
  if (session.cancelled) return JoinError.CANCELLED;
  if (session.start <= now) return JoinError.STARTED;
  if (placeOf(world, session, sender.id)) return JoinError.BOOKED;
  if (!activity.bookedOnline) return JoinError.ONLY_AT_CENTER;
  if (barrier) return BARRIER[barrier];
  if (!hasAge(sender, session.start, activity.minAge, activity.maxAge)) return JoinError.WRONG_AGE;
  if (session.opensAt && session.opensAt > now) return JoinError.NOT_OPEN;
  if (isBusy(agenda, session.start, session.end)) return JoinError.BUSY;
  if (isHeldForOther(session, sender.id)) return JoinError.HELD;
  const isWaiting = session.waiting.includes(sender.id);
  return isFull(session) && !isWaiting && session.waiting.length >= session.waitingCapacity ? JoinError.FULL : 0;
}

/** The member's standing, in the calendar and on the class's own page alike. */
export function standing(call: MemberCall, session: Session, agenda: readonly Appointment[], barrier: Barrier | null) {
  const isAttending = placeOf(call.world, session, call.sender.id) !== undefined;
  const error = isAttending ? 0 : joinError(call, session, agenda, barrier);
  return {
    user_attending: isAttending,
    user_waiting: session.waiting.includes(call.sender.id),
    can_join: !isAttending && error === 0,
    errors: error || null,
  };
}

/** The class that a request is about, if the member's centre gives it. */
export const askedSession = (call: MemberCall, name = 'id_activity_calendar'): Session | undefined => {
  const session = find(call.world.sessions, call.number(name));
  const category = session && find(call.world.activities, session.activityId)?.categoryId;
  const isOwn = find(call.world.activityCategories, category ?? null)?.centerId === call.sender.centerId;
  if (!session || !isOwn) return undefined;
  moveQueue(call.world, session);
  return session;
};

interface Wishes {
  guests: number;
  unit: number | null;
}

/** Takes a place, which costs so much, and pays it with the voucher that pays by itself. */
export function takePlace({ world, sender }: MemberCall, session: Session, offer: Offer, price: number, wishes: Wishes): Debt {
  const debt = debtFor(world, session, price);
  const slots = 1 + wishes.guests;
  if (offer.automatic && offer.automatic.purchase.usesLeft >= slots) {
    spendVoucher(world, offer.automatic, session.id, slots);
    debt.voucher = offer.automatic.offer.name;
  }
  leaveQueue(session, sender.id);
  session.places.push(place(sender.id, debt, wishes));
  return debt;
}

/** Everything is checked before anything is booked. */
function join(call: MemberCall): WholeReply {
  const { world, sender } = call;
  const session = askedSession(call) ?? refuse(JoinError.GONE);
  const error = joinError(call, session, agendaOf(world, sender.id), barrierOf(call, sender));
  if (error) refuse(error);
  if (isFull(session)) refuse(JoinError.FULL);
  if (!isFilledIn(call, session.form)) refuse(JoinError.FORM);

  const guests = call.number('n_guests') || 0;
  const isRoom = countPeople(session.places) + 1 + guests <= session.capacity;
  if (!Number.isInteger(guests) || guests < 0 || guests > session.guestPrices.length || !isRoom)
    refuse(JoinError.TOO_MANY_GUESTS);
  const unit = call.number('id_equipment') || null;
  const isTaken = placesOf(world, session).some((other) => unit !== null && other.unit === unit);
  const isUnit = unit === null || (Number.isInteger(unit) && unit > 0 && unit <= (session.equipment?.quantity ?? 0));
  if (isTaken || !isUnit) refuse(JoinError.EQUIPMENT_TAKEN);
  const discount = discountOf(call, JoinError.DISCOUNT);

  const offer = offerFor(world, session, sender.id);
  const ofGuests = session.guestPrices.slice(0, guests).reduce((sum, price) => sum + price, 0);
  const price = cents(offer.price * (1 - (discount?.percentage ?? 0) / 100) + ofGuests);
  const debt = takePlace(call, session, offer, price, { guests, unit });
  spendDiscount(discount, sender.id);
  return new WholeReply({ data: {}, booking_data: { time_to_dead: debtReply(debt).time_to_dead } });
}

const WAIT_ERROR: Partial<Record<number, number>> = {
  [JoinError.STARTED]: WaitError.STARTED,
  [JoinError.CANCELLED]: WaitError.CANCELLED,
  [JoinError.BOOKED]: WaitError.IN_ALREADY,
  [JoinError.FULL]: WaitError.LIST_FULL,
  [JoinError.BUSY]: WaitError.BUSY,
};

function wait(call: MemberCall): void {
  const { world, sender } = call;
  const session = askedSession(call) ?? refuse(WaitError.GONE);
  if (session.waiting.includes(sender.id)) refuse(WaitError.IN_ALREADY);
  const error = joinError(call, session, agendaOf(world, sender.id), barrierOf(call, sender));
  const isHeld = error === JoinError.HELD;
  if (error && !isHeld) refuse(WAIT_ERROR[error] ?? WaitError.BLOCKED);
  if (!isHeld && !isFull(session)) refuse(WaitError.PLACES_LEFT);
  if (session.waiting.length >= session.waitingCapacity) refuse(WaitError.LIST_FULL);
  if (!isFilledIn(call, session.form)) refuse(WaitError.FORM);
  session.waiting.push(sender.id);
  if (call.text('automatic_enrollment') === 'false') session.asked.push(sender.id);
}

export const routes: Route[] = [
  signedIn('POST', 'activities/bookActivityCalendar.php', join),
  signedIn('POST', 'activities/bookWaitingActivityCalendar.php', wait),
  signedIn('POST', 'activities/leaveActivityCalendar.php', (call) => leave(call, askedSession(call))),

  signedIn('POST', 'activities/leaveWaitingActivityCalendar.php', (call) => {
    const session = askedSession(call) ?? refuse(LeaveListError.GONE);
    if (placeOf(call.world, session, call.sender.id)) refuse(LeaveListError.GOT_PLACE);
    if (!session.waiting.includes(call.sender.id)) refuse(LeaveListError.NOT_WAITING);
    leaveQueue(session, call.sender.id);
    moveQueue(call.world, session);
  }),

  // Only whom a place is held for can hand it on.
  signedIn('PUT', 'activities/activity-calendars/{id_activity_calendar}/waiting-lists/skip', (call) => {
    const session = askedSession(call);
    if (session?.heldFor?.memberId !== call.sender.id) refuse(NOT_FOUND);
    passTurn(session);
    moveQueue(call.world, session);
  }),
];
