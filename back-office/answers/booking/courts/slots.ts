/*
 * Shows which court slots can be booked, what they cost, and books them. A request's category,
 * start and end become a Wish only if they match a slot that the category really has; then come
 * the court, the slot's state and the players. The error functions return 0 when nothing is wrong,
 * and the preview in conditions shares them with book. Availability goes through bookingsAt, so
 * looking at the schedule can itself cancel unpaid bookings and free their courts. In book, all
 * refusals come before the first change to the world.
 */
import { signedIn, type MemberCall, type Route } from '../../../api.ts';
import { cents, debt, debtReply, debtToPaySoon } from '../../../data/booking/debts.ts';
import {
  newBooking,
  player,
  slotsOf,
  type Resource,
  type ResourceCategory,
  type SlotLength,
} from '../../../data/booking/resources.ts';
import type { Member } from '../../../data/members.ts';
import { at, dayText, stamp } from '../../../dates.ts';
import { refuse, refuseInData, refuseWithStatus, WholeReply } from '../../../reply.ts';
import { find, type World } from '../../../world.ts';
import { discountOf, spendDiscount } from '../discounts.ts';
import { isFilledIn } from '../forms.ts';
import { agendaOf, barrierOf, isBusy, type Barrier } from '../members.ts';
import { worthwhileVouchers } from '../vouchers.ts';
import { bookingsAt, isKept, isPlaying } from './courts.ts';
import { memberOf, newGuests, partOf, readPlayers, shareOut } from './players.ts';

const HOUR = 3_600_000;
const DAYS_OPEN = 14;
const EDIT_HOURS = 2;
/** Nobody books more courts than that for one day. */
const MAX_A_DAY = 2;
const MUST_NAME_ALL = 2;

const Unavailable = { OCCUPIED: 1, NOT_YET: 2, CLOSED: 3 } as const;
const Booked = { NOTHING: 0, PARTLY: 1, WHOLE: 2 } as const;

/** Why a slot can't be booked, as the app's texts number it. */
const BookError = {
  GONE: 1,
  BLOCKED: 2,
  PAST: 3,
  CLOSED: 4,
  TAKEN: 5,
  TOO_MANY: 6,
  DISCOUNT: 8,
  BUSY: 9,
  ENOUGH_FOR_DAY: 10,
  FORM: 13,
  TOO_FEW: 15,
  OTHER_BUSY: 16,
  NOT_OPEN: 20,
} as const;
const BARRIER: Record<Barrier, number> = { payments: 17, penalty: 18, documents: BookError.BLOCKED, profile: BookError.BLOCKED };

interface Period {
  start: Date;
  end: Date;
}

/**
 * A category of another centre gets the same 404 as one that doesn't exist.
 */
function askedCategory({ world, sender }: MemberCall, id: number): ResourceCategory {
  const category = find(world.resourceCategories, id);
  return category?.centerId === sender.centerId ? category : refuseWithStatus(404);
}

const bookable = ({ resources }: World, { id }: ResourceCategory): Resource[] =>
  resources.filter(({ categoryId, bookableOnline }) => categoryId === id && bookableOnline);

/**
 * Only the start counts, and the end of the closed day is excluded. A slot that begins before a
 * closed day and runs into it isn't closed.
 */
const isClosed = ({ closedDays }: Resource, { start }: Period): boolean =>
  closedDays.some((day) => at(day) <= start && start < at(day + 1));

/**
 * Slots open at 8:00 local time, 14 calendar days ahead. Date rolls a day below 1 into the month
 * before: 3 April gives day -11, which is 20 March.
 */
const opensAt = ({ start }: Period): Date => new Date(start.getFullYear(), start.getMonth(), start.getDate() - DAYS_OPEN, 8);

/** Until then the players can be changed. */
export const editLimit = ({ start }: Period): Date => new Date(start.getTime() - EDIT_HOURS * HOUR);

/**
 * Null means bookable. The order matters when several reasons hold: a taken court says so even on
 * a closed day or before the slot opens.
 */
function unavailableReason(world: World, resource: Resource, period: Period): number | null {
  if (bookingsAt(world, resource.id, period.start, period.end).length > 0) return Unavailable.OCCUPIED;
  if (isClosed(resource, period)) return Unavailable.CLOSED;
  return opensAt(period) > new Date() ? Unavailable.NOT_YET : null;
}

function bookedStatus({ world, sender }: MemberCall, resources: Resource[], { start, end }: Period): number {
  const own = resources.flatMap(({ id }) => bookingsAt(world, id, start, end)).filter((booking) => isPlaying(booking, sender.id));
  if (own.length === 0) return Booked.NOTHING;
  // WHOLE needs a single booking that covers the slot. A booking from 18:00 to 19:00 covers only
  // part of a slot from 18:00 to 19:30, and two bookings that cover it between them still count as
  // PARTLY.
  return own.some((booking) => booking.start <= start && booking.end >= end) ? Booked.WHOLE : Booked.PARTLY;
}

function schedule(call: MemberCall) {
  const { world } = call;
  const category = askedCategory(call, call.number('id_category'));
  const resources = bookable(world, category);
  // Months in Date start at 0, hence the subtraction below.
  const [year, month, day] = call.text('date').split('-').map(Number);
  const slots = (length: SlotLength) =>
    slotsOf(category, length, new Date(year, month - 1, day))
      .filter(({ start }) => start > new Date())
      .map(({ date, from, to, ...period }) => ({
        date,
        from,
        to,
        available: resources.filter((resource) => unavailableReason(world, resource, period) === null).length,
        total: resources.length,
        facility_booked_by_user: bookedStatus(call, resources, period),
      }));
  // A category with one length answers with a bare list of slots; with more, the slots are grouped
  // by length.
  const [only, ...more] = category.lengths;
  if (more.length === 0) return { slots: slots(only) };
  return {
    schedule: category.lengths.map((length) => ({
      slotId: length.id,
      duration: length.minutes,
      name: length.name,
      slots: slots(length),
    })),
  };
}

/**
 * With a "T" and no offset, a date and time is read as local time. Text that can't be read gives
 * an invalid date, whose time is NaN and so equals no slot in readWish.
 */
const readMoment = (text: string): Date => new Date(text.trim().replace(' ', 'T'));

/** What a member wants to book, when there is such a slot at all. */
interface Wish {
  category: ResourceCategory;
  period: Period;
  length: SlotLength;
}

/**
 * The times must match a slot to the millisecond, so a client can't make up its own start or
 * length. Without a slot id, given as 0 or as no number, the first length that fits is taken. A
 * category that isn't booked online gives undefined, just like a slot that doesn't exist.
 */
function readWish(call: MemberCall, from: string, to: string): Wish | undefined {
  const category = askedCategory(call, call.number('id_category'));
  const period = { start: readMoment(from), end: readMoment(to) };
  const wanted = call.number('id_calendar_slot') || null;
  const length = category.lengths.find(
    (candidate) =>
      (wanted === null || candidate.id === wanted) &&
      slotsOf(category, candidate, period.start).some(
        ({ start, end }) => start.getTime() === period.start.getTime() && end.getTime() === period.end.getTime(),
      ),
  );
  return length && category.bookedOnline ? { category, period, length } : undefined;
}

/**
 * A slot of 20 in a category for at most 4 costs 5 each, however many really play.
 */
const personalPrice = ({ category, length }: Wish): number => partOf(category, length);

function resourcesOfSlot(call: MemberCall) {
  const { world, sender } = call;
  const date = call.text('date');
  const wish = readWish(call, `${date} ${call.text('from')}`, `${date} ${call.text('to')}`) ?? refuse(BookError.GONE);
  const { category, period, length } = wish;
  const opening = opensAt(period);
  return {
    available_date: opening > new Date() ? stamp(opening) : null,
    facilities: bookable(world, category).map((resource) => {
      const taken = bookingsAt(world, resource.id, period.start, period.end);
      // This finds a booking that leaves some of the slot free. For a slot from 18:00 to 19:30, a
      // booking from 18:30 to 19:30 counts, and its times are sent along.
      const partly = taken.find(({ start, end }) => start > period.start || end < period.end);
      return {
        id_facility: resource.id,
        name: resource.name,
        edit_users_limit_timestamp: stamp(editLimit(period)),
        price: length.price,
        worthwhile_vouchers: worthwhileVouchers(world, personalPrice(wish), 'BOOKING'),
        unavailable_reason: unavailableReason(world, resource, period),
        id_booking: taken.find((booking) => isPlaying(booking, sender.id))?.id ?? 0,
        ...(partly && { partially_booked_timestamps: { start_time: stamp(partly.start), end_time: stamp(partly.end) } }),
      };
    }),
  };
}

/**
 * Searching among the category's bookable courts means that a valid court id of another category
 * isn't accepted.
 */
const askedResource = (call: MemberCall, { category }: Wish): Resource | undefined =>
  bookable(call.world, category).find(({ id }) => id === call.number('id_facility'));

/**
 * The past is tested first, since unavailableReason knows nothing of it.
 */
function slotError({ world }: MemberCall, resource: Resource, period: Period): number {
  if (period.start <= new Date()) return BookError.PAST;
  const reason = unavailableReason(world, resource, period);
  if (reason === Unavailable.CLOSED) return BookError.CLOSED;
  if (reason === Unavailable.NOT_YET) return BookError.NOT_OPEN;
  return reason === null ? 0 : BookError.TAKEN;
}

function playerError(call: MemberCall, member: Member, { start, end }: Period): number {
  const barrier = barrierOf(call, member);
  if (barrier) return BARRIER[barrier];
  // This compares objects, not ids, so the sender must be the very object that memberOf finds in
  // the world.
  const isSender = member === call.sender;
  if (isBusy(agendaOf(call.world, member.id), start, end)) return isSender ? BookError.BUSY : BookError.OTHER_BUSY;
  // The daily limit counts courts that the member booked, not those they merely play on. Unpaid
  // bookings that have lapsed drop out through isKept.
  const sameDay = call.world.resourceBookings.filter(
    (booking) => booking.ownerId === member.id && dayText(booking.start) === dayText(start) && isKept(call.world, booking),
  );
  // With two kept bookings that day the sender can't book a third. Players they bring aren't held
  // to the limit.
  return isSender && sameDay.length >= MAX_A_DAY ? BookError.ENOUGH_FOR_DAY : 0;
}

/** What the slot would cost the sender, or another player whom the sender wants to add. */
function conditions(call: MemberCall) {
  const { world, sender } = call;
  const wish = readWish(call, call.text('start_timestamp'), call.text('end_timestamp')) ?? refuseInData(BookError.GONE);
  const { period, length } = wish;
  const resource = askedResource(call, wish) ?? refuseInData(BookError.GONE);
  const member = memberOf(call, call.number('id_user')) ?? refuseInData(BookError.BLOCKED);
  // When the sender adds somebody to a court they already booked, slotError would call it taken by
  // their own booking. The slot is therefore not checked then, but the player still is.
  const isOwnBooking = bookingsAt(world, resource.id, period.start, period.end).some(({ ownerId }) => ownerId === sender.id);
  const error = (isOwnBooking ? 0 : slotError(call, resource, period)) || playerError(call, member, period);
  if (error) refuseInData(error);
  return {
    can_book: true,
    total_price: length.price,
    personal_price: personalPrice(wish),
    total_paid: 0,
    resource_description: resource.description,
  };
}

/** Everything is checked before anything is booked. */
function book(call: MemberCall): WholeReply {
  const { world, sender } = call;
  const date = call.text('date');
  const wish = readWish(call, `${date} ${call.text('from')}`, `${date} ${call.text('to')}`) ?? refuse(BookError.GONE);
  const { category, period, length } = wish;
  const resource = askedResource(call, wish) ?? refuse(BookError.GONE);
  const { ids, guests } = readPlayers(call);
  // The sender goes first, whether or not the request names them, because shareOut and the reply
  // treat the first player as the one who booked. Removing their id from the rest avoids a second
  // share.
  const members = [sender.id, ...ids.filter((id) => id !== sender.id)].map(
    (id) => memberOf(call, id) ?? refuse(BookError.BLOCKED),
  );
  // A problem with the slot comes before one with a player, and among players the first in order
  // decides.
  const error = slotError(call, resource, period) || members.map((member) => playerError(call, member, period)).find(Boolean);
  if (error) refuse(error);
  const people = members.length + guests;
  if (!Number.isInteger(guests) || guests < 0 || people > category.maxUsers) refuse(BookError.TOO_MANY);
  if (category.naming === MUST_NAME_ALL && people < category.minUsers) refuse(BookError.TOO_FEW);
  if (!isFilledIn(call, category.form)) refuse(BookError.FORM);
  // This can still refuse the booking, so it stands before any change; the code is used up only
  // further down.
  const discount = discountOf(call, BookError.DISCOUNT);

  const players = [...members.map(({ id }) => player(id, debt(0))), ...newGuests(world, guests, sender.id)];
  // The discount applies to the booker's own part, which is the full price when they are alone.
  // With a price of 20, a part of 5 and 50 percent off, a group pays 17.50 in total and a lone
  // player 10.
  const ownPart = people === 1 ? length.price : personalPrice(wish);
  const price = cents(length.price - (ownPart * (discount?.percentage ?? 0)) / 100);
  // Only a lone booker can pay a deposit, and only when the price exceeds it. With a deposit of 5,
  // a price of 20 asks for 5, while a price of 4 sets none.
  const terms = { deposit: people === 1 && price > category.deposit ? category.deposit : 0 };
  // Each player gets a debt of their own at 0; shareOut then fills in the prices, so it has to
  // come after this.
  for (const one of players) one.debt = category.paidOnline ? debtToPaySoon(0, terms) : debt(0, terms);
  // With 17.50 for four, the three others pay 5 each and the booker is left with 2.50.
  shareOut(price, personalPrice(wish), players, players.slice(1));
  spendDiscount(discount, sender.id);
  // Cancelled bookings are only marked and stay in the list, so their ids aren't given out again.
  const id = Math.max(...world.resourceBookings.map((booking) => booking.id)) + 1;
  world.resourceBookings.push(newBooking(id, resource.id, [period.start, period.end], players));
  return new WholeReply({ data: {}, booking_data: { id_booking: id, time_to_dead: debtReply(players[0].debt).time_to_dead } });
}

export const routes: Route[] = [
  signedIn('POST', 'categories/getSchedule.php', (call) => ({ schedule_with_all_category_slots: schedule(call) })),
  signedIn('POST', 'categories/getFacilitiesSchedule.php', resourcesOfSlot),
  signedIn('POST', 'bookings/getUserConditionsForFacilityBooking.php', conditions, true),

  signedIn('POST', 'bookings/getGuestsPriceForFacilityBooking.php', (call) => {
    // The price depends on the category and length alone, so no court is needed here.
    const wish = readWish(call, call.text('start_timestamp'), call.text('end_timestamp')) ?? refuseInData(BookError.GONE);
    return { personal_price: personalPrice(wish) };
  }),

  signedIn('POST', 'bookings/setBooking.php', book),
];
