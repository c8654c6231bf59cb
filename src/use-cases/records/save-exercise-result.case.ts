import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ExerciseResult, ExerciseResultParams } from '@app/models/records/exercise';
import { NO_METRIC_ID } from '@app/models/records/units';
import { RecordsService } from '@app/services/records/records.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { ResultSaver } from './result-saver';

/** Saves a new result of an exercise, or a corrected one. Each editor has its own, which remembers what got no answer. */
@Service({ autoProvided: false })
export class SaveExerciseResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);

  private readonly saver = new ResultSaver<ExerciseResult>();

  async execute(params: ExerciseResultParams, otherResults: readonly ExerciseResult[]): Promise<UseCaseResult> {
    const reply = await this.saver.save({
      id: params.idRecord,
      known: otherResults,
      isSame: (result) => isSame(result, params),
      send: (idRecord) => this.send({ ...params, idRecord }),
      load: () => firstValueFrom(this.recordsService.getExerciseResults(params.idExercise)),
    });
    return changeResult(reply, this.errorTextService, 'error.savePersonalRecord.');
  }

  private send({ idExercise, idRecord, idResultUnit, idMetricUnit, metricValue, result, date, notes }: ExerciseResultParams) {
    const request = this.authService.callAsMember(this.apiRoutes.saveExerciseResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_exercise: idExercise,
      id_result_unit: idResultUnit,
      result,
      date,
      notes,
      ...(idMetricUnit !== NO_METRIC_ID && { id_type_of_metric: idMetricUnit, type_of_metric_value: metricValue }),
      ...(idRecord !== undefined && { id_record: idRecord }),
    }));
    return firstValueFrom(request);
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
