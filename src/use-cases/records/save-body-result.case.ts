import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { BodyResult } from '@app/models/records/body-measure';
import { RecordsService } from '@app/services/records/records.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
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

/** Saves a new result of a body measure, or a corrected one. Each editor has its own, which remembers what got no answer. */
@Service({ autoProvided: false })
export class SaveBodyResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);

  private readonly saver = new ResultSaver<BodyResult>();

  async execute(toSave: BodyResultToSave): Promise<UseCaseResult> {
    const reply = await this.saver.save({
      id: toSave.idBodyResult,
      // The same value on the same day is the same result.
      known: [],
      isSame: ({ result, idUnit, date, notes }) =>
        result === toSave.result && idUnit === toSave.idUnit && date.startsWith(toSave.date) && notes === toSave.notes,
      send: (idBodyResult) => this.send({ ...toSave, idBodyResult }),
      load: () => firstValueFrom(this.recordsService.getBodyResults(toSave.idBodyMeasure)),
    });
    return changeResult(reply, this.errorTextService);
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
