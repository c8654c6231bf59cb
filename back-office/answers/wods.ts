import { signedIn, type MemberCall, type Route } from '../api.ts';
import type { Benchmark, BenchmarkResult } from '../data/benchmarks.ts';
import { REGULARS } from '../data/booking/people.ts';
import { fullName } from '../data/members.ts';
import type { Wod } from '../data/wods.ts';
import { dayText, stamp } from '../dates.ts';
import { refuse, refuseWithStatus } from '../reply.ts';
import { find } from '../world.ts';
import { INTENSITIES, MAX_NOTES, readReached } from './benchmarks.ts';

/** As the app's texts number them. */
const Refused = { COMPETITION: 1, NOT_VALID: 2, VERIFIED: 3, TOO_EARLY: 4 } as const;

const askedWod = (call: MemberCall): Wod => find(call.world.wods, call.number('id_wod')) ?? refuseWithStatus(404);

const benchmarksOf = ({ world }: MemberCall, { benchmarkIds }: Wod): Benchmark[] =>
  benchmarkIds.map((id) => find(world.benchmarks, id)!);

const resultsOf = ({ world }: MemberCall, wod: Wod, benchmark: Benchmark): BenchmarkResult[] =>
  world.benchmarkResults.filter(({ wodId, benchmarkId }) => wodId === wod.id && benchmarkId === benchmark.id);

const ownResult = (call: MemberCall, wod: Wod, benchmark: Benchmark): BenchmarkResult | undefined =>
  resultsOf(call, wod, benchmark).find(({ memberId }) => memberId === call.sender.id);

function wodReply(call: MemberCall, wod: Wod) {
  return {
    id_wod: wod.id,
    name: wod.name,
    activity_name: wod.activityName,
    date: dayText(wod.date),
    belongs_to_competition: wod.belongsToCompetition,
    instructions: wod.instructions,
    warm_up: wod.warmUp,
    skill_strength_type: wod.strengthType,
    skill_strength: wod.strength,
    benchmarks: benchmarksOf(call, wod).map((benchmark) => {
      const own = ownResult(call, wod, benchmark);
      return {
        id_benchmark: benchmark.id,
        name: benchmark.name,
        result: own?.result ?? null,
        result_format: benchmark.format,
        result_unit: own?.unit ?? null,
        completed: !own || own.result !== null,
        has_tie_break_criterion: benchmark.hasTieBreak,
        tie_break: own?.tieBreak ?? 0,
        verified_by: own?.verified?.by ?? null,
        verified_timestamp: own?.verified ? stamp(own.verified.on) : null,
        description_html: benchmark.description,
        intensity: own?.intensity ?? null,
        notes: own?.notes ?? '',
        privacy: Number(own?.isVisible ?? true),
      };
    }),
    cash_out: wod.coolDown,
  };
}

function resultReply(call: MemberCall, entry: BenchmarkResult) {
  const member = find(call.world.members, entry.memberId);
  return {
    intensity: entry.intensity,
    result: entry.result,
    result_unit: entry.unit,
    tie_break: entry.tieBreak,
    notes: entry.notes,
    user: {
      id: entry.memberId,
      name: member ? fullName(member) : find(REGULARS, entry.memberId)!.name,
      avatar: member ? call.avatar(member) : '',
    },
  };
}

/** The parameters "results[0][notes]", "results[1][notes]" and so on, one map for each result. */
function sentResults(call: MemberCall): Map<string, string>[] {
  const results: Map<string, string>[] = [];
  for (const [key, value] of call.entries('results')) {
    const [index, name] = key.split('][');
    (results[Number(index)] ??= new Map<string, string>()).set(name, value);
  }
  return results;
}

function saveResults(call: MemberCall): void {
  const { world, sender } = call;
  const wod = askedWod(call);
  if (wod.belongsToCompetition) refuse(Refused.COMPETITION);
  if (wod.date > new Date()) refuse(Refused.TOO_EARLY);
  const benchmarks = benchmarksOf(call, wod);
  if (benchmarks.some((benchmark) => ownResult(call, wod, benchmark)?.verified)) refuse(Refused.VERIFIED);
  const told = sentResults(call).map((sent) => {
    const read = (name: string): string => sent.get(name) ?? '';
    const benchmark = find(benchmarks, Number(read('id_benchmark'))) ?? refuse(Refused.NOT_VALID);
    const [intensity, notes] = [read('intensity'), read('notes')];
    if (!INTENSITIES.includes(intensity) || notes.length > MAX_NOTES) refuse(Refused.NOT_VALID);
    const reached = readReached(read, benchmark, Refused.NOT_VALID);
    return { benchmark, entry: { ...reached, intensity, notes, isVisible: read('privacy') === 'true' } };
  });
  for (const { benchmark, entry } of told) {
    const old = ownResult(call, wod, benchmark);
    if (old) Object.assign(old, entry);
    else {
      world.benchmarkResults.push({
        id: Math.max(...world.benchmarkResults.map(({ id }) => id)) + 1,
        memberId: sender.id,
        benchmarkId: benchmark.id,
        date: wod.date,
        wodId: wod.id,
        verified: null,
        belongsToCompetition: false,
        ...entry,
      });
    }
  }
}

export const routes: Route[] = [
  signedIn('POST', 'wods/getUserWod.php', (call) => ({ wod: wodReply(call, askedWod(call)) })),

  signedIn('POST', 'wods/getUserWods.php', (call) => ({
    wods: call.world.wods
      .filter(({ memberIds }) => memberIds.includes(call.sender.id))
      .sort((one, other) => other.date.getTime() - one.date.getTime())
      .map((wod) => wodReply(call, wod)),
  })),

  signedIn('POST', 'wods/getWodWhiteboard.php', (call) => {
    const wod = askedWod(call);
    return {
      name: wod.name,
      wod_whiteboard: benchmarksOf(call, wod).map((benchmark) => {
        const own = ownResult(call, wod, benchmark);
        const { id, name, format, description } = benchmark;
        return {
          benchmark: { id, name, result_format: format, description_html: description },
          whiteboard: resultsOf(call, wod, benchmark)
            .filter(({ isVisible }) => isVisible)
            .map((entry) => resultReply(call, entry)),
          ...(own && { currentUserResult: resultReply(call, own) }),
        };
      }),
    };
  }),

  signedIn('POST', 'wods/saveUserWodResults.php', saveResults),
];
