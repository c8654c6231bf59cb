import { signedIn, type MemberCall, type Route } from '../api.ts';
import type { Benchmark, BenchmarkResult } from '../data/benchmarks.ts';
import { at, dayText, stamp } from '../dates.ts';
import { refuse } from '../reply.ts';
import { find } from '../world.ts';

export const INTENSITIES = ['rx', 'sc', 'op'];
const UNITS = ['Kg', 'Lbs'] as const;
export const MAX_NOTES = 1500;

/** As the app's texts number them. */
const Refused = { GONE: 4, NOT_YOURS: 7, NOT_VALID: 24 } as const;

const benchmarkReply = ({ id, name, format, description, hasTieBreak }: Benchmark) => ({
  id_benchmark: id,
  name,
  result_format: format,
  description_html: description,
  image: null,
  has_tie_break_criterion: hasTieBreak,
});

function resultReply(entry: BenchmarkResult) {
  return {
    id_benchmark_result: entry.id,
    id_wod: entry.wodId,
    result: entry.result === null ? null : String(entry.result),
    result_unit: entry.unit,
    tie_break: entry.tieBreak,
    completed: entry.result !== null,
    intensity: entry.intensity,
    date: dayText(entry.date),
    notes: entry.notes,
    privacy: entry.isVisible,
    verified_by: entry.verified?.by ?? null,
    verified_timestamp: entry.verified && stamp(entry.verified.on),
    belongs_to_competition: entry.belongsToCompetition,
  };
}

/** What was entered last comes first. */
const ownResults = ({ world, sender }: MemberCall, benchmarkId: number): BenchmarkResult[] =>
  world.benchmarkResults.filter((entry) => entry.memberId === sender.id && entry.benchmarkId === benchmarkId).reverse();

/** The member's own result, if it can still be changed. */
function changeable(call: MemberCall): BenchmarkResult {
  const entry = find(call.world.benchmarkResults, call.number('id_benchmark_result')) ?? refuse(Refused.GONE);
  if (entry.memberId !== call.sender.id || entry.verified || entry.belongsToCompetition) refuse(Refused.NOT_YOURS);
  return entry;
}

/** What was reached: a whole result, or the repetitions of an attempt that was not finished. */
export function readReached(
  read: (name: string) => string,
  { format }: Benchmark,
  notValid: number,
): Pick<BenchmarkResult, 'result' | 'tieBreak' | 'unit'> {
  const [text, tieBreak] = [read('result').trim(), read('tie_break')];
  if (!text) return /^\d+$/.test(tieBreak) ? { result: null, tieBreak: Number(tieBreak), unit: null } : refuse(notValid);
  if (format === 'text') return { result: text, tieBreak: 0, unit: null };
  const result = Number(text);
  const isWhole = format === 'weight' || format === 'distance' || Number.isInteger(result);
  const unit = format === 'weight' ? UNITS.find((name) => name === read('result_unit')) : null;
  if (!(result >= (format === 'time' ? 1 : 0)) || !isWhole || unit === undefined) refuse(notValid);
  return { result, tieBreak: 0, unit };
}

export const routes: Route[] = [
  signedIn('POST', 'wods/getBenchmarkCategories.php', (call) => ({
    benchmark_categories: call.world.benchmarkCategories.map((category) => ({
      id_category: category.id,
      name: category.name,
      benchmarks: call.world.benchmarks
        .filter(({ categoryId }) => categoryId === category.id)
        .map((benchmark) => ({ ...benchmarkReply(benchmark), record_count: ownResults(call, benchmark.id).length })),
    })),
  })),

  // What was trained at the centre, one entry for each time.
  signedIn('POST', 'wods/getNoFavoriteBenchmarks.php', ({ world }) => ({
    benchmarks: world.wods
      .filter(({ date }) => date <= new Date())
      .flatMap((wod) =>
        wod.benchmarkIds.map((id) => ({
          ...benchmarkReply(find(world.benchmarks, id)!),
          wod_name: wod.name,
          date: dayText(wod.date),
        })),
      ),
  })),

  signedIn('POST', 'records/getBenchmarkResults.php', (call) => ({
    benchmark_results: ownResults(call, call.number('id_benchmark')).map(resultReply),
  })),

  signedIn('POST', 'wods/saveBenchmarkResult.php', (call) => {
    const { world, sender } = call;
    const benchmark = find(world.benchmarks, call.number('id_benchmark')) ?? refuse(Refused.GONE);
    const old = call.has('id_benchmark_result') ? changeable(call) : null;
    const date = new Date(`${call.text('date')}T00:00`);
    const [intensity, notes] = [call.text('intensity'), call.text('notes')];
    const isValid = INTENSITIES.includes(intensity) && date <= at(0) && notes.length <= MAX_NOTES;
    if (!isValid || (old && old.benchmarkId !== benchmark.id)) refuse(Refused.NOT_VALID);
    const reached = readReached((name) => call.text(name), benchmark, Refused.NOT_VALID);
    const told = { ...reached, intensity, notes, isVisible: call.flag('privacy'), date: old?.wodId ? old.date : date };
    if (old) Object.assign(old, told);
    else {
      world.benchmarkResults.push({
        id: Math.max(...world.benchmarkResults.map(({ id }) => id)) + 1,
        memberId: sender.id,
        benchmarkId: benchmark.id,
        wodId: null,
        verified: null,
        belongsToCompetition: false,
        ...told,
      });
    }
  }),

  signedIn('POST', 'wods/deleteBenchmarkResult.php', (call) => {
    const { benchmarkResults } = call.world;
    benchmarkResults.splice(benchmarkResults.indexOf(changeable(call)), 1);
  }),
];
