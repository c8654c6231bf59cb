/*
 * Supplies what members can measure, in training and on the body, and the results that they
 * reached. A result points to its exercise or body measure by id and to its unit by id, so the
 * bare number means nothing until the unit is known. The unit constants tie both halves together,
 * since exercises, measures and results take them from here. The lists are built anew on each
 * call, with dates counted from the current day.
 */
import { at } from '../dates.ts';

export interface Unit {
  id: number;
  abbreviation: string;
}

export interface Exercise {
  id: number;
  name: string;
  categoryId: number;
  /** HTML. */
  description: string;
  units: Unit[];
}

/** What a member reached, and with which metric: a lift for its repetitions. */
export interface ExerciseResult {
  id: number;
  memberId: number;
  exerciseId: number;
  /**
   * Comparable only within one unitId: member 1201 has back squats of 65 in kilograms and 110 in
   * pounds, and the second is the lighter lift, at about 50 kg.
   */
  result: number;
  unitId: number;
  /**
   * Null when the result stands alone. Otherwise it qualifies the result: 62.5 Kg with 5 Reps is a
   * weight lifted five times, and 300 s with 3 Rondas is a time for three rounds.
   */
  metric: { unitId: number; value: number } | null;
  date: Date;
  notes: string;
}

/** The app names it. */
export interface BodyMeasure {
  id: number;
  name: string;
  description: string;
  units: Unit[];
}

export interface BodyResult {
  id: number;
  memberId: number;
  measureId: number;
  result: number;
  unitId: number;
  date: Date;
  notes: string;
}

/**
 * Results store the ids of these units, so an id can't change alone. The objects are shared, not
 * copied: changing one in place would show in every exercise and measure that lists it.
 */
const KG = { id: 1, abbreviation: 'Kg' };
const LBS = { id: 2, abbreviation: 'Lbs' };
const CM = { id: 3, abbreviation: 'cm' };
const INCHES = { id: 4, abbreviation: 'in' };
const PERCENT = { id: 5, abbreviation: '%' };
const ROUNDS = { id: 10, abbreviation: 'Rondas' };
const REPETITIONS = { id: 11, abbreviation: 'Reps' };
const SECONDS = { id: 12, abbreviation: 's' };

/** The category of lifts. */
export const STRENGTH = 1;

export const createExerciseCategories = () => [
  { id: STRENGTH, name: 'Fuerza' },
  { id: 2, name: 'Gimnasia' },
  { id: 3, name: 'Cardio' },
];

export function createExercises(): Exercise[] {
  const lift = (id: number, name: string, description = ''): Exercise => ({
    id,
    name,
    categoryId: STRENGTH,
    description,
    units: [KG, LBS, REPETITIONS],
  });
  return [
    lift(601, 'Sentadilla trasera', '<p>Barra sobre los trapecios, baja hasta romper el paralelo.</p>'),
    lift(602, 'Peso muerto', '<p>Espalda recta, la barra sube pegada a las piernas.</p>'),
    { id: 603, name: 'Remo 500 m', categoryId: 3, description: '', units: [SECONDS] },
    lift(604, 'Press de banca'),
    lift(605, 'Cargada'),
    lift(606, 'Arrancada'),
    {
      id: 607,
      name: 'Plancha abdominal con apoyo de antebrazos y pies elevados',
      categoryId: 2,
      description: '',
      units: [SECONDS, ROUNDS, KG],
    },
    { id: 608, name: 'Dominadas', categoryId: 2, description: '', units: [REPETITIONS, SECONDS, KG] },
    { id: 609, name: 'Salto al cajón', categoryId: 2, description: '', units: [CM, INCHES, REPETITIONS] },
    { id: 610, name: 'Carrera de 5 km', categoryId: 3, description: '', units: [SECONDS] },
  ];
}

export function createExerciseResults(): ExerciseResult[] {
  const [marta, bruno] = [1201, 1241];
  const reps = (value: number) => ({ unitId: REPETITIONS.id, value });
  const rounds = (value: number) => ({ unitId: ROUNDS.id, value });
  const entry = (
    id: number,
    memberId: number,
    exerciseId: number,
    days: number,
    result: number,
    unit: Unit,
    metric: ExerciseResult['metric'] = null,
    notes = '',
  ): ExerciseResult => ({ id, memberId, exerciseId, result, unitId: unit.id, metric, date: at(days), notes });
  // Not in order of date: entry 658 is 160 days old and 659 only 60.
  return [
    entry(651, marta, 601, -4, 62.5, KG, reps(5)),
    entry(652, marta, 603, -11, 112, SECONDS),
    entry(653, marta, 602, -25, 80, KG, reps(3)),
    entry(654, marta, 601, -39, 65, KG, reps(3), 'Sin cinturón.'),
    entry(655, marta, 601, -68, 57.5, KG, reps(5)),
    entry(656, marta, 601, -96, 60, KG, reps(1)),
    entry(657, marta, 601, -131, 110, LBS, reps(5)),
    entry(658, marta, 601, -160, 50, KG, reps(4)),
    entry(659, marta, 603, -60, 116, SECONDS),
    entry(660, marta, 603, -120, 121, SECONDS),
    entry(661, marta, 607, -33, 300, SECONDS, rounds(3)),
    entry(662, marta, 607, -80, 270, SECONDS, rounds(3)),
    entry(663, marta, 607, -92, 95, SECONDS),
    entry(664, marta, 608, -45, 9, REPETITIONS),
    entry(665, marta, 608, -90, 7, REPETITIONS),
    // Longer than the editor's longest new time.
    entry(666, marta, 610, -50, 4380, SECONDS, null, 'Con el grupo de los domingos.'),
    // Ten years, two lifts a week; the first ones in kilograms.
    ...Array.from({ length: 1000 }, (_, index) => {
      // Index 0 is the newest entry, at -2 days and year 10. Steps of 3.65 days make 100 entries a
      // year, down to -3648 days and year 0.01 at index 999, so year counts up from the start of
      // the training.
      const [days, year] = [Math.round(-3.65 * index) - 2, 10 - index / 100];
      // A slow climb of 11 pounds a year from 115, with a wave of up to 9 either way and a jitter
      // of 0 to 10. Index 0 gives 115 + 110 + 0 + 0 = 225.
      const pounds = 115 + 11 * year + 9 * Math.sin(index / 9) + ((index * 7) % 11);
      // True from index 801 on, as index 800 gives exactly 2. A pound is reckoned as 0.45 kg and
      // the result rounded to halves: 130 pounds give 117 / 2 = 58.5.
      return year < 2
        ? entry(20_000 + index, bruno, 601, days, Math.round(pounds * 0.9) / 2, KG, reps(1 + (index % 5)))
        : entry(20_000 + index, bruno, 601, days, Math.round(pounds), LBS, reps(1 + (index % 5)));
    }),
  ];
}

/**
 * Ids are not positions: 4 is left out, so a measure has to be looked up by its id.
 */
export function createBodyMeasures(): BodyMeasure[] {
  return [
    { id: 1, name: 'Peso', description: '<p>Mejor por la mañana, antes de desayunar.</p>', units: [KG, LBS] },
    { id: 2, name: 'Altura', description: '', units: [CM, INCHES] },
    { id: 3, name: 'Grasa corporal', description: '', units: [PERCENT] },
    { id: 5, name: 'Pecho', description: '', units: [CM, INCHES] },
    { id: 6, name: 'Cintura', description: '', units: [CM, INCHES] },
    { id: 7, name: 'Cadera', description: '', units: [CM, INCHES] },
    { id: 8, name: 'Brazo', description: '', units: [CM, INCHES] },
    { id: 9, name: 'Muslo', description: '', units: [CM, INCHES] },
  ];
}

export function createBodyResults(): BodyResult[] {
  const marta = 1201;
  // Newest first, 24 days apart: 63.2 is from 3 days ago and 66.4 from 171 days ago.
  const weights = [63.2, 64.6, 64.2, 64.4, 65.1, 65.4, 66, 66.4];
  return [
    ...weights.map((result, index) => ({
      id: 671 + index,
      memberId: marta,
      measureId: 1,
      result,
      unitId: KG.id,
      date: at(-3 - 24 * index),
      notes: '',
    })),
    { id: 681, memberId: marta, measureId: 1, result: 147, unitId: LBS.id, date: at(-210), notes: 'Báscula del hotel' },
    { id: 682, memberId: marta, measureId: 3, result: 24.5, unitId: PERCENT.id, date: at(-30), notes: '' },
  ];
}
