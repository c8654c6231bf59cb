import { open, signedIn, type MemberCall, type Route } from '../../api.ts';
import type { Course } from '../../data/booking/courses.ts';
import { debt, debtReply, due, paidStatus, type Debt } from '../../data/booking/debts.ts';
import type { ResourceBooking } from '../../data/booking/resources.ts';
import type { Place, Session } from '../../data/booking/sessions.ts';
import { fullName } from '../../data/members.ts';
import { stamp } from '../../dates.ts';
import { refuse } from '../../reply.ts';
import { hasRunOut, readToken } from '../../tokens.ts';
import { find } from '../../world.ts';
import { lostPlaces } from './classes/leaving.ts';
import { categoryName, sessionName } from './classes/names.ts';
import { placeInCourse, placeOf } from './classes/places.ts';
import { moveQueue } from './classes/queue.ts';
import { categoryOfResource, isKept, isPlaying } from './courts/courts.ts';
import { playerReply } from './courts/players.ts';

const PAGE = 15;
const GONE = 4;
const NOT_ALLOWED = 7;

const isComing = ({ end }: { end: Date }): boolean => end > new Date();

/** A day of a course owes nothing: the course is paid as a whole. */
const debtOf = ({ courseId }: Session, taken: Place): Debt => (courseId === null ? taken.debt : debt(0));

/** The member's places in classes and on course days; what belongs to a pack is shown with the pack. */
function ownSessions(
  { world, sender }: MemberCall,
  isWanted: (session: Session) => boolean,
): { session: Session; taken: Place }[] {
  return world.sessions.filter(isWanted).flatMap((session) => {
    const taken = placeOf(world, session, sender.id);
    return taken && taken.packId === null ? { session, taken } : [];
  });
}

/** What every list tells of a session. */
function sessionReply({ world }: MemberCall, session: Session, taken?: Place) {
  const { equipment } = session;
  return {
    id_activity_calendar: session.id,
    id_activity: session.activityId ?? session.courseId,
    name_activity: sessionName(world, session),
    start_timestamp: stamp(session.start),
    end_timestamp: stamp(session.end),
    cancelled: session.cancelled,
    blocked_resources: session.resourceIds.map(String),
    ...(equipment && taken && { equipment: { name: equipment.name, equipment_booked_by_user: taken.unit ?? 0 } }),
  };
}

function resourceReply(call: MemberCall, booking: ResourceBooking) {
  const { world, sender } = call;
  const resource = find(world.resources, booking.resourceId)!;
  const own = booking.players.find(({ memberId }) => memberId === sender.id)!;
  return {
    id_booking: booking.id,
    category_name: categoryOfResource(world, resource).name,
    facility_name: resource.name,
    start_timestamp: stamp(booking.start),
    end_timestamp: stamp(booking.end),
    users_on_booking: booking.players.map((one) => playerReply(call, one)),
    ...debtReply(own.debt),
  };
}

const ownBookings = ({ world, sender }: MemberCall): ResourceBooking[] =>
  world.resourceBookings.filter((booking) => booking.packId === null && isKept(world, booking) && isPlaying(booking, sender.id));

interface Started {
  start_timestamp: string;
}

const byStart = (one: Started, other: Started): number => one.start_timestamp.localeCompare(other.start_timestamp);

/** The newest before that moment. What starts together is never torn apart: the next page begins before it. */
function pageBefore<Row extends Started>(moment: string, rows: readonly Row[]): Row[] {
  const earlier = rows.filter(({ start_timestamp }) => start_timestamp < moment).sort((one, other) => byStart(other, one));
  const last = earlier[PAGE - 1];
  return last ? earlier.filter(({ start_timestamp }) => start_timestamp >= last.start_timestamp) : earlier;
}

/** Classes that the member waits for. A place that came free in the meantime may be theirs already. */
function waitingSessions({ world, sender }: MemberCall): Session[] {
  const isWaiting = ({ waiting }: Session): boolean => waiting.includes(sender.id);
  const sessions = world.sessions.filter((session) => session.start > new Date() && isWaiting(session));
  for (const session of sessions) moveQueue(world, session);
  return sessions.filter(isWaiting);
}

function futureBookings(call: MemberCall) {
  const { world, sender } = call;
  const waiting = waitingSessions(call);
  const sessions = ownSessions(call, isComing).map(({ session, taken }) => ({
    ...sessionReply(call, session, taken),
    ...debtReply(debtOf(session, taken)),
    id: session.id,
    type: 'activity',
    course: session.courseId !== null,
    category_name: categoryName(world, session),
    price: debtOf(session, taken).price.toFixed(2),
  }));
  const courses = world.courses
    .filter((course) => course.last > new Date() && placeInCourse(course, sender.id))
    .map(({ id, name, first, last }) => ({
      id,
      type: 'course',
      name,
      start_timestamp: stamp(first),
      end_timestamp: stamp(last),
    }));
  const resources = ownBookings(call)
    .filter(isComing)
    .map((booking) => {
      const reply = resourceReply(call, booking);
      const users = booking.players.length;
      return { ...reply, id: booking.id, type: 'resource', name: reply.facility_name, cancelled: false, users_in_booking: users };
    });
  return {
    bookings: [...sessions, ...courses, ...resources].sort(byStart).slice(0, call.number('limit') || undefined),
    ...(call.flag('include_waiting_list') && {
      in_waiting_list: waiting.map((session) => ({ ...sessionReply(call, session), time_to_dead: 0 })),
    }),
  };
}

function pastBookings(call: MemberCall) {
  const { world } = call;
  const now = new Date();
  const before = call.text('timestamp') || stamp(now);
  const sessions = ownSessions(call, ({ end }) => end < now).map(({ session, taken }) => ({
    ...sessionReply(call, session, taken),
    id: session.id,
    type: session.courseId === null ? 'activity' : 'course',
    name: sessionName(world, session),
    attendance: taken.attended,
    status: paidStatus(debtOf(session, taken)),
    total_due_to_pay: due(debtOf(session, taken)),
    voucher_name: taken.debt.voucher,
    id_wod: session.wodId,
    user_has_wod_result_for_activity: world.benchmarkResults.some(
      ({ memberId, wodId }) => wodId !== null && wodId === session.wodId && memberId === call.sender.id,
    ),
  }));
  const resources = ownBookings(call)
    .filter(({ end }) => end < now)
    .map((booking) => {
      const reply = resourceReply(call, booking);
      return { ...reply, id: booking.id, type: 'resource', name: reply.facility_name, attendance: true, status: reply.paid };
    });
  return { bookings: pageBefore<Started>(before, [...sessions, ...resources]) };
}

function cancelledBookings(call: MemberCall) {
  const { world, sender } = call;
  const sessions = world.sessions.flatMap((session) => {
    const lost = lostPlaces(world, session, sender.id).at(-1);
    if (!lost) return [];
    return {
      ...sessionReply(call, session, lost),
      id: session.id,
      type: 'activity',
      name: sessionName(world, session),
      status: 0,
      total_due_to_pay: 0,
      is_late_cancelled_counting_slot: lost.lostUse,
    };
  });
  const resources = world.resourceBookings
    .filter((booking) => !isKept(world, booking) && isPlaying(booking, sender.id))
    .map((booking) => ({ ...resourceReply(call, booking), id: booking.id, type: 'facility', status: 0, total_due_to_pay: 0 }));
  const packs = world.packBookings
    .filter(({ cancelledAt, memberId }) => cancelledAt && memberId === sender.id)
    .map(({ id, name, start, end, debt }) => ({
      type: 'pack',
      pack_booking_id: id,
      pack_name: name,
      start_timestamp: stamp(start),
      end_timestamp: stamp(end),
      price: debt.price,
      paid: paidStatus(debt),
    }));
  const page = pageBefore(call.text('timestamp') || '9', [...sessions, ...resources, ...packs]);
  const ofType = (wanted: string) => page.filter(({ type }) => type === wanted);
  return { activity_bookings: ofType('activity'), facility_bookings: ofType('facility'), pack_bookings: ofType('pack') };
}

const waitingCourse = ({ id, name, first, last, draw }: Course) => ({
  id_activity: id,
  id_activity_calendar: null,
  name_activity: name,
  start_timestamp: stamp(first),
  end_timestamp: stamp(last),
  is_course: true,
  is_draw_type: draw !== null,
  draw_has_been_made: draw?.isDone ?? false,
  paid: 0,
});

export const routes: Route[] = [
  signedIn('POST', 'users/getActivities.php', (call) => ({
    activities: ownSessions(call, isComing)
      .map(({ session, taken }) => {
        const isCourse = session.courseId !== null;
        return {
          ...sessionReply(call, session, taken),
          ...debtReply(debtOf(session, taken)),
          is_course: isCourse,
          is_session: isCourse,
        };
      })
      .sort(byStart),
  })),

  signedIn('POST', 'users/getWaitingListActivities.php', (call) => ({
    activities: waitingSessions(call).map((session) => ({ ...sessionReply(call, session), paid: 0 })),
  })),

  signedIn('POST', 'users/getWaitingListCourses.php', ({ world, sender }) => ({
    courses: world.courses.filter(({ waiting, last }) => waiting.includes(sender.id) && last > new Date()).map(waitingCourse),
  })),

  signedIn('POST', 'users/getCourses.php', ({ world, sender }) => ({
    courses: world.courses.flatMap((course) => {
      const taken = placeInCourse(course, sender.id);
      if (!taken) return [];
      return {
        id_activity: course.id,
        name: course.name,
        first_date: stamp(course.first),
        last_date: stamp(course.last),
        ...debtReply(taken.debt),
        amount_paid: taken.debt.paid,
      };
    }),
  })),

  signedIn('POST', 'users/getBookings.php', (call) => ({
    bookings: ownBookings(call)
      .filter(isComing)
      .map((booking) => resourceReply(call, booking))
      .sort(byStart),
  })),

  signedIn('POST', 'users/getUserFutureBookings.php', futureBookings),
  signedIn('POST', 'bookings/getAllTypePastBookings.php', pastBookings),
  signedIn('POST', 'users/getUserCancelledBookings.php', cancelledBookings),

  /** For whoever has the link: its signature names the member and the session. */
  open('GET', 'activities/activity-calendar/{idSession}/users/{idUser}/booking-qrs', (call) => {
    const { world } = call;
    const [session, memberId] = [find(world.sessions, call.number('idSession')), call.number('idUser')];
    const claims = readToken(call.text('signature'), 'link');
    const isSigned = claims?.sub === memberId && claims.to === `tickets/${session?.id}` && !hasRunOut(claims);
    if (!session || !isSigned) refuse(NOT_ALLOWED);
    const taken = placeOf(world, session, memberId) ?? refuse(GONE);
    return {
      activity_calendar_qrs_info: {
        activity_name: sessionName(world, session),
        user_full_name: fullName(find(world.members, memberId)!),
        start_timestamp: stamp(session.start),
        end_timestamp: stamp(session.end),
        qr_codes: Array.from({ length: 1 + taken.guests }, (_, ticket) => `ticket:${session.id}:${memberId}:${ticket}`),
      },
      total_due_to_pay: due(taken.debt),
    };
  }),

  open('POST', 'categories/getCategories.php', (call) => {
    const { world } = call;
    const centerId = call.center().id;
    const own = <T extends { centerId: number }>(list: T[]): T[] => list.filter((category) => category.centerId === centerId);
    return {
      categories: [
        ...own(world.activityCategories).map(({ id, name, image, monthly }) => ({
          type: 'activity',
          id,
          name,
          image,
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
        // Their numbers travel as texts.
        ...own(world.resourceCategories).map((category) => ({
          type: 'resource',
          id: String(category.id),
          name: category.name,
          image: category.image,
          notes: category.notes,
          show_online: category.bookedOnline ? 1 : 0,
          min_users_on_booking: String(category.minUsers),
          max_users_on_booking: String(category.maxUsers),
          can_add_other_users: category.naming > 0,
          can_add_users_to_book_option: category.naming,
          can_user_add_guests: true,
          customForm: category.form,
          special_terms: category.terms,
        })),
      ],
    };
  }),

  open('POST', 'facilities/getFacilities.php', (call) => {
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
