import type { AvailableUnit } from './units';

/** What the member reached in an exercise, and for how many repetitions or the like. */
export interface ExerciseResult {
  id: number;
  idResultUnit: number;
  idMetricUnit: number;
  date: string;
  result: number;
  metricValue: number;
  notes: string;
}

export interface ExerciseDetails {
  id: number;
  name: string;
  /** HTML. */
  description: string;
  image: string;
  units: AvailableUnit[];
  isWeightExercise: boolean;
}

/** One of the centre's exercises. */
export interface Exercise extends ExerciseDetails {
  idCategory: string;
  resultCount: number;
}

/** An exercise of the dashboard, with the member's latest results. */
export interface ExerciseWithResults extends ExerciseDetails {
  results: ExerciseResult[];
}

export interface ExerciseCategory {
  id: string;
  category: string;
}

/** A result to save. */
export interface ExerciseResultParams {
  idExercise: number;
  /** Only of a result that is there already. */
  idRecord?: number;
  idResultUnit: number;
  idMetricUnit: number;
  result: number;
  metricValue: number;
  /** "yyyy-MM-dd" */
  date: string;
  notes: string;
}

/** Results that can be compared: same unit, same metric, as often. */
export interface SelectedMetricAndResultUnit {
  /** Null without a metric. */
  idMetric: number | null;
  idUnit: number;
  metricValue: number;
}
