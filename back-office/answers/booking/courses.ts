/*
 * Lets members look at courses, join them, wait for a place or enter a draw, and leave at once or
 * on a later day. Looking up a course for a member also moves its queue, so the handlers start
 * from a list where free places have been given out. What joinError finds is turned by wayIn into
 * the one way in that is open; replies show it, and joining and waiting check it again. The public
 * page of a draw reads the course without either.
 */
import { signedIn, type MemberCall, type Route } from '../../api.ts';
import type { Course } from '../../data/booking/courses.ts';
import { debt, debtReply, debtToPaySoon, due } from '../../data/booking/debts.ts';
import { LossReason, place } from '../../data/booking/sessions.ts';
import { at, stamp } from '../../dates.ts';
import { escape, html, page } from '../../pages/page.ts';
import { refuse, refuseWithStatus } from '../../reply.ts';
import { find, type World } from '../../world.ts';
import { countPeople, isFull, placeInCourse } from './classes/places.ts';
import { isFilledIn } from './forms.ts';
import { barrierOf, hasAge, type Barrier } from './members.ts';
import { refund, transactionsReply } from './receipts.ts';

/** Why a course can't be joined, as the app's texts number it. */
const JoinError = {
  GONE: 1,
  NOT_OPEN: 3,
  CLOSED: 4,
  FULL: 5,
  JOINED: 6,
  WRONG_AGE: 7,
  FAILED: 8,
  WRONG_CODE: 9,
  FORM: 13,
  ONLY_AT_CENTER: 16,
} as const;
/**
 * Typed by Barrier, so a new kind of barrier doesn't compile until it has a number here.
 */
const BARRIER: Record<Barrier, number> = { payments: 17, penalty: 18, documents: 19, profile: 20 };
const TOO_LATE = 21;
const INVALID = 24;
const CANNOT_REFUND = 16003;

/**
 * A course without a draw and one whose draw has been made behave alike from here on.
 */
const isDrawOpen = ({ draw }: Course): boolean => draw !== null && !draw.isDone;

/** Places that came free go to those who wait; those of a draw only once it has been made. */
function moveQueue(course: Course): void {
  // The conditions are checked again after each place given: with 10 of 12 places taken and three
  // members waiting, two get in and the third stays first in line. Nobody moves up after
  // registration closes.
  while (!isDrawOpen(course) && course.waiting.length > 0 && !isFull(course) && course.closesAt > new Date()) {
    course.places.push(place(course.waiting.shift()!, debt(course.price)));
  }
}

function ownCourse(call: MemberCall, name: string): Course | undefined {
  const course = find(call.world.courses, call.number(name));
  const category = find(call.world.courseCategories, course?.categoryId ?? null);
  // A course of another center is treated as if it didn't exist, and its queue isn't touched.
  if (!course || category?.centerId !== call.sender.centerId) return undefined;
  moveQueue(course);
  return course;
}

/** What keeps the member from a course and its waiting list; 0 when nothing does. */
function joinError({ sender }: MemberCall, course: Course, barrier: Barrier | null): number {
  const now = new Date();
  // The first reason that applies is the one the app shows, so the order counts: a member who is
  // already in hears that, even when registration has closed since.
  if (placeInCourse(course, sender.id)) return JoinError.JOINED;
  if (!course.bookedOnline) return JoinError.ONLY_AT_CENTER;
  if (course.opensAt > now) return JoinError.NOT_OPEN;
  if (course.closesAt <= now) return JoinError.CLOSED;
  if (barrier) return BARRIER[barrier];
  // The age check gets the course's first day, not today.
  if (!hasAge(sender, course.first, course.minAge, course.maxAge)) return JoinError.WRONG_AGE;
  const isListFull = isFull(course) && course.waiting.length >= course.waitingCapacity;
  // With all places taken and a waiting list of 5 of 5, a newcomer gets FULL; with 4 of 5 nothing
  // is in the way. An open draw takes entries without this limit, and whoever is already waiting
  // isn't told the list is full.
  return isListFull && !isDrawOpen(course) && !course.waiting.includes(sender.id) ? JoinError.FULL : 0;
}

/** The one way in that is open to the member, if any. */
function wayIn(course: Course, error: number): 'direct' | 'code' | 'list' | 'draw' | null {
  if (error) return null;
  // The draw is asked about first, because its entries are taken whether or not there are places.
  // Being full comes before the code, so a code isn't asked for when it couldn't give a place.
  if (isDrawOpen(course)) return 'draw';
  if (isFull(course)) return 'list';
  return course.code === null ? 'direct' : 'code';
}

const drawResult = (call: MemberCall, { id, draw }: Course): string => (draw?.isDone ? call.url(`courses/draw/${id}`) : '');

function venuesOf(call: MemberCall, { resourceIds }: Course) {
  const resources = resourceIds.map((id) => find(call.world.resources, id)!);
  // Resources are grouped under the venues of the member's center, and venues that the course
  // doesn't use drop out.
  return call
    .center()
    .venues.map(({ id, name }) => ({ id, name, resources: resources.filter(({ venueId }) => venueId === id) }))
    .filter((venue) => venue.resources.length > 0);
}

function courseReply(call: MemberCall, course: Course) {
  const { world, sender } = call;
  const taken = placeInCourse(course, sender.id);
  const position = course.waiting.indexOf(sender.id);
  // The waiting list also holds the entries for a draw; until the draw is made, the member counts
  // as being in it and gets no position.
  const isInDraw = position >= 0 && isDrawOpen(course);
  const error = joinError(call, course, barrierOf(call, sender));
  const way = wayIn(course, error);
  // Without a date to leave until, the course can't be left at all.
  const canLeave = course.leaveUntil !== null && course.leaveUntil > new Date();
  // Positions are shown from 1, so index 0 becomes 1. The join error is null both for a member who
  // is in and when nothing is in the way.
  return {
    id_activity: course.id,
    id_course_category: course.categoryId,
    name_activity: course.name,
    description: course.description,
    training_description_html: course.training,
    featured_img: call.picture(course.image),
    special_terms: course.terms,
    form: course.form,
    capacity: course.capacity,
    n_inscribed: countPeople(course.places),
    capacity_waiting_list: course.waitingCapacity,
    waiting_list: course.waiting.length,
    inscription_start_timestamp: stamp(course.opensAt),
    inscription_end_timestamp: stamp(course.closesAt),
    start: stamp(course.first),
    end: stamp(course.last),
    sessions: daysOf(world, course).map(({ start }) => stamp(start)),
    num_sessions: daysOf(world, course).length,
    is_draw_type: course.draw !== null,
    computed_price: course.price.toFixed(2),
    venues_and_facilities: venuesOf(call, course).map(({ id, resources }) => ({
      id_venue: id,
      facilities: resources.map((resource) => ({ id_facility: resource.id, name_facility: resource.name })),
    })),
    is_user_attending: taken !== undefined,
    is_user_waiting: position >= 0 && !isInDraw,
    is_user_in_draw: isInDraw,
    isDrawPending: isDrawOpen(course),
    draw_result_url: drawResult(call, course),
    waiting_list_position: position >= 0 && !isInDraw ? position + 1 : null,
    can_user_join: way === 'direct',
    can_user_join_with_code: way === 'code',
    can_user_join_waiting_list: way === 'list',
    can_user_join_draw: way === 'draw',
    user_join_error: (!taken && error) || null,
    ...(taken && {
      ...debtReply(taken.debt),
      transactions: transactionsReply(call, [{ debt: taken.debt, ownerId: sender.id }]),
      can_user_leave_attending_list: true,
      can_leave: canLeave,
      can_leave_limit: course.leaveUntil && stamp(course.leaveUntil),
      leaving_date: taken.leavingOn && stamp(taken.leavingOn),
      can_user_pay: due(taken.debt) > 0,
    }),
  };
}

/**
 * Used by courseReply above its declaration, which works because that runs on a request, after the
 * module has loaded.
 */
const daysOf = (world: World, { id }: Course) => world.sessions.filter(({ courseId }) => courseId === id);

function join(call: MemberCall) {
  const { sender } = call;
  const course = ownCourse(call, 'id_course') ?? refuse(JoinError.GONE);
  const error = joinError(call, course, barrierOf(call, sender));
  if (error) refuse(error);
  const way = wayIn(course, error);
  // A course that has a list or an open draw passes joinError without an error, so these two have
  // to be turned away here, towards waiting.
  if (way === 'list') refuse(JoinError.FULL);
  if (way === 'draw') refuse(JoinError.FAILED);
  // What the member types is trimmed and put in capitals, but the course's code is compared as
  // stored, so a code stored with small letters would never match.
  if (way === 'code' && call.text('pre_registration_code').trim().toUpperCase() !== course.code) refuse(JoinError.WRONG_CODE);
  if (!isFilledIn(call, course.form)) refuse(JoinError.FORM);
  const terms = { deposit: course.deposit };
  // Adding the place comes last, so a refusal above leaves the member out of the course with
  // nothing to undo.
  course.places.push(place(sender.id, course.paidOnline ? debtToPaySoon(course.price, terms) : debt(course.price, terms)));
  return { joined: true };
}

function wait(call: MemberCall) {
  const { sender } = call;
  const course = ownCourse(call, 'id_course') ?? refuse(JoinError.GONE);
  // joinError lets members who are already waiting pass, so a second entry is stopped here;
  // without this the same member would stand in the list twice.
  const error = joinError(call, course, barrierOf(call, sender)) || (course.waiting.includes(sender.id) ? JoinError.JOINED : 0);
  if (error) refuse(error);
  // When the course can be joined directly or with a code, there is nothing to wait for.
  if (!['list', 'draw'].includes(wayIn(course, error) ?? '')) refuse(JoinError.FAILED);
  if (!isFilledIn(call, course.form)) refuse(JoinError.FORM);
  course.waiting.push(sender.id);
  return { joined: true };
}

function leave(call: MemberCall) {
  const course = ownCourse(call, 'id_course') ?? refuse(JoinError.GONE);
  const taken = placeInCourse(course, call.sender.id) ?? refuse(JoinError.GONE);
  const now = new Date();
  if (!course.leaveUntil || course.leaveUntil <= now) refuse(TOO_LATE);
  // Refused before anything is changed, so the member keeps the place.
  if (taken.debt.collection !== null) refuse(CANNOT_REFUND);
  // The place stays in the list, marked as cancelled, and is no longer counted as taken.
  taken.cancelledAt = now;
  taken.loss = { reason: LossReason.BY_MEMBER, text: '' };
  // Money goes back just when the course hasn't begun yet; leaving a running course ends the place
  // without a refund.
  if (course.first > now) refund(call.world, taken.memberId, taken.debt);
  // Has to follow the cancelling above: before it, a full course would still count as full and
  // nobody would move up.
  moveQueue(course);
  return { removed: true };
}

/** The member's place in a running course, which they leave on a day of their choice. */
function placeToLeaveLater(call: MemberCall) {
  const course = ownCourse(call, 'idCourse') ?? refuseWithStatus(404);
  const taken = placeInCourse(course, call.sender.id) ?? refuseWithStatus(403);
  if (!course.leaveUntil || course.leaveUntil <= new Date()) refuse(TOO_LATE);
  // The limit goes along as a date known to exist, so the caller can compare with it without
  // checking for null again.
  return { taken, limit: course.leaveUntil };
}

/**
 * Both routes on this path work on the place of the signed-in member; the user id in it isn't
 * read.
 */
const LEAVING_DATE = 'activities/course/{idCourse}/users/{idUser}/leavingDate';

export const routes: Route[] = [
  signedIn('POST', 'activities/getCoursesForUser.php', (call) => {
    const { world, sender } = call;
    const barrier = barrierOf(call, sender);
    const wanted = call.number('id_course_category');
    const own = world.courseCategories.filter(({ centerId }) => centerId === sender.centerId).map(({ id }) => id);
    return {
      courses: world.courses
        .filter(({ categoryId, last }) => own.includes(categoryId) && (!wanted || categoryId === wanted) && last > new Date())
        .map((course) => {
          // These courses come straight from the world and not through ownCourse, so the queue is
          // moved here, before the errors and counts that depend on it.
          moveQueue(course);
          const error = joinError(call, course, barrier);
          const isInscribed = placeInCourse(course, sender.id) !== undefined;
          // For somebody who is in, joinError would answer JOINED, which is no problem to show in
          // a list, so it becomes 0.
          return {
            id_activity: course.id,
            name: course.name,
            start_date: stamp(course.first),
            end_date: stamp(course.last),
            image: call.picture(course.image),
            venues: venuesOf(call, course).map(({ id, name }) => ({ id, name })),
            users_inscribed: countPeople(course.places),
            capacity: course.capacity,
            min_age: course.minAge,
            max_age: course.maxAge,
            can_join_waiting_list: wayIn(course, error) === 'list',
            inscribed: isInscribed,
            inscribed_on_waiting_list: course.waiting.includes(sender.id),
            registration_open: course.opensAt <= new Date() && course.closesAt > new Date(),
            join_error: isInscribed ? 0 : error,
          };
        }),
    };
  }),

  signedIn('POST', 'activities/getUserCourse.php', (call) => {
    const course = ownCourse(call, 'id_course');
    // An unknown course gives undefined here, not a refusal as in joining.
    return course && { course: courseReply(call, course) };
  }),

  signedIn('POST', 'activities/joinCourse.php', join),
  signedIn('POST', 'activities/joinWaitingCourse.php', wait),
  signedIn('POST', 'activities/removeUserFromCourse.php', leave),

  signedIn('POST', 'activities/removeUserFromWaitingCourse.php', (call) => {
    const course = ownCourse(call, 'id_course');
    // Covers both an unknown course and a member who isn't in its list.
    if (!course?.waiting.includes(call.sender.id)) refuse(JoinError.GONE);
    // As the same list holds the entries of a draw, this also withdraws the member from one that
    // is still open.
    course.waiting = course.waiting.filter((id) => id !== call.sender.id);
    return { removed: true };
  }),

  signedIn('PUT', LEAVING_DATE, (call) => {
    const { taken, limit } = placeToLeaveLater(call);
    const [day, month, year] = call.text('leaving_course_date').split('-').map(Number);
    const date = new Date(year, month - 1, day);
    // Written as a negated range on purpose: comparisons with an invalid date are false, so
    // unreadable text is refused too. Testing for too early or too late would let it through.
    if (!(date > at(0) && date <= limit)) refuse(INVALID);
    taken.leavingOn = date;
  }),

  signedIn('DELETE', LEAVING_DATE, (call) => {
    // Taking the date back obeys the same limit as setting it, and once the leaving date has
    // passed the place isn't found any more.
    placeToLeaveLater(call).taken.leavingOn = null;
  }),

  // A public notice, as a town hall would put it up: numbers instead of names.
  page('GET', 'courses/draw/{id}', ({ world }, { id }) => {
    const course = find(world.courses, Number(id));
    const title = 'Resultado del sorteo';
    // An unknown id, one that isn't a number, and a course without a finished draw all get this
    // same page.
    if (!course?.draw?.isDone) return html('es', title, '<h1>Este sorteo no se ha celebrado todavía</h1>', 404);
    const numbers = (ids: number[]): string => ids.map((memberId) => `<li>T-${memberId}</li>`).join('');
    // The course's name is the one free text put into the page, so it is escaped; the rest is
    // fixed text and member numbers.
    return html(
      'es',
      title,
      `<h1>${title}</h1><p>${escape(course.name)}</p>
<section class="card"><h2>Con plaza</h2><ol>${numbers(course.places.map(({ memberId }) => memberId))}</ol></section>
<section class="card"><h2>En lista de espera</h2><ol>${numbers(course.waiting)}</ol></section>`,
    );
  }),
];
