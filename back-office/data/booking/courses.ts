/*
 * Builds the courses with their members, waiting lists and debts, and derives the weekly calendar
 * sessions from them. Courses have to exist first, since createCourseSessions reads their dates,
 * room and trainer. Places, waiting lists and prices stay on the course and aren't handed to its
 * sessions. Between them the courses cover the states a booking can meet: full, closed, not yet
 * open, drawn, behind a code, or partly paid.
 */
import { at } from '../../dates.ts';
import { TALVO } from '../centers.ts';
import { backdate, debt, debtToPaySoon, paidDebt } from './debts.ts';
import { NURIA, regulars } from './people.ts';
import { newSession, place, type FormField, type Place, type Session } from './sessions.ts';

export interface CourseCategory {
  id: number;
  centerId: number;
  parentId: number | null;
  name: string;
}

/** A run of weekly sessions that a member joins as a whole. */
export interface Course {
  id: number;
  categoryId: number;
  name: string;
  image: string;
  description: string;
  trainer: string;
  first: Date;
  /**
   * The end of the last session, so it lies an hour after that session's start.
   */
  last: Date;
  minutes: number;
  resourceIds: number[];
  capacity: number;
  waitingCapacity: number;
  price: number;
  /**
   * With a deposit of 20, a payment of exactly 20 gives paid status 4, and any other part payment
   * gives 5.
   */
  deposit: number;
  /** Monthly parts in which the centre may collect the price. */
  instalments: number;
  minAge: number | null;
  maxAge: number | null;
  opensAt: Date;
  closesAt: Date;
  bookedOnline: boolean;
  /** Booked online it must be paid soon, or the place is lost. */
  paidOnline: boolean;
  /** Only who has this code may join. */
  code: string | null;
  /** Places are given by a draw among those who wait. */
  draw: { isDone: boolean } | null;
  /** Last moment to leave; null when the course can't be left. */
  leaveUntil: Date | null;
  terms: string;
  form: FormField[];
  training: string;
  places: Place[];
  /**
   * Member ids without debts. Courses with a pending draw go past waitingCapacity: ten wait for
   * 72, where the default is 4.
   */
  waiting: number[];
}

/**
 * Used only to count weeks. Dates themselves move by calendar days, because a day on which the
 * clocks change isn't this long.
 */
const DAY = 86_400_000;
export function createCourseCategories(): CourseCategory[] {
  return [
    { id: 21, centerId: TALVO, parentId: null, name: 'Natación' },
    { id: 22, centerId: TALVO, parentId: 21, name: 'Natación para adultos' },
    { id: 23, centerId: TALVO, parentId: null, name: 'Pádel' },
    { id: 24, centerId: TALVO, parentId: null, name: 'Salud' },
  ];
}

/**
 * Takes the start as a day offset and a time, and the length in weeks. Course 71 starts on day -11
 * and runs 9 weeks, so its last session is on day -11 + 8 * 7 = 45.
 */
function course(
  id: number,
  categoryId: number,
  name: string,
  day: number,
  time: string,
  weeks: number,
  given: Partial<Course>,
): Course {
  const minutes = 60;
  const first = at(day, time);
  const last = at(day + (weeks - 1) * 7, time);
  // Changes the debts in place, and the same objects go into the course below. For a course that
  // has begun, booking and payments move to a day before the start; for one still ahead nothing
  // changes.
  backdate(
    (given.places ?? []).map((taken) => taken.debt),
    first,
  );
  // By default a course is open already: booking began 30 days before today or before a start in
  // the past, so day -11 gives -41 and day 12 gives -30. It closes at midnight as the first day
  // begins. leaveUntil is the same Date object as first, so changing one in place changes both.
  return {
    id,
    categoryId,
    name,
    image: categoryId === 23 ? 'padel' : categoryId === 24 ? 'yoga' : 'swimming',
    description: '<p>Un grupo pequeño, el mismo monitor todas las semanas y un plan para practicar por tu cuenta.</p>',
    trainer: 'Noelia Ribes',
    first,
    last: new Date(last.getTime() + minutes * 60_000),
    minutes,
    resourceIds: categoryId === 23 ? [41] : categoryId === 24 ? [45] : [44],
    capacity: 8,
    waitingCapacity: 4,
    price: 80,
    deposit: 0,
    instalments: 3,
    minAge: null,
    maxAge: null,
    opensAt: at(Math.min(day, 0) - 30, '08:00'),
    closesAt: at(day, '00:00'),
    bookedOnline: true,
    paidOnline: false,
    code: null,
    draw: null,
    leaveUntil: first,
    terms: '',
    form: [],
    training: '',
    places: [],
    waiting: [],
    ...given,
  };
}

/**
 * Makes a separate debt for each member, so that a refund to one leaves the others paid.
 */
const others = (count: number, start = 0): Place[] => regulars(count, start).map((id) => place(id, paidDebt(80)));

export function createCourses(): Course[] {
  const end = (day: number): Date => at(day, '23:59');
  // NURIA's places show the ways of paying. In 81, 40 of 120 are paid and instalments collect the
  // other 80, so due() gives 0. In 82 the time to pay runs down and renews. In 83 a debit is under
  // way, in 84 nothing is paid yet, and in 86, already over, 30 of 80 are open.
  return [
    course(71, 22, 'Crol desde cero', -11, '19:00', 9, {
      places: [place(1201, paidDebt(80)), ...others(5)],
      leaveUntil: end(60),
      training: '<p>Semana 3: respiración lateral. Practica cuatro largos con tabla.</p>',
    }),
    course(72, 23, 'Pádel: iniciación', 12, '18:00', 9, { draw: { isDone: false }, waiting: [...regulars(9), 1201] }),
    course(73, 22, 'Mejora tu estilo', 9, '20:00', 8, {
      places: others(3),
      paidOnline: true,
      terms: '<p>Las clases que pierdas se recuperan en la misma semana.</p>',
      form: [{ name: 'nivel', label: '¿Cuántos largos nadas seguidos?', type: 'number', required: true, values: [] }],
    }),
    course(74, 22, 'Travesías: aguas abiertas', 15, '09:00', 6, { places: others(8), waiting: regulars(1, 12) }),
    course(75, 23, 'Pádel: equipo de competición', 8, '20:00', 10, { places: others(4), code: 'TALVO-27' }),
    course(76, 21, 'Escuela de natación infantil', 10, '17:30', 10, { places: others(2), minAge: 4, maxAge: 12 }),
    course(77, 24, 'Espalda sana', 40, '10:00', 8, { opensAt: at(12, '08:00') }),
    course(78, 24, 'Marcha nórdica', 3, '10:00', 8, { places: others(6), closesAt: end(-1) }),
    course(79, 24, 'Preparación al parto', 6, '12:00', 6, { places: others(3), bookedOnline: false }),
    course(80, 23, 'Pádel: tardes de verano', 5, '19:00', 6, { places: others(8), waiting: regulars(4, 12) }),
    course(87, 23, 'Pádel: liga de parejas', 20, '19:00', 10, { draw: { isDone: false }, waiting: regulars(5) }),

    course(81, 22, 'Técnica con aletas', -25, '20:00', 12, {
      places: [place(NURIA, debt(120, { paid: 40, collection: 'instalments' })), ...others(4)],
      price: 120,
      leaveUntil: end(80),
    }),
    course(82, 24, 'Pilates para corredores', 6, '08:00', 8, {
      places: [place(NURIA, debtToPaySoon(80, { renews: true })), ...others(4)],
      paidOnline: true,
    }),
    course(83, 24, 'Movilidad de hombro', 7, '08:00', 8, {
      places: [place(NURIA, debt(80, { collection: 'debit' })), ...others(2)],
    }),
    course(84, 23, 'Pádel: domingos', 8, '11:00', 8, {
      draw: { isDone: true },
      deposit: 20,
      places: [place(NURIA, debt(80, { deposit: 20 })), ...others(7)],
      waiting: regulars(3, 12),
    }),
    course(85, 23, 'Pádel: sábados', 9, '11:00', 8, {
      draw: { isDone: true },
      places: others(8),
      waiting: [...regulars(2, 12), NURIA],
    }),
    course(86, 24, 'Abdominales sin dolor', -70, '09:00', 8, { places: [place(NURIA, debt(80, { paid: 50 })), ...others(5)] }),
  ];
}

/** Every week of every course is a session on the calendar. Who is in the course is in all of them. */
export function createCourseSessions(courses: readonly Course[]): Session[] {
  // The hour by which last exceeds the final start, or a clock change, vanishes in the rounding.
  // Course 71 spans 56 days and an hour, which rounds to 8 weeks, and the first session makes it
  // 9.
  return courses.flatMap(({ id, first, last, minutes, trainer, resourceIds, capacity, training }) =>
    Array.from({ length: Math.round((last.getTime() - first.getTime()) / (7 * DAY)) + 1 }, (_, week) => {
      // A copy, because setDate changes its object and would otherwise move the start of the
      // course itself.
      const start = new Date(first);
      start.setDate(start.getDate() + week * 7);
      const doors = [{ id: 31, name: 'Entrada principal' }];
      // Course 71 gets sessions 7100 to 7108. Ids stay apart as long as a course has no more than
      // 100 weeks.
      return newSession(id * 100 + week, start, minutes, { courseId: id, trainer, resourceIds, capacity, training, doors });
    }),
  );
}
