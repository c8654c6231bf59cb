import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { ExerciseResult, ExerciseResultParams } from '@app/models/records/exercise';
import { NO_METRIC_ID } from '@app/models/records/units';

/** Saves a new result of an exercise, or a corrected one. */
@Service()
export class SaveExerciseResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(params: ExerciseResultParams): Promise<Sent> {
    const { idExercise, idRecord, idResultUnit, idMetricUnit, metricValue, result, date, notes } = params;
    return this.authService.send(
      this.apiRoutes.saveExerciseResultUrl(),
      (ids) => ({
        ...asAuthor(ids),
        id_exercise: idExercise,
        id_result_unit: idResultUnit,
        result,
        date,
        notes,
        ...(idMetricUnit !== NO_METRIC_ID && { id_type_of_metric: idMetricUnit, type_of_metric_value: metricValue }),
        ...(idRecord !== undefined && { id_record: idRecord }),
      }),
      { errors: 'error.savePersonalRecord.' },
    );
  }

  /** What the lost answer would have said, told by the results as they stand. An equal one that was `known` is another one. */
  found(now: readonly ExerciseResult[], params: ExerciseResultParams, known: readonly ExerciseResult[]): UseCaseResult | null {
    const isMeant = ({ id }: ExerciseResult) =>
      params.idRecord === undefined ? known.every((result) => result.id !== id) : id === params.idRecord;
    return now.some((result) => isMeant(result) && isSame(result, params)) ? DONE : null;
  }
}

function isSame(result: ExerciseResult, params: ExerciseResultParams): boolean {
  return (
    result.idResultUnit === params.idResultUnit &&
    result.idMetricUnit === params.idMetricUnit &&
    result.result === params.result &&
    (params.idMetricUnit === NO_METRIC_ID || result.metricValue === params.metricValue) &&
    result.date.startsWith(params.date) &&
    result.notes === params.notes
  );
}
