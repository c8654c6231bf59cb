import { signedIn, type Call, type MemberCall, type Route } from '../api.ts';
import type { Course, Place, Session } from '../data/activities.ts';
import { debtReply, isHeld } from '../data/debts.ts';
import { stamp } from '../dates.ts';
import { find } from '../world.ts';

/** The member's place in a session or a course, unless it was left or lost. */
export function placeOf({ places }: Session | Course, memberId: number): Place | undefined {
  return places.find((place) => place.memberId === memberId && place.cancelledAt === null && isHeld(place.debt));
}

export function nameOf({ world }: Call, { activityId, courseId }: Session): string {
  return find(world.activities, activityId)?.name ?? find(world.courses, courseId)?.name ?? '';
}

export function categoryOf({ world }: Call, { activityId, courseId }: Session): string {
  return (
    find(world.activityCategories, find(world.activities, activityId)?.categoryId ?? null)?.name ??
    find(world.courseCategories, find(world.courses, courseId)?.categoryId ?? null)?.name ??
    ''
  );
}

/** What every list tells of a session. */
export function sessionReply(call: Call, session: Session) {
  return {
    id_activity_calendar: session.id,
    id_activity: session.activityId ?? session.courseId,
    name_activity: nameOf(call, session),
    start_timestamp: stamp(session.start),
    end_timestamp: stamp(session.end),
    cancelled: session.cancelled,
    blocked_resources: session.resourceIds.map(String),
    ...(session.equipment && {
      equipment: { name: session.equipment.name, equipment_booked_by_user: session.equipment.unit },
    }),
  };
}

const isComing = ({ end }: { end: Date }): boolean => end > new Date();

function waitingCourse({ id, name, first, last, hasDraw }: Course) {
  return {
    id_activity: id,
    id_activity_calendar: null,
    name_activity: name,
    start_timestamp: stamp(first),
    end_timestamp: stamp(last),
    is_course: true,
    is_draw_type: hasDraw,
    draw_has_been_made: false,
    paid: 0,
  };
}

export const routes: Route[] = [
  signedIn('POST', 'users/getActivities.php', (call: MemberCall) => ({
    activities: call.world.sessions.filter(isComing).flatMap((session) => {
      const place = placeOf(session, call.sender.id);
      if (!place) return [];
      const isCourse = session.courseId !== null;
      return { ...sessionReply(call, session), ...debtReply(place.debt), is_course: isCourse, is_session: isCourse };
    }),
  })),

  signedIn('POST', 'users/getWaitingListActivities.php', (call) => ({
    activities: call.world.sessions
      .filter((session) => isComing(session) && session.waiting.includes(call.sender.id))
      .map((session) => ({ ...sessionReply(call, session), paid: 0 })),
  })),

  signedIn('POST', 'users/getWaitingListCourses.php', (call) => ({
    courses: call.world.courses.filter(({ waiting }) => waiting.includes(call.sender.id)).map(waitingCourse),
  })),

  signedIn('POST', 'users/getCourses.php', (call) => ({
    courses: call.world.courses.flatMap((course) => {
      const place = placeOf(course, call.sender.id);
      if (!place) return [];
      return {
        id_activity: course.id,
        name: course.name,
        first_date: stamp(course.first),
        last_date: stamp(course.last),
        amount_paid: place.debt.paid,
        ...debtReply(place.debt),
      };
    }),
  })),
];
