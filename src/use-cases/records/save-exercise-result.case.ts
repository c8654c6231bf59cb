import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import type { ExerciseResult, ExerciseResultParams } from '@app/models/records/exercise';
import { NO_METRIC_ID } from '@app/models/records/units';
import { RecordsService } from '@app/services/records/records.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '../use-case-result';
import { ResultSaver } from './result-saver';

/** Saves a new result of an exercise, or a corrected one. */
@Service()
export class SaveExerciseResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);
  private readonly translateService = inject(TranslateService);

  private readonly saver = new ResultSaver<ExerciseResult>();

  async execute(params: ExerciseResultParams, otherResults: readonly ExerciseResult[]): Promise<UseCaseResult> {
    const reply = await this.saver.save({
      idOfRecord: params.idExercise,
      id: params.idRecord,
      known: otherResults,
      isSame: (result) => isSame(result, params),
      send: (idRecord) => this.send({ ...params, idRecord }),
      load: () => firstValueFrom(this.recordsService.getExerciseResults(params.idExercise)),
    });
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const error = replyError(reply);
    if (error) {
      const message = this.errorTextService.getErrorText('error.savePersonalRecord.', error);
      return { success: ResponseStatus.API_ERROR, message };
    }
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('addPersonalRecordConfirmation') };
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
