/*
 * Supplies planned workouts, the benchmarks measured in them and the results that members reached.
 * A workout lists benchmark ids, and a result names both its workout and its benchmark, so the
 * three lists fit together by number alone and nothing here checks the links. Dates count from the
 * current day at each call. The day of a result is given apart from that of its workout, so moving
 * one means moving the other by hand.
 */
import { at } from '../dates.ts';
import type { Benchmark, BenchmarkFormat, BenchmarkResult } from './benchmarks.ts';
import { NURIA, REGULARS } from './booking/people.ts';

/** A workout of the day, as a trainer plans it. */
export interface Wod {
  id: number;
  name: string;
  activityName: string;
  /** From then on the members write down their results. */
  date: Date;
  instructions: string;
  warmUp: string;
  strengthType: 'skill' | 'strength';
  strength: string;
  /**
   * Benchmarks and workouts are numbered apart: 751 is a benchmark and also the second of the
   * earlier workouts.
   */
  benchmarkIds: number[];
  coolDown: string;
  belongsToCompetition: boolean;
  /** Who took part. */
  memberIds: number[];
}

const [MARTA, LEO, EMMA] = [1201, 1202, 1203];

/**
 * Unless given says otherwise, the same four members take part. Workout 701 lies ahead and passes
 * an empty list.
 */
function wod(id: number, date: Date, name: string, benchmarkIds: number[], given: Partial<Wod> = {}): Wod {
  return {
    id,
    name,
    activityName: 'Fuerza total',
    date,
    instructions: '',
    warmUp: '',
    strengthType: 'strength',
    strength: '',
    benchmarkIds,
    coolDown: '',
    belongsToCompetition: false,
    memberIds: [MARTA, LEO, EMMA, NURIA],
    ...given,
  };
}

/** What was trained every three days until a quarter ago. */
const EARLIER = [
  'Doce días de fiesta',
  'Peso muerto pesado',
  'Cindy en equipo',
  'Carrera del barrio',
  'Saltos y más saltos',
  'Homenaje de verano por parejas, con chaleco y carrera hasta la playa',
];

/**
 * The twenty earlier workouts get ids 750 to 769 and run from 32 to 89 days back. Six titles go
 * round, so index 6, at 50 days back, has the first title again.
 */
export const createWods = (): Wod[] => [
  wod(701, at(3, '16:30'), 'Fuerza y remo', [711, 712], {
    instructions: 'Elige un peso con el que llegues bien a la última serie.',
    warmUp: '<p>Cinco minutos de remo suave y movilidad de cadera.</p>',
    strength: '<p>5 × 5 sentadillas traseras, con dos minutos de descanso.</p>',
    coolDown: '<p>Estiramientos de espalda y piernas.</p>',
    memberIds: [],
  }),
  wod(702, at(-1, '19:30'), 'Fuerza y Fran', [721, 722, 723, 724, 725, 726], {
    instructions: 'Parejas de un nivel parecido. Si hoy es tu primer día, usa la barra vacía y pregunta a Iván.',
    warmUp: '<p>400 m de carrera suave</p><p>2 rondas: 10 sentadillas, 10 flexiones, 10 remos con goma</p>',
    strength: '<p>Sentadilla frontal, 5 × 3 al 80 %</p>',
    coolDown: '<p>Estiramientos, 5 minutos</p>',
  }),
  wod(703, at(-4, '19:30'), 'Remo por parejas', [731]),
  wod(704, at(-8, '10:00'), 'Reto de los barrios', [741], { belongsToCompetition: true }),
  ...Array.from({ length: 20 }, (_, index) =>
    wod(750 + index, at(-32 - 3 * index, '19:30'), EARLIER[index % EARLIER.length], [751]),
  ),
  wod(780, at(-400, '19:30'), 'Vuelta a casa', [751]),
];

/**
 * An empty text stays empty instead of becoming an empty paragraph, because the && stops at it;
 * benchmark 725 needs this.
 */
function part(id: number, name: string, format: BenchmarkFormat, text: string, hasTieBreak = false): Benchmark {
  return { id, name, format, description: text && `<p>${text}</p>`, hasTieBreak, categoryId: null };
}

/** What is measured in the workouts, beside the benchmarks that everybody knows. */
export const createWodBenchmarks = (): Benchmark[] => [
  part(711, 'Remo 500 m', 'time', 'Una sola serie, a tope.'),
  part(712, 'Balanceos con pesa', 'reps', 'Tantos como puedas en cuatro minutos.'),
  part(721, 'Fran', 'time', '21-15-9: thrusters a 43 / 30 kg y dominadas', true),
  part(722, 'Peso muerto', 'weight', '5 × 3 repeticiones, sube cada serie'),
  part(723, 'Saltos dobles', 'reps', 'Tantos como puedas en tres minutos'),
  part(724, 'Rondas de core', 'rounds', 'Diez minutos: 10 elevaciones, 20 giros, 30 segundos de plancha'),
  part(725, 'Carrera de 6 minutos', 'distance', ''),
  part(726, 'Habilidad', 'text', 'Escribe hasta dónde has llegado con el pino'),
  part(731, '2.000 m de remo en relevos', 'time', 'Cambio cada 250 m'),
  part(741, 'Circuito del reto', 'time', 'Con juez y dorsal', true),
  part(751, 'Rondas en 12 minutos', 'rounds', 'Cada ronda: 5 cargadas, 10 burpees, 200 m de carrera'),
];

/** What was reached in the workouts. */
export function createWodResults(): BenchmarkResult[] {
  // Local, so each call starts again at 9501, unlike the counter for notices, which runs on.
  let id = 9500;
  // What result holds follows the format of the benchmark: a number for 721, a text for 726, or
  // null where there is none. told has to bring the unit for weights and the competition flag,
  // since entry doesn't look at the benchmark or the workout.
  const entry = (
    memberId: number,
    wodId: number,
    benchmarkId: number,
    days: number,
    intensity: string,
    result: BenchmarkResult['result'],
    told: Partial<BenchmarkResult> = {},
  ): BenchmarkResult => ({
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
    wodId,
    verified: null,
    belongsToCompetition: false,
    ...told,
  });
  // At least twelve regulars have to show their name: others[11] would otherwise be undefined and
  // end up as a memberId, while the slices would just get shorter.
  const others = REGULARS.filter(({ showsName }) => showsName).map((regular) => regular.id);
  const trainer = { by: 'Iván Costa', on: at(-3, '10:15') };
  // The index in each map counts within its slice. For benchmark 721 the first nine get 228 to 364
  // in steps of 17, six as rx and three as sc, so the 271 of member 1201 falls between 262 and
  // 279. The weights start at others[2] with 140 and drop by 7.5 each to 102.5.
  return [
    entry(MARTA, 702, 721, -1, 'rx', 271, {
      notes: 'Dominadas sin goma hasta la última serie. La próxima vez, salir más tranquila.',
    }),
    entry(MARTA, 702, 722, -1, 'rx', 95, { unit: 'Kg' }),
    entry(MARTA, 702, 723, -1, 'rx', 142),
    entry(MARTA, 702, 724, -1, 'rx', 7),
    entry(MARTA, 702, 725, -1, 'rx', 1290),
    entry(MARTA, 702, 726, -1, 'sc', 'Quince segundos contra la pared'),
    // She has written down one of six.
    entry(EMMA, 702, 721, -1, 'sc', 344),
    entry(MARTA, 703, 731, -4, 'rx', 492, { verified: trainer }),
    entry(MARTA, 704, 741, -8, 'rx', 734, { belongsToCompetition: true }),
    ...others.slice(0, 9).map((one, index) => entry(one, 702, 721, -1, index < 6 ? 'rx' : 'sc', 228 + 17 * index)),
    entry(others[9], 702, 721, -1, 'rx', null, { tieBreak: 63 }),
    entry(others[10], 702, 721, -1, 'rx', null, { tieBreak: 71 }),
    entry(others[11], 702, 721, -1, 'op', null),
    ...others
      .slice(2, 8)
      .map((one, index) => entry(one, 702, 722, -1, index < 4 ? 'rx' : 'sc', 140 - 7.5 * index, { unit: 'Kg' })),
    ...others.slice(4, 7).map((one, index) => entry(one, 702, 723, -1, 'rx', 96 + 31 * index)),
    ...others.slice(1, 4).map((one, index) => entry(one, 702, 725, -1, 'rx', 1240 + 85 * index)),
    entry(others[3], 702, 726, -1, 'rx', 'Diez segundos sin pared'),
    entry(others[8], 702, 726, -1, 'sc', 'Pies en el cajón'),
    ...others.slice(3, 7).map((one, index) => entry(one, 703, 731, -4, 'rx', 455 + 19 * index)),
    ...others.slice(0, 5).map((one, index) => entry(one, 704, 741, -8, 'rx', 655 + 28 * index, { belongsToCompetition: true })),
  ];
}
