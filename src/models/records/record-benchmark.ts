import type { BenchmarkIntensity, ResultFormat, WeightUnit } from '../wod/benchmark';

/** The category that holds the centre's favourite benchmarks. */
export const FAVOURITE_BENCHMARKS_CATEGORY_ID = 9;

export interface BenchmarkResult {
  id: number;
  /** The workout that it belongs to. */
  idWod: number | null;
  unit: WeightUnit | null;
  /** A text in the format TEXT. */
  result: number | string;
  date: string;
  intensity: BenchmarkIntensity;
  completed: boolean;
  /** Who verified the result, or the empty text. */
  verifiedBy: string;
  verifiedByTimestamp: string;
  belongsToCompetition: boolean;
  privacy: boolean;
  notes: string;
  tieBreak: number;
}

export interface RecordBenchmark {
  id: number;
  /** HTML. */
  description: string;
  image: string;
  name: string;
  format: ResultFormat;
  resultCount: number;
  hasTieBreakCriterion: boolean;
}

/** A benchmark of one of the centre's workouts. */
export interface CustomBenchmark extends RecordBenchmark {
  wodName: string;
  date: string;
}

export interface BenchmarkCategory {
  id: number;
  name: string;
  benchmarks: RecordBenchmark[];
}
