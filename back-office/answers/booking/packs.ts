import { signedIn, type MemberCall, type Route } from '../../api.ts';
import { cents, debt, isHeld, paidStatus } from '../../data/booking/debts.ts';
import { PriceMode, type BookedPart, type Pack, type PackBooking, type PackPart } from '../../data/booking/packs.ts';
import { newBooking, player, slotsOf, type Resource } from '../../data/booking/resources.ts';
import { place, type Session } from '../../data/booking/sessions.ts';
import { dayText, timeText } from '../../dates.ts';
import { refuse, refuseInData, refuseWithStatus } from '../../reply.ts';
import { find, type World } from '../../world.ts';
import { sessionName } from './classes/names.ts';
import { countPeople, placeOf } from './classes/places.ts';
import { bookingsAt, categoryOfResource } from './courts/courts.ts';
import { barrierOf, type Barrier } from './members.ts';

/** Packs use the app's general error texts. */
const PackError = { NOT_FOUND: 4, FULL: 6, NOT_ALLOWED: 7, INVALID: 24 } as const;
const BARRIER: Record<Barrier, number> = {
  payments: 25,
  penalty: 26,
  documents: PackError.NOT_ALLOWED,
  profile: PackError.NOT_ALLOWED,
};

const times = ({ start, end }: { start: Date; end: Date }) => ({ start_time: timeText(start), end_time: timeText(end) });

const priceReply = ({ price, priceMode }: PackPart) => ({ price, price_per_user_or_total_price: priceMode });

const askedPack = ({ world, sender }: MemberCall, id: number): Pack | undefined => {
  const pack = find(world.packs, id);
  return find(world.packCategories, pack?.categoryId ?? null)?.centerId === sender.centerId ? pack : undefined;
};

function packReply(call: MemberCall, pack: Pack) {
  const { world } = call;
  return {
    id: pack.id,
    id_category: pack.categoryId,
    name: pack.name,
    min_users: pack.minUsers,
    max_users: pack.maxUsers,
    allow_deposit: pack.deposit > 0,
    deposit_percentage: pack.deposit,
    description: pack.description,
    image: call.picture(pack.image),
    approx_duration: pack.hours,
    activities: pack.activities.map((part) => {
      const { name, categoryId, description } = find(world.activities, part.id)!;
      const category = find(world.activityCategories, categoryId)!;
      return { id_activity: part.id, name, category_name: category.name, description, ...priceReply(part) };
    }),
    facilities_categories: pack.resources.map((part) => {
      const resource = find(world.resources, part.id)!;
      const { name, description } = resource;
      return {
        id_facility: part.id,
        name,
        category_name: categoryOfResource(world, resource).name,
        description,
        ...priceReply(part),
      };
    }),
    pos_items: pack.items.map((part) => ({ id_item: part.id, name: part.name, image: '', ...priceReply(part) })),
  };
}

const freePlaces = ({ capacity, places }: Session): number => capacity - countPeople(places);

/** The sessions of a day that a pack can take: none in which the member has a place already. */
const sessionsOn = ({ world, sender }: MemberCall, day: string, activityId: number): Session[] =>
  world.sessions.filter(
    (session) =>
      session.activityId === activityId &&
      !session.cancelled &&
      dayText(session.start) === day &&
      session.start > new Date() &&
      !placeOf(world, session, sender.id),
  );

/** When a resource is free for its usual time. */
function freeHours(world: World, resource: Resource, day: string) {
  const category = categoryOfResource(world, resource);
  const [length] = category.lengths;
  const slots = slotsOf(category, length, new Date(`${day}T00:00`)).filter(
    ({ start, end }) => start > new Date() && bookingsAt(world, resource.id, start, end).length === 0,
  );
  return { minutes: length.minutes, hours: slots.map(({ from }) => from), slots };
}

function resourcesAvailability(call: MemberCall) {
  const { world } = call;
  const pack = askedPack(call, call.number('idPack')) ?? refuseWithStatus(404);
  const resources = pack.resources.map(({ id }) => find(world.resources, id)!);
  const categories = new Set(resources.map((resource) => categoryOfResource(world, resource)));
  return {
    facilities_categories: [...categories].map((category) => ({
      id_category_facility: category.id,
      name: category.name,
      facilities: resources
        .filter(({ categoryId }) => categoryId === category.id)
        .map((resource) => {
          const { hours, minutes } = freeHours(world, resource, call.text('date'));
          return { id_facility: resource.id, name_facility: resource.name, available_hours: hours, duration: minutes };
        }),
    })),
  };
}

const costOf = ({ price, priceMode }: { price: number; priceMode: number }, count: number): number =>
  priceMode === PriceMode.PER_USER ? price * count : price;

function priceOf({ activities, resources, items }: PackBooking): number {
  const parts = [...activities, ...resources].map((part) => costOf(part, part.users));
  return cents([...parts, ...items.map((item) => costOf(item, item.quantity))].reduce((sum, price) => sum + price, 0));
}

/** A list that travels as JSON inside a form. */
function readRows(text: string): Record<string, number | string>[] {
  try {
    const rows: unknown = JSON.parse(text || '[]');
    return Array.isArray(rows) ? (rows as Record<string, number | string>[]) : refuseInData(PackError.INVALID);
  } catch {
    return refuseInData(PackError.INVALID);
  }
}

const isCount = (count: number, most: number): boolean => Number.isInteger(count) && count > 0 && count <= most;

/** Everything is checked before anything is booked. */
function book(call: MemberCall) {
  const { world, sender } = call;
  const pack = askedPack(call, call.number('id_pack')) ?? refuseInData(PackError.NOT_FOUND);
  const barrier = barrierOf(call, sender);
  if (barrier) refuseInData(BARRIER[barrier]);
  const users = call.number('num_users');
  if (!isCount(users, pack.maxUsers) || users < pack.minUsers) refuseInData(PackError.INVALID);
  const day = call.text('date');

  const activities = readRows(call.text('activities')).map((row): BookedPart => {
    const session = find(world.sessions, Number(row['id_activity_calendar']));
    const part = find(pack.activities, session?.activityId ?? null);
    const count = Number(row['num_users']);
    if (!session || !part || !sessionsOn(call, day, part.id).includes(session) || !isCount(count, users))
      refuseInData(PackError.INVALID);
    if (freePlaces(session) < count) refuseInData(PackError.FULL);
    return { ...part, id: session.id, name: sessionName(world, session), start: session.start, end: session.end, users: count };
  });
  const courts = readRows(call.text('facilities')).map((row) => {
    const resource = find(world.resources, Number(row['id_facility']));
    const part = find(pack.resources, resource?.id ?? null);
    const count = Number(row['num_users']);
    if (!resource || !part || !isCount(count, users)) refuseInData(PackError.INVALID);
    const slot =
      freeHours(world, resource, day).slots.find(({ from }) => from === row['start_time']) ?? refuseInData(PackError.FULL);
    return { part: { ...part, name: resource.name, start: slot.start, end: slot.end, users: count }, resourceId: resource.id };
  });
  const items = readRows(call.text('pos_items')).map((row) => {
    const item = find(pack.items, Number(row['id_pos_item'])) ?? refuseInData(PackError.INVALID);
    const quantity = Number(row['quantity']);
    return isCount(quantity, 100) ? { ...item, quantity } : refuseInData(PackError.INVALID);
  });
  const parts = [...activities, ...courts.map(({ part }) => part)];
  const isTwice = new Set(parts.map(({ id, start }) => `${id} ${start.getTime()}`)).size < parts.length;
  if (parts.length === 0 || isTwice) refuseInData(PackError.INVALID);

  const id = Math.max(...world.packBookings.map((booking) => booking.id)) + 1;
  const firstCourt = Math.max(...world.resourceBookings.map((booking) => booking.id)) + 1;
  const booking: PackBooking = {
    id,
    packId: pack.id,
    memberId: sender.id,
    name: pack.name,
    start: new Date(Math.min(...parts.map(({ start }) => start.getTime()))),
    end: new Date(Math.max(...parts.map(({ end }) => end.getTime()))),
    users,
    debt: debt(0),
    activities,
    resources: courts.map(({ part }, index) => ({ ...part, id: firstCourt + index })),
    items,
    cancelledAt: null,
  };
  const price = priceOf(booking);
  booking.debt = debt(price, { deposit: cents((price * pack.deposit) / 100) });
  for (const part of activities) {
    const taken = place(sender.id, debt(0), { guests: part.users - 1, packId: id });
    find(world.sessions, part.id)!.places.push(taken);
  }
  for (const [index, { part, resourceId }] of courts.entries()) {
    const players = [player(sender.id, debt(0))];
    world.resourceBookings.push(newBooking(firstCourt + index, resourceId, [part.start, part.end], players, { packId: id }));
  }
  world.packBookings.push(booking);
  return { id_booking: id };
}

function partReply(part: BookedPart) {
  return { ...times(part), num_users: part.users, price_type: part.priceMode };
}

const bookingReply = (booking: PackBooking) => ({
  id: booking.id,
  id_pack: booking.packId,
  name: booking.name,
  paid_status: paidStatus(booking.debt),
  date: dayText(booking.start),
  ...times(booking),
  num_users: booking.users,
  amount: booking.debt.price,
  amount_paid: booking.debt.paid,
  deleted: booking.cancelledAt !== null,
  items: {
    activities: booking.activities.map((part) => ({
      id_activity_calendar: part.id,
      activity_name: part.name,
      ...partReply(part),
    })),
    bookings: booking.resources.map((part) => ({ id: part.id, facility_name: part.name, ...partReply(part) })),
    pos_items: booking.items.map(({ id, name, price, priceMode, quantity }) => ({
      id_item: id,
      name,
      amount: price,
      price_type: priceMode,
      quantity,
      image: '',
    })),
  },
});

const askedBooking = (call: MemberCall): PackBooking | undefined => {
  const booking = find(call.world.packBookings, call.number('idPackBooking'));
  return booking?.memberId === call.sender.id ? booking : undefined;
};

/** Only a booking that isn't paid yet can change. A cancelled one can too, as long as its payment is pending. */
function editableBooking(call: MemberCall): PackBooking {
  const booking = askedBooking(call) ?? refuse(PackError.NOT_FOUND);
  const status = paidStatus(booking.debt);
  const isOpen = status === 2 || status === 3 || (status === 0 && booking.cancelledAt === null);
  if (!isOpen) refuse(PackError.NOT_ALLOWED);
  return booking;
}

function updatePrice(world: World, booking: PackBooking): void {
  booking.debt.price = priceOf(booking);
  booking.debt.deposit = cents((booking.debt.price * find(world.packs, booking.packId)!.deposit) / 100);
}

/** How many come is no matter of payment. */
function changeUsers(call: MemberCall): void {
  const booking = askedBooking(call) ?? refuse(PackError.NOT_FOUND);
  if (booking.cancelledAt) refuse(PackError.NOT_ALLOWED);
  const { minUsers, maxUsers } = find(call.world.packs, booking.packId)!;
  const users = call.number('num_users');
  if (!isCount(users, maxUsers) || users < minUsers) refuse(PackError.INVALID);
  booking.users = users;
}

/** One part of a booking gets another number: of people, or of pieces for a product. */
function changePart(call: MemberCall): void {
  const { world } = call;
  const booking = editableBooking(call);
  const read = (name: string, id: string, count: string): [id: number, count: number] => {
    const row = readRows(`[${call.text(name)}]`)[0];
    return [Number(row[id]), Number(row[count])];
  };
  if (call.has('pos_item')) {
    const [id, quantity] = read('pos_item', 'id_item', 'num_items');
    const item = find(booking.items, id);
    if (!item || !isCount(quantity, 100)) refuse(PackError.INVALID);
    item.quantity = quantity;
  } else {
    const isActivity = call.has('activity');
    const [id, users] = isActivity
      ? read('activity', 'id_activity_calendar', 'num_assistants')
      : read('facility', 'id_booking', 'num_assistants');
    const part = find(isActivity ? booking.activities : booking.resources, id);
    if (!part || !isCount(users, booking.users)) refuse(PackError.INVALID);
    const session = isActivity ? find(world.sessions, id) : undefined;
    if (session && freePlaces(session) < users - part.users) refuse(PackError.FULL);
    const taken = session?.places.find(({ packId }) => packId === booking.id);
    if (taken) taken.guests = users - 1;
    part.users = users;
  }
  updatePrice(world, booking);
}

export const routes: Route[] = [
  signedIn('GET', 'packs/categories', ({ world, sender }) => ({
    categories: world.packCategories.filter(({ centerId }) => centerId === sender.centerId).map(({ id, name }) => ({ id, name })),
  })),

  signedIn('GET', 'packs/packs', (call) => ({
    packs: call.world.packs.filter(({ id }) => askedPack(call, id)).map((pack) => packReply(call, pack)),
  })),

  signedIn('GET', 'packs/pack/{idPack}', (call) =>
    packReply(call, askedPack(call, call.number('idPack')) ?? refuseWithStatus(404)),
  ),

  signedIn('GET', 'packs/pack/{idPack}/activities/availability', (call) => {
    const pack = askedPack(call, call.number('idPack')) ?? refuseWithStatus(404);
    return {
      activities: pack.activities.map(({ id }) => ({
        id_activity: id,
        activity_name: find(call.world.activities, id)!.name,
        activities_calendar: sessionsOn(call, call.text('date'), id).map((session) => ({
          id_activity_calendar: session.id,
          ...times(session),
          available_users: freePlaces(session),
        })),
      })),
    };
  }),

  signedIn('GET', 'packs/pack/{idPack}/facilities/availability', resourcesAvailability),

  // The list itself is the data.
  signedIn('GET', 'packs/user/{idUser}/bookings', ({ world, sender }) =>
    world.packBookings
      .filter(({ memberId, cancelledAt, debt: owed }) => memberId === sender.id && cancelledAt === null && isHeld(owed))
      .map(bookingReply),
  ),

  signedIn('GET', 'packs/booking/{idPackBooking}', (call) => bookingReply(askedBooking(call) ?? refuseWithStatus(404))),
  signedIn('POST', 'packs/booking', book),
  signedIn('PUT', 'packs/booking/{idPackBooking}', changeUsers),
  signedIn('PUT', 'packs/booking/{idPackBooking}/related', changePart),
];
