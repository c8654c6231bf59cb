/** The metric of a result that has none. */
export const NO_METRIC_ID = -1;

export interface AvailableUnit {
  id: number;
  abbreviation: string;
}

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

export interface ExerciseWithResults {
  id: number;
  name: string;
  /** HTML. */
  description: string;
  image: string;
  units: AvailableUnit[];
  results: ExerciseResult[];
  isWeightExercise: boolean;
}
