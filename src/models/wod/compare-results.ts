import { KG_PER_LB } from '../records/units';
import { BenchmarkIntensity, ResultFormat, WeightUnit } from './benchmark';

/** What decides a place on a board: a result, or the repetitions of an attempt that was not finished. */
export interface RankedResult {
  intensity: string | null;
  result: number | string | null;
  /** Of a weight. */
  resultUnit: string | null;
  /** 0 when there is none. */
  tieBreak: number;
}

const LEVELS: readonly (string | null)[] = [BenchmarkIntensity.RX, BenchmarkIntensity.SC, BenchmarkIntensity.OP];

/** Best first: by level, then finished before unfinished, then by the result. A level that is not known comes last. */
export function compareResults(format: ResultFormat): (one: RankedResult, other: RankedResult) => number {
  return (one, other) =>
    level(one) - level(other) ||
    group(one, format) - group(other, format) ||
    other.tieBreak - one.tieBreak ||
    difference(one, other, format);
}

/** 0 seconds, 0 repetitions and an empty text are no result. */
export function hasResult(result: number | string | null, format: ResultFormat): boolean {
  return Boolean(format === ResultFormat.TEXT ? result : Number(result));
}

function level({ intensity }: RankedResult): number {
  const position = LEVELS.indexOf(intensity);
  return position === -1 ? LEVELS.length : position;
}

function group({ result, tieBreak }: RankedResult, format: ResultFormat): number {
  if (tieBreak) return 1;
  return hasResult(result, format) ? 0 : 2;
}

function difference(one: RankedResult, other: RankedResult, format: ResultFormat): number {
  if (format === ResultFormat.TEXT || !hasResult(one.result, format)) return 0;
  const larger = figure(one, format) - figure(other, format);
  return format === ResultFormat.TIME ? larger : -larger;
}

/** Weights in kilograms. */
function figure({ result, resultUnit }: RankedResult, format: ResultFormat): number {
  const isInPounds = format === ResultFormat.WEIGHT && resultUnit === WeightUnit.LBS;
  return Number(result) * (isInPounds ? KG_PER_LB : 1);
}
