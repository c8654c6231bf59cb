import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import type { BodyResult } from '@app/models/records/body-measure';
import { RecordsService } from '@app/services/records/records.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '../use-case-result';
import { ResultSaver } from './result-saver';

export interface BodyResultToSave {
  idBodyMeasure: number;
  /** Only of a result that is there already. */
  idBodyResult?: number;
  result: number;
  idUnit: number;
  /** "yyyy-MM-dd" */
  date: string;
  notes: string;
}

/** Saves a new result of a body measure, or a corrected one. */
@Service()
export class SaveBodyResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);
  private readonly translateService = inject(TranslateService);

  private readonly saver = new ResultSaver<BodyResult>();

  async execute(toSave: BodyResultToSave): Promise<UseCaseResult> {
    const reply = await this.saver.save({
      idOfRecord: toSave.idBodyMeasure,
      id: toSave.idBodyResult,
      // The same value on the same day is the same result.
      known: [],
      isSame: ({ result, idUnit, date, notes }) =>
        result === toSave.result && idUnit === toSave.idUnit && date.startsWith(toSave.date) && notes === toSave.notes,
      send: (idBodyResult) => this.send({ ...toSave, idBodyResult }),
      load: () => firstValueFrom(this.recordsService.getBodyResults(toSave.idBodyMeasure)),
    });
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const error = replyError(reply);
    if (error) return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.', error) };
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('ok.4') };
  }

  private send({ idBodyMeasure, idBodyResult, idUnit, result, date, notes }: BodyResultToSave) {
    const request = this.authService.callAsMember(this.apiRoutes.saveBodyResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_body_measure: idBodyMeasure,
      id_result_unit: idUnit,
      result,
      date,
      notes,
      ...(idBodyResult !== undefined && { id_body_result: idBodyResult }),
    }));
    return firstValueFrom(request);
  }
}
