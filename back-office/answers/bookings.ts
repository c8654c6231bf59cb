/*
 * Answers what a member has booked, sorted into future, past and cancelled, and lists the
 * categories and facilities of a center. Classes, courses, courts and packs are kept in separate
 * lists of the world, so each answer filters those it needs, gives them a common shape with a
 * type, and then joins or groups them. Dates leave as stamps, and sorting and paging compare those
 * texts. Nothing here changes the world.
 */
import { open, signedIn, type Call, type MemberCall, type Route } from '../api.ts';
import { debtReply, due, isHeld, paidStatus } from '../data/debts.ts';
import { fullName } from '../data/members.ts';
import type { Player, ResourceBooking } from '../data/resources.ts';
import { stamp } from '../dates.ts';
import { find } from '../world.ts';
import { categoryOf, nameOf, placeOf, sessionReply } from './activities.ts';

/**
 * How many past bookings one answer holds; the app asks for older ones with a timestamp.
 */
const PAGE = 10;

/**
 * Has to hold before resourceReply is called, which expects the sender among the players.
 */
const isPlaying = ({ players }: ResourceBooking, memberId: number): boolean =>
  players.some((player) => player.memberId === memberId);

/** A court is kept as long as everybody may still pay. */
const isKept = ({ players, cancelledAt }: ResourceBooking): boolean =>
  cancelledAt === null && players.every(({ debt }) => isHeld(debt));

/**
 * Describes one player with their own share of the price; what the others on the booking owe is
 * not counted in.
 */
function playerReply(call: Call, { memberId, hostedBy, debt }: Player) {
  const member = find(call.world.members, memberId)!;
  return {
    id_user: memberId,
    hosted_by: hostedBy,
    full_name: fullName(member),
    avatar: call.avatar(member),
    price: debt.price,
    total_paid: debt.paid,
    total_due_to_pay: due(debt),
    paid: paidStatus(debt),
  };
}

function resourceReply(call: MemberCall, { id, resourceId, start, end, players }: ResourceBooking) {
  const resource = find(call.world.resources, resourceId)!;
  // Only holds for a booking the sender plays in. The callers filter with isPlaying first; without
  // that, reading own.debt below would throw.
  const own = players.find(({ memberId }) => memberId === call.sender.id)!;
  // The booking lists all players, but the debt fields spread at the end are the sender's own. The
  // past bookings take their status from the paid field among them.
  return {
    id_booking: id,
    category_name: find(call.world.resourceCategories, resource.categoryId)!.name,
    facility_name: resource.name,
    start_timestamp: stamp(start),
    end_timestamp: stamp(end),
    users_on_booking: players.map((player) => playerReply(call, player)),
    ...debtReply(own.debt),
  };
}

/**
 * Compares texts, which gives the order in time because stamps sort that way. Swapping the
 * arguments, as the past bookings do, puts the newest first.
 */
const byStart = (one: { start_timestamp: string }, other: { start_timestamp: string }): number =>
  one.start_timestamp.localeCompare(other.start_timestamp);

function futureBookings(call: MemberCall) {
  const { world, sender } = call;
  // Taken once, so that all the lists below are cut at the same moment.
  const now = new Date();
  // Goes by the end and not the start, so a class that is under way still counts as a future
  // booking.
  const sessions = world.sessions
    .filter(({ end }) => end > now)
    .flatMap((session) => {
      const place = placeOf(session, sender.id);
      if (!place) return [];
      // The order of the spreads matters: the fields written after them replace those of the same
      // name. So price leaves as text with two decimals, 7.5 as "7.50".
      return {
        ...sessionReply(call, session),
        ...debtReply(place.debt),
        id: session.id,
        type: 'activity',
        course: session.courseId !== null,
        category_name: categoryOf(call, session),
        price: place.debt.price.toFixed(2),
      };
    });
  // A course is one entry from its first to its last day, next to its single sessions, which are
  // marked with course: true above.
  const courses = world.courses
    .filter((course) => course.last > now && placeOf(course, sender.id))
    .map(({ id, name, first, last }) => ({
      id,
      type: 'course',
      name,
      start_timestamp: stamp(first),
      end_timestamp: stamp(last),
    }));
  // A booking that was cancelled, or where one player's debt no longer holds the court, drops out
  // for all of its players.
  const resources = world.resourceBookings
    .filter((booking) => booking.end > now && isKept(booking) && isPlaying(booking, sender.id))
    .map((booking) => {
      const reply = resourceReply(call, booking);
      const users = booking.players.length;
      return { ...reply, id: booking.id, type: 'resource', name: reply.facility_name, cancelled: false, users_in_booking: users };
    });
  // Only the sessions where the sender is on the waiting list; these are kept apart from the
  // bookings and are neither sorted nor limited.
  const waiting = world.sessions
    .filter(({ end, waiting: list }) => end > now && list.includes(sender.id))
    .map((session) => ({ ...sessionReply(call, session), time_to_dead: 0 }));
  // Cut after sorting, so a limit of 5 leaves the five that start soonest. A limit of 0 becomes
  // undefined, with which slice keeps everything. Without the flag the spread of false adds no
  // field.
  return {
    bookings: [...sessions, ...courses, ...resources].sort(byStart).slice(0, call.number('limit') || undefined),
    ...(call.flag('include_waiting_list') && { in_waiting_list: waiting }),
  };
}

function pastBookings(call: MemberCall) {
  const { world, sender } = call;
  // The app pages backwards by sending the start of the oldest booking it has; without a timestamp
  // the list begins at the present moment.
  const before = call.text('timestamp') || stamp(Date.now());
  const sessions = world.sessions.flatMap((session) => {
    const place = placeOf(session, sender.id);
    if (!place) return [];
    // Sessions of a course count one by one here, with the type "course"; there is no separate
    // entry for the course as a whole.
    return {
      ...sessionReply(call, session),
      id: session.id,
      type: session.courseId === null ? 'activity' : 'course',
      name: nameOf(call, session),
      attendance: true,
      status: paidStatus(place.debt),
      total_due_to_pay: due(place.debt),
      voucher_name: place.debt.voucher,
    };
  });
  const resources = world.resourceBookings
    .filter((booking) => isKept(booking) && isPlaying(booking, sender.id))
    .map((booking) => {
      const reply = resourceReply(call, booking);
      // Taken from the debt fields in the reply, so it is the sender's own payment status, as for
      // the sessions above.
      return { ...reply, id: booking.id, type: 'resource', name: reply.facility_name, attendance: true, status: reply.paid };
    });
  // Both conditions are needed: the start places a booking on the asked page, the end leaves out
  // what is still going on. With 23 past bookings at different times, three calls bring 10, 10 and
  // 3.
  return {
    bookings: [...sessions, ...resources]
      .filter(({ end_timestamp, start_timestamp }) => start_timestamp < before && end_timestamp < stamp(Date.now()))
      .sort((one, other) => byStart(other, one))
      .slice(0, PAGE),
  };
}

function cancelledBookings(call: MemberCall) {
  const { world, sender } = call;
  // As text, "9" comes after a stamp of any year before 9000, so without a timestamp nothing is
  // cut off, bookings cancelled ahead of their day included.
  const before = call.text('timestamp') || '9';
  const isAsked = ({ start }: { start: Date }): boolean => stamp(start) < before;
  // In a class each place is cancelled by itself, so the sender's own is looked up; a court or
  // pack is cancelled as a whole. Status and amount due are set to 0 after the spread, replacing
  // what the debt would say.
  return {
    activity_bookings: world.sessions
      .filter(
        (session) =>
          isAsked(session) && session.places.some(({ memberId, cancelledAt }) => memberId === sender.id && cancelledAt),
      )
      .map((session) => ({ ...sessionReply(call, session), id: session.id, type: 'activity', status: 0, total_due_to_pay: 0 })),
    facility_bookings: world.resourceBookings
      .filter((booking) => isAsked(booking) && booking.cancelledAt && isPlaying(booking, sender.id))
      .map((booking) => ({ ...resourceReply(call, booking), id: booking.id, type: 'facility', status: 0, total_due_to_pay: 0 })),
    pack_bookings: world.packBookings
      .filter((booking) => isAsked(booking) && booking.cancelledAt && booking.memberId === sender.id)
      .map(({ id, name, start, end, debt }) => ({
        type: 'pack',
        pack_booking_id: id,
        pack_name: name,
        start_timestamp: stamp(start),
        end_timestamp: stamp(end),
        price: debt.price,
        paid: paidStatus(debt),
      })),
  };
}

/**
 * The first two differ in breadth: getBookings returns only the courts among the future bookings,
 * without limit or sorting.
 */
export const routes: Route[] = [
  signedIn('POST', 'users/getUserFutureBookings.php', futureBookings),

  signedIn('POST', 'users/getBookings.php', (call) => ({
    bookings: call.world.resourceBookings
      .filter((booking) => booking.end > new Date() && isKept(booking) && isPlaying(booking, call.sender.id))
      .map((booking) => resourceReply(call, booking)),
  })),

  signedIn('POST', 'bookings/getAllTypePastBookings.php', pastBookings),
  signedIn('POST', 'users/getUserCancelledBookings.php', cancelledBookings),

  open('POST', 'categories/getCategories.php', (call) => {
    const { world } = call;
    const centerId = call.center().id;
    // Generic, so that each of the three lists keeps its own type and the fields picked below stay
    // checked.
    const own = <T extends { centerId: number }>(list: T[]): T[] => list.filter((category) => category.centerId === centerId);
    // Ids are unique only together with the type, as each kind has its own list. Courts send their
    // id and numbers of users as texts, the other two send numbers.
    return {
      categories: [
        ...own(world.activityCategories).map(({ id, name, image, monthly }) => ({
          type: 'activity',
          id,
          name,
          image: call.picture(image),
          show_online: 1,
          default_view: monthly ? 1 : 0,
        })),
        ...own(world.courseCategories).map(({ id, name, parentId }) => ({
          type: 'course',
          id,
          name,
          parent_id: parentId,
          online: 1,
        })),
        ...own(world.resourceCategories).map(({ id, name, image, notes, minUsers, maxUsers }) => ({
          type: 'resource',
          id: String(id),
          name,
          image: call.picture(image),
          notes,
          show_online: 1,
          min_users_on_booking: String(minUsers),
          max_users_on_booking: String(maxUsers),
          can_add_other_users: true,
          can_add_users_to_book_option: 1,
          can_user_add_guests: true,
          customForm: [],
          special_terms: '',
        })),
      ],
    };
  }),

  open('POST', 'facilities/getFacilities.php', (call) => {
    // A resource has no center of its own here but belongs to one through its category, so the
    // center's categories are collected first.
    const categories = call.world.resourceCategories.filter(({ centerId }) => centerId === call.center().id).map(({ id }) => id);
    return {
      facilities: call.world.resources
        .filter(({ categoryId }) => categories.includes(categoryId))
        .map(({ id, name, image, bookableOnline, venueId }) => ({
          id_facility: id,
          name_facility: name,
          featured_image: call.picture(image),
          user_booking_enable: bookableOnline ? 1 : 0,
          id_venue: venueId,
        })),
    };
  }),
];
