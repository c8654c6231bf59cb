import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { readList } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import type { ExerciseWithResults } from '@app/models/records/exercise-with-results';
import { RecordBuilder } from '@app/models/records/record.builder';
import { map, type Observable } from 'rxjs';

const LATEST_RESULTS = 5;

/** What the member has reached in training. */
@Service()
export class RecordsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly recordBuilder = inject(RecordBuilder);

  /** The exercises of the latest results. Null without an answer. */
  getAllExerciseResults(): Observable<ExerciseWithResults[] | null> {
    return this.authService
      .callAsMember(
        ({ idUser }) => this.apiRoutes.getAllUserExerciseRecordsUrl(idUser),
        ({ idUser }) => ({ action_by: idUser, limit: LATEST_RESULTS }),
        ApiMethod.GET,
      )
      .pipe(
        map((reply) => {
          const data = replyData(reply);
          return data && readList(data['exercises']).map((exercise) => this.recordBuilder.buildExerciseWithResults(exercise));
        }),
      );
  }
}
