/** The metric of a result that has none. */
export const NO_METRIC_ID = -1;

/** Whole seconds, shown as minutes and seconds. Here less is better. */
export const SECONDS_UNIT_ID = 12;

export const KG_PER_LB = 0.45359237;

export enum RecordUnitId {
  KG = 1,
  LBS = 2,
  REPS = 11,
}

export interface AvailableUnit {
  id: number;
  abbreviation: string;
}
