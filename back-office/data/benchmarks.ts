/*
 * Builds the benchmark workouts, their categories and the results that two members have logged for
 * them. A result points to its benchmark by number, and the benchmark's format decides how the
 * result is to be read. Ids of results come from a counter that lives inside one call, so the
 * order of the rows fixes their ids and each call gives the same ones.
 */
import { at } from '../dates.ts';

export type BenchmarkFormat = 'time' | 'text' | 'weight' | 'reps' | 'rounds' | 'distance';

/** A workout to measure oneself by. */
export interface Benchmark {
  id: number;
  name: string;
  /**
   * Decides the type of a result: a string for 'text', as with 833, and a number for the other
   * formats.
   */
  format: BenchmarkFormat;
  description: string;
  /** Who doesn't finish says how many repetitions they reached. */
  hasTieBreak: boolean;
  /** Null for one that the centre made for its workouts. */
  categoryId: number | null;
}

export interface BenchmarkResult {
  id: number;
  memberId: number;
  benchmarkId: number;
  /** Null for an attempt that was not finished. */
  result: number | string | null;
  /**
   * Set for weights and null otherwise. Two results can be compared only after looking here: 490
   * Lbs are about 222 Kg, which lies between the member's 215 and 232.5 Kg.
   */
  unit: 'Kg' | 'Lbs' | null;
  /**
   * Counts when result is null: the unfinished attempt at 801 keeps 63 here. It is 0 where there
   * is nothing to tell.
   */
  tieBreak: number;
  intensity: string;
  date: Date;
  notes: string;
  isVisible: boolean;
  /** The workout of the day in which it was reached. */
  wodId: number | null;
  /**
   * Its date may be later than the attempt's: the one of 88 days ago was confirmed a day
   * afterwards.
   */
  verified: { by: string; on: Date } | null;
  belongsToCompetition: boolean;
}

/** Its benchmarks are the centre's favourites. */
const FAVOURITES = 9;

export const createBenchmarkCategories = () => [
  { id: 1, name: 'Clásicos' },
  { id: 2, name: 'Homenajes' },
  { id: 3, name: 'Remo y carrera' },
  { id: FAVOURITES, name: 'Favoritos' },
];

/**
 * Takes plain text and wraps it in a paragraph, so descriptions are HTML and the text passed in
 * must be fit for that. Its categoryId can't be null, so benchmarks made by the centre for its
 * workouts need another way in.
 */
function classic(
  id: number,
  categoryId: number,
  name: string,
  format: BenchmarkFormat,
  text: string,
  hasTieBreak = false,
): Benchmark {
  return { id, categoryId, name, format, description: `<p>${text}</p>`, hasTieBreak };
}

export function createBenchmarks(): Benchmark[] {
  return [
    classic(801, 1, 'Fran', 'time', '21-15-9: thrusters a 43 / 30 kg y dominadas', true),
    classic(802, 1, 'Cindy', 'rounds', 'Tantas rondas como puedas en 20 minutos: 5 dominadas, 10 flexiones, 15 sentadillas'),
    classic(803, 1, 'Grace', 'time', '30 dos tiempos a 61 / 43 kg'),
    classic(804, 1, 'Helen', 'time', '3 rondas: 400 m de carrera, 21 balanceos con pesa, 12 dominadas'),
    classic(805, 1, 'Diane', 'time', '21-15-9: peso muerto a 102 / 70 kg y flexiones en pino', true),
    classic(806, 1, 'Karen', 'time', '150 lanzamientos de balón a la pared'),
    classic(811, 2, 'Murph', 'time', 'Milla, 100 dominadas, 200 flexiones, 300 sentadillas y otra milla', true),
    classic(812, 2, 'DT', 'time', '5 rondas con la barra a 70 / 48 kg: 12 pesos muertos, 9 cargadas colgantes, 6 empujes'),
    classic(813, 2, 'Michael', 'time', '3 rondas: 800 m de carrera, 50 extensiones de espalda, 50 abdominales'),
    classic(821, 3, '2.000 m de remo', 'time', ''),
    classic(822, 3, '5 km', 'time', ''),
    classic(823, 3, 'Milla', 'time', ''),
    classic(824, 3, 'Carrera de 12 minutos', 'distance', 'Tan lejos como llegues en 12 minutos'),
    classic(831, FAVOURITES, 'Total de fuerza', 'weight', 'La suma de tu mejor sentadilla, press de banca y peso muerto'),
    classic(832, FAVOURITES, 'Burpees en 7 minutos', 'reps', ''),
    classic(
      833,
      FAVOURITES,
      'Habilidad del mes',
      'text',
      'Escribe hasta dónde has llegado con la habilidad que practicamos este mes',
    ),
    classic(
      834,
      FAVOURITES,
      'Circuito del aniversario con chaleco, cuerda y carrera alrededor del parque',
      'time',
      'En equipos de dos, y una foto al final',
    ),
  ];
}

/**
 * Limits what a row may override to these five fields, so that its id, member and result can't be
 * replaced by accident.
 */
type Told = Partial<Pick<BenchmarkResult, 'unit' | 'tieBreak' | 'notes' | 'verified' | 'belongsToCompetition'>>;

export function createBenchmarkResults(): BenchmarkResult[] {
  // Raised before use, so the first row is 8501. A row inserted in the middle shifts the ids of
  // all rows after it.
  let id = 8500;
  // Fixes the member first and gives back a function for that member's rows. Both functions share
  // the one counter, which keeps ids unique across members.
  const by =
    (memberId: number) =>
    (benchmarkId: number, days: number, intensity: string, result: BenchmarkResult['result'], told: Told = {}) => ({
      id: ++id,
      memberId,
      benchmarkId,
      result,
      unit: null,
      tieBreak: 0,
      intensity,
      date: at(days),
      notes: '',
      isVisible: true,
      wodId: null,
      verified: null,
      belongsToCompetition: false,
      ...told,
    });
  const [marta, emma] = [by(1201), by(1203)];
  const trainer = 'Elena Bosch Ruiz';
  // The first 16 rows take ids 8501 to 8516, the generated ones 8517 to 8636. Those go back 30
  // days at a time, from 3 to 3573 days ago. Their results waver but rise with age: index 0 gives
  // 440, index 3 gives 440 + 21 + 3 = 464, index 4 gives 440 + 5 + 4 = 449.
  return [
    marta(801, -5, 'rx', 271, { notes: 'Barra de 15 kg, sin cinturón.' }),
    marta(801, -47, 'rx', 298),
    marta(801, -88, 'rx', 322, { verified: { by: trainer, on: at(-87, '10:15') } }),
    marta(801, -95, 'rx', null, { tieBreak: 63 }),
    marta(801, -122, 'sc', 330),
    marta(801, -160, 'sc', 351),
    marta(801, -193, 'sc', 366),
    marta(802, -30, 'sc', 14),
    marta(831, -12, 'rx', 245, { unit: 'Kg' }),
    marta(831, -70, 'rx', 232.5, { unit: 'Kg' }),
    marta(831, -130, 'sc', 490, { unit: 'Lbs' }),
    marta(831, -190, 'rx', 215, { unit: 'Kg', belongsToCompetition: true }),
    marta(832, -20, 'op', 82),
    marta(833, -9, 'rx', 'Tres subidas al anillo seguidas'),
    marta(833, -45, 'sc', 'Una subida con ayuda'),
    marta(824, -60, 'rx', 2480),
    // A hundred rows and more, as ten years leave them.
    ...Array.from({ length: 120 }, (_, index) =>
      emma(821, -30 * index - 3, index < 70 ? 'rx' : 'sc', 440 + ((index * 7) % 23) + index),
    ),
  ];
}
