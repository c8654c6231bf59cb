/*
 * Builds the demo's classes, courses and the categories they are listed under, as plain records
 * linked by number. An activity reaches its centre through its category, and a session points to
 * either an activity or a course. The create functions make new objects on each call and resolve
 * their day offsets through at() at that moment, so a booking added to one result doesn't show up
 * in the next.
 */
import { at } from '../dates.ts';
import { ANCLA, TALVO } from './centers.ts';
import { debt, debtToPaySoon, paidDebt, type Debt } from './debts.ts';

export interface ActivityCategory {
  id: number;
  centerId: number;
  name: string;
  image: string;
  monthly: boolean;
}

export interface Activity {
  id: number;
  /**
   * The only way to the centre: activity 15 has category 4, which belongs to ANCLA.
   */
  categoryId: number;
  name: string;
  image: string;
}

/** A member's place in a session or a course. */
export interface Place {
  memberId: number;
  debt: Debt;
  /**
   * Null while the place is in use. A cancelled place stays in the list with its debt, as in
   * session 493, so the length of the list alone doesn't tell how many places are taken.
   */
  cancelledAt: Date | null;
}

/** One class on the calendar, or one day of a course. */
export interface Session {
  id: number;
  /** Either of the two is set. */
  activityId: number | null;
  courseId: number | null;
  start: Date;
  end: Date;
  cancelled: boolean;
  equipment: { name: string; unit: number } | null;
  resourceIds: number[];
  places: Place[];
  /**
   * Member ids alone, since a debt comes only with a place.
   */
  waiting: number[];
}

export interface CourseCategory {
  id: number;
  centerId: number;
  /**
   * Null at the top level; category 22 names 21 here and so sits beneath it.
   */
  parentId: number | null;
  name: string;
}

export interface Course {
  id: number;
  categoryId: number;
  name: string;
  first: Date;
  /**
   * The end of the last lesson, not its start: course 71 begins at 19:00 and its last moment is
   * 20:00, 56 days on.
   */
  last: Date;
  hasDraw: boolean;
  places: Place[];
  waiting: number[];
}

const place = (memberId: number, owed: Debt, cancelledAt: Date | null = null): Place => ({ memberId, debt: owed, cancelledAt });

/**
 * The given values are spread last and win over each default, even over the computed end. Both
 * activityId and courseId start as null, so the caller has to pass one of them.
 */
function session(id: number, start: Date, minutes: number, given: Partial<Session>): Session {
  const end = new Date(start.getTime() + minutes * 60_000);
  return {
    id,
    activityId: null,
    courseId: null,
    start,
    end,
    cancelled: false,
    equipment: null,
    resourceIds: [],
    places: [],
    waiting: [],
    ...given,
  };
}

export function createActivityCategories(): ActivityCategory[] {
  return [
    { id: 1, centerId: TALVO, name: 'Clases dirigidas', image: 'yoga', monthly: false },
    { id: 2, centerId: TALVO, name: 'Agua', image: 'swimming', monthly: false },
    { id: 3, centerId: TALVO, name: 'Talleres', image: 'dumbbell', monthly: true },
    { id: 4, centerId: ANCLA, name: 'Entrenamientos', image: 'kettlebell', monthly: false },
  ];
}

export function createActivities(): Activity[] {
  return [
    { id: 11, categoryId: 1, name: 'Spinning', image: 'spinning' },
    { id: 12, categoryId: 1, name: 'Yoga suave', image: 'yoga' },
    { id: 13, categoryId: 1, name: 'Fuerza total', image: 'dumbbell' },
    { id: 14, categoryId: 2, name: 'Aquagym', image: 'swimming' },
    { id: 15, categoryId: 4, name: 'WOD de la mañana', image: 'kettlebell' },
  ];
}

export function createCourseCategories(): CourseCategory[] {
  return [
    { id: 21, centerId: TALVO, parentId: null, name: 'Natación' },
    { id: 22, centerId: TALVO, parentId: 21, name: 'Natación para adultos' },
    { id: 23, centerId: TALVO, parentId: null, name: 'Pádel' },
  ];
}

/**
 * Shows member 1201 in both positions: with a paid place in course 71, and waiting for the draw of
 * course 72.
 */
export function createCourses(): Course[] {
  return [
    {
      id: 71,
      categoryId: 22,
      name: 'Crol desde cero',
      first: at(-14, '19:00'),
      last: at(42, '20:00'),
      hasDraw: false,
      places: [place(1201, debt(80, { paid: 80 }))],
      waiting: [],
    },
    {
      id: 72,
      categoryId: 23,
      name: 'Pádel: iniciación',
      first: at(12, '18:00'),
      last: at(68, '19:00'),
      hasDraw: true,
      places: [],
      waiting: [1201],
    },
  ];
}

/**
 * Ids from 500 lie ahead, those in the 490s are over. Session 503 is a day of course 71; its place
 * owes 0 because the 80 are charged on the course's own place. Session 504 is cancelled yet keeps
 * its place.
 */
export function createSessions(): Session[] {
  return [
    session(500, at(1, '18:30'), 60, { activityId: 12, places: [place(1201, debtToPaySoon(6.5)), place(1203, paidDebt(6.5))] }),
    session(501, at(2, '07:30'), 45, {
      activityId: 11,
      equipment: { name: 'Bicicleta', unit: 12 },
      places: [place(1201, debt(0))],
    }),
    session(502, at(2, '19:00'), 50, { activityId: 13, waiting: [1201] }),
    session(503, at(3, '19:00'), 60, { courseId: 71, resourceIds: [44], places: [place(1201, debt(0))] }),
    session(504, at(4, '10:00'), 45, { activityId: 14, cancelled: true, places: [place(1201, debt(0))] }),
    session(505, at(1, '17:00'), 60, { activityId: 13, places: [place(1202, debt(0))] }),
    session(506, at(1, '07:00'), 60, { activityId: 15, places: [place(1216, debt(0))] }),
    session(490, at(-3, '18:30'), 60, { activityId: 12, places: [place(1201, paidDebt(6.5))] }),
    session(491, at(-9, '07:30'), 45, {
      activityId: 11,
      equipment: { name: 'Bicicleta', unit: 4 },
      places: [place(1201, debt(0))],
    }),
    session(492, at(-33, '19:00'), 50, { activityId: 13, places: [place(1201, debt(4))] }),
    session(493, at(-5, '19:00'), 50, { activityId: 13, places: [place(1201, debt(0), at(-6, '12:00'))] }),
  ];
}
