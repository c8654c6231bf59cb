import type { ExerciseResult, ExerciseResultParams } from './exercise';
import { SECONDS_UNIT_ID } from './units';

/** Better than every result with the same metric, as often, in the same unit. The former version of a changed result counts. */
export function isNewBest(saved: ExerciseResultParams, otherResults: readonly ExerciseResult[]): boolean {
  return otherResults
    .filter(
      ({ idMetricUnit, idResultUnit, metricValue }) =>
        idMetricUnit === saved.idMetricUnit && idResultUnit === saved.idResultUnit && metricValue === saved.metricValue,
    )
    .every(({ result }) => (saved.idResultUnit === SECONDS_UNIT_ID ? saved.result < result : saved.result > result));
}
