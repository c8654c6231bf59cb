/*
 * Answers the app's requests about classes: the calendar for a range of days, the page of one
 * class or course day, and a booking the member has lost. A class page joins a part shared with
 * course days to a part that depends on whether the member has a place. Listing the calendar also
 * moves the queues of the classes it shows, so a request that seems to read can change bookings.
 */
import { signedIn, type MemberCall, type Route } from '../../../api.ts';
import { debtReply, due, paidStatus } from '../../../data/booking/debts.ts';
import type { Place, Session } from '../../../data/booking/sessions.ts';
import { at, stamp, timeText, VISIBLE_DAYS } from '../../../dates.ts';
import { refuse, refuseWithStatus } from '../../../reply.ts';
import { find } from '../../../world.ts';
import { conversationReply } from '../../chats.ts';
import { agendaOf, barrierOf, personReply } from '../members.ts';
import { opensDoorsAt } from '../doors.ts';
import { transactionsReply } from '../receipts.ts';
import { voucherReply, worthwhileVouchers } from '../vouchers.ts';
import { askedSession, standing } from './joining.ts';
import { freeUntil, isFree, lossOf, lostPlaces } from './leaving.ts';
import { sessionName } from './names.ts';
import { offerFor, sameDay } from './offers.ts';
import { countPeople, placeOf, placesOf } from './places.ts';
import { MINUTES_TO_DECIDE, moveQueue } from './queue.ts';

const ListMode = { OPEN: 0, ORDERED: 1 } as const;
const GONE = 1;

/** A day as the calendar's requests write it, "dd-MM-yyyy". */
function readDay(text: string): Date {
  const [day, month, year] = text.split('-').map(Number);
  // JavaScript counts months from 0, so the third month is passed as 2; the result is local
  // midnight. Text with missing parts gives an invalid date, and as comparisons with it are false,
  // the calendar then comes back empty.
  return new Date(year, month - 1, day);
}

function calendar(call: MemberCall) {
  const { world, sender } = call;
  const from = readDay(call.text('start_timestamp'));
  const until = readDay(call.text('end_timestamp'));
  // The last day asked for is included: its end is the next midnight, compared with a strict
  // less-than. Asking from the 3rd to the 3rd gives the whole of the 3rd.
  until.setDate(until.getDate() + 1);
  const wanted = call.number('id_category_activity');
  // Agenda and barrier depend on the member and not on the class, so they are worked out once and
  // handed to standing for each class.
  const agenda = agendaOf(world, sender.id);
  const barrier = barrierOf(call, sender);
  const own = world.activityCategories.filter(({ centerId }) => centerId === sender.centerId).map(({ id }) => id);
  // The filter makes a new array, so sorting it leaves world.sessions in its own order. Classes
  // beyond the visible days are left out even when the request reaches further.
  return world.sessions
    .filter(({ start }) => start >= from && start < until && start < at(VISIBLE_DAYS + 1))
    .sort((one, other) => one.start.getTime() - other.start.getTime())
    .flatMap((session) => {
      const activity = find(world.activities, session.activityId);
      // An empty array makes flatMap drop the session. That happens without a known activity, with
      // a category of another center, or with a category other than the one asked for; a wanted
      // category of 0 filters nothing.
      if (!activity || !own.includes(activity.categoryId) || (wanted && activity.categoryId !== wanted)) return [];
      // Must come before the counts below. If one of 10 places has come free and one member waits
      // without having asked for a hold, the reply shows 10 inscribed and 0 waiting instead of 9
      // and 1.
      moveQueue(world, session);
      // Each resource id of a session has to exist in the world, or this throws and the whole
      // calendar fails.
      const venueIds = session.resourceIds.map((id) => find(world.resources, id)!.venueId);
      return {
        id_activity_calendar: session.id,
        id_activity: activity.id,
        id_category_activity: activity.categoryId,
        cancelled: session.cancelled,
        name_activity: activity.name,
        start_timestamp: stamp(session.start),
        end_timestamp: stamp(session.end),
        n_inscribed: countPeople(session.places),
        n_capacity: session.capacity,
        n_waiting_list: session.waiting.length,
        n_capacity_waiting_list: session.waitingCapacity,
        ...(session.trainer && { trainer_name: session.trainer }),
        image: call.picture(activity.image),
        user_info: standing(call, session, agenda, barrier),
        id_language: activity.languageId,
        blocked_venues: call
          .center()
          .venues.filter(({ id }) => venueIds.includes(id))
          .map(({ id, name }) => ({ id_venue: id, name_venue: name })),
        min_age: activity.minAge,
        max_age: activity.maxAge,
      };
    });
}

/**
 * Every door of a class gets the same hours: from the opening time worked out for the session
 * until the session ends.
 */
const readersReply = (session: Session) =>
  session.doors.map(({ id, name }) => ({
    id_reader: id,
    name,
    allowed_from: stamp(opensDoorsAt(session)),
    allowed_until: stamp(session.end),
  }));

/** What the pages of classes and of course days both read. */
function sharedReply(call: MemberCall, session: Session, taken: Place | undefined) {
  const { world, sender } = call;
  // The fields below take the activity's value first and the course's otherwise, so the same code
  // serves both kinds of session.
  const activity = find(world.activities, session.activityId);
  const course = find(world.courses, session.courseId);
  // People are counted through placesOf because a course day's participants are listed on the
  // course. The payment fields appear just for a member with a place, and attendance stays false
  // until the session has ended.
  return {
    id_activity_calendar: session.id,
    id_activity: session.activityId ?? session.courseId,
    is_course: course !== undefined,
    activity_name: sessionName(world, session),
    description: activity?.description ?? course?.description ?? '',
    training_description_html: session.training,
    featured_img: call.picture(activity?.image ?? course?.image ?? ''),
    start_timestamp: stamp(session.start),
    end_timestamp: stamp(session.end),
    trainer_name: session.trainer,
    n_inscribed: countPeople(placesOf(world, session)),
    n_capacity: session.capacity,
    n_waiting_list: session.waiting.length,
    n_capacity_waiting_list: session.waitingCapacity,
    cancelled: session.cancelled,
    cancelled_reason: session.cancelReason?.text ?? null,
    cancelled_reason_code: session.cancelReason?.code ?? null,
    blocked_resources: session.resourceIds.map(String),
    readers: readersReply(session),
    attendance: taken !== undefined && taken.attended && session.end < new Date(),
    ...(taken && { ...debtReply(taken.debt), transactions: transactionsReply(call, [{ debt: taken.debt, ownerId: sender.id }]) }),
  };
}

function courseDay(call: MemberCall, session: Session) {
  const taken = placeOf(call.world, session, call.sender.id);
  // The place is looked up for this very day, so somebody who leaves the course on the 10th is
  // refused from the 10th on but can still open earlier days.
  if (!taken) refuseWithStatus(403);
  const shared = sharedReply(call, session, taken);
  return { ...shared, user_info: { user_attending: true, paid: shared.paid, price: shared.price, errors: null } };
}

/**
 * When a class has no terms for late cancelling, its empty value is passed on as it is instead of
 * an object.
 */
function lateReply({ late }: Session) {
  return (
    late && {
      allow_cancellation_using_slot_on_empty_waiting_list: late.useWithoutQueue,
      can_cancel: true,
      price: late.price,
      type: late.cost,
    }
  );
}

/**
 * Builds the part of the page for a member who has a place. The userInfo in it is not a field of
 * the final reply: oneSession takes it out and merges it into user_info.
 */
function booked(call: MemberCall, session: Session, taken: Place) {
  const { world, sender } = call;
  const limit = freeUntil(session);
  const owes = due(taken.debt) > 0;
  // Vouchers matter while something is still owed. A settled place gets two empty lists, and
  // vouchers worth buying are suggested when money is owed and the member has none to use.
  const usable = owes ? offerFor(world, session, sender.id).vouchers : [];
  // Vouchers and tickets count people, not bookings: with two guests a voucher needs 3 slots, and
  // there are three tickets, numbered 0 to 2.
  return {
    guests_in_booking: taken.guests,
    equipment: session.equipment && { name: session.equipment.name, equipment_booked_by_user: taken.unit ?? 0 },
    can_leave: isFree(session),
    can_leave_limit: limit && stamp(limit),
    late_cancellations: lateReply(session),
    vouchers: usable.map((voucher) => ({ ...voucherReply(voucher), needed_slots: 1 + taken.guests })),
    worthwhile_vouchers: owes && !usable.length ? worthwhileVouchers(world, taken.debt.price, 'ACTIVITY') : [],
    broadcast: {
      youtube_insert_html: session.video,
      ...(session.meeting && {
        zoom_broadcast_meeting_id: session.meeting.id,
        zoom_broadcast_password: session.meeting.password,
        zoom_broadcast_url: session.meeting.url,
      }),
    },
    conversation: conversationReply(call, session.id),
    can_write_in_conversation: true,
    booking_qrs: Array.from({ length: 1 + taken.guests }, (_, ticket) => `ticket:${session.id}:${sender.id}:${ticket}`),
    userInfo: { paid: paidStatus(taken.debt), price: taken.debt.price },
  };
}

/**
 * The counterpart of booked for a member without a place: what the class would cost, how it could
 * be paid and when booking opens.
 */
function bookable(call: MemberCall, session: Session) {
  const { world, sender } = call;
  const offer = offerFor(world, session, sender.id);
  const { opensAt, equipment, guestPrices } = session;
  // The slots are those of the whole purchase: a voucher worth 10, bought twice, shows 20.
  const vouchers = offer.vouchers.map((voucher) => ({
    ...voucherReply(voucher),
    needed_slots: 1,
    n_slots: voucher.offer.worth * voucher.purchase.quantity,
  }));
  // The seconds until booking opens are rounded up, so 90.2 becomes 91 and the count doesn't end
  // early; they are 0 once it has opened or without an opening time. Among the booked equipment,
  // places without a unit vanish, so units 3, null and 5 give 3 and 5.
  return {
    price: offer.price.toFixed(2),
    paid: 0,
    total_paid: 0,
    total_due_to_pay: 0,
    auto_pay_with_voucher: offer.automatic !== null,
    max_guests: guestPrices.length,
    // Numbered from the first guest on.
    guests_prices: Object.fromEntries(guestPrices.map((price, index) => [index + 1, price])),
    seconds_pending_to_can_book: opensAt ? Math.max(0, Math.ceil((opensAt.getTime() - Date.now()) / 1000)) : 0,
    first_bookable_timestamp: opensAt && stamp(opensAt),
    special_terms: session.terms,
    form: session.form,
    resource: equipment,
    equipment: {
      quantity: equipment?.quantity ?? 0,
      booked: placesOf(world, session).flatMap(({ unit }) => unit ?? []),
    },
    worthwhile_vouchers: offer.vouchers.length > 0 ? [] : worthwhileVouchers(world, offer.price, 'ACTIVITY'),
    same_today_attending_sessions: sameDay(world, session, sender.id).map((other) => ({
      id_activity_calendar: other.id,
      name_activity: sessionName(world, other),
      start_time: timeText(other.start),
    })),
    userInfo: {
      price: offer.price,
      join_as_normal_user: offer.isOrdinary,
      memberships_limits_exceeded: offer.isLimitReached,
      best_booking_option: { type: offer.best, membershipId: offer.membershipId },
      vouchers,
    },
  };
}

function oneSession(call: MemberCall) {
  const { world, sender } = call;
  const session = find(world.sessions, call.number('id_activity_calendar'));
  // Course days leave here, before the lookup for bookable classes, as they have neither an offer
  // nor a booking of their own.
  if (session && session.courseId !== null) return courseDay(call, session);
  const activity = askedSession(call) ?? refuse(GONE);
  const taken = placeOf(world, activity, sender.id);
  // Taking userInfo out keeps it from showing up beside user_info in the reply.
  const { userInfo, ...details } = taken ? booked(call, activity, taken) : bookable(call, activity);
  const { minimum } = activity;
  // The order of the spreads matters: where names coincide, the details replace the shared fields,
  // and userInfo replaces what standing says.
  return {
    ...sharedReply(call, activity, taken),
    ...details,
    user_info: { ...standing(call, activity, agendaOf(world, sender.id), barrierOf(call, sender)), ...userInfo },
    id_wod: activity.wodId,
    confirmation: minimum && {
      state: minimum.confirmed,
      min_users_to_confirm: minimum.people,
      hours_before_cancel: minimum.hoursBefore,
    },
    show_inscribed_users: true,
    users_inscribed: placesOf(world, activity).map(({ memberId }) => personReply(call, memberId)),
  };
}

function lostBooking(call: MemberCall) {
  const { world, sender } = call;
  const session = find(world.sessions, call.number('id_activity_calendar'));
  // If the member has lost several places in this class, the last one in the list is shown.
  const lost = session && lostPlaces(world, session, sender.id).at(-1);
  // An unknown session and one in which the member lost nothing get the same answer; past this
  // line both values are known to exist.
  if (!lost) refuseWithStatus(404);
  return [
    {
      id: session.id,
      activity_name: sessionName(world, session),
      start_timestamp: stamp(session.start),
      end_timestamp: stamp(session.end),
      total_paid: lost.debt.paid,
      transactions: transactionsReply(call, [{ debt: lost.debt, ownerId: sender.id }]),
      deleted_reason: lossOf(lost).reason,
      deleted_reason_text: lossOf(lost).text,
    },
  ];
}

/**
 * The waiting list settings report the same MINUTES_TO_DECIDE that moveQueue uses for holding a
 * place, so what the app tells members agrees with the time they get.
 */
export const routes: Route[] = [
  signedIn('POST', 'activities/getActivitiesCalendar.php', (call) => ({ activities_calendar: calendar(call) })),
  signedIn('POST', 'activities/getUserActivityCalendar.php', (call) => ({ activity_calendar: oneSession(call) })),
  signedIn('POST', 'users/getUserDeletedActivityBooking.php', lostBooking),

  signedIn('GET', 'settings/waiting-lists', (call) => ({
    waiting_list_mode: call.center().hasOpenWaitingLists ? ListMode.OPEN : ListMode.ORDERED,
    minutes_to_decide: MINUTES_TO_DECIDE,
  })),
];
