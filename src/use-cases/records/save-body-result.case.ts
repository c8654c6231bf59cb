import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { BodyResult } from '@app/models/records/body-measure';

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

  execute({ idBodyMeasure, idBodyResult, idUnit, result, date, notes }: BodyResultToSave): Promise<Sent> {
    return this.authService.send(this.apiRoutes.saveBodyResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_body_measure: idBodyMeasure,
      id_result_unit: idUnit,
      result,
      date,
      notes,
      ...(idBodyResult !== undefined && { id_body_result: idBodyResult }),
    }));
  }

  /** What the lost answer would have said, told by the results as they stand. The same value on the same day is the same result. */
  found(now: readonly BodyResult[], sent: BodyResultToSave): UseCaseResult | null {
    const isSaved = now.some(
      ({ id, result, idUnit, date, notes }) =>
        (sent.idBodyResult ?? id) === id &&
        result === sent.result &&
        idUnit === sent.idUnit &&
        date.startsWith(sent.date) &&
        notes === sent.notes,
    );
    return isSaved ? DONE : null;
  }
}
