import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { readList } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import type { ExerciseWithResults } from '@app/models/records/exercise-with-results';
import { RecordBuilder } from '@app/models/records/record.builder';
import { defer, map, type Observable } from 'rxjs';

const LATEST_RESULTS = 5;

/** What the member has reached in training. */
@Service()
export class RecordsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly recordBuilder = inject(RecordBuilder);

  /** The exercises of the latest results. Null without an answer. */
  getAllExerciseResults(): Observable<ExerciseWithResults[] | null> {
    return defer(() => {
      const { idApplication, idUser } = this.loggedSessionService.getMyIds();
      const params = { id_application: idApplication, id_user: idUser, action_by: idUser, limit: LATEST_RESULTS };
      return this.authService.callApiTokenized(this.apiRoutes.getAllUserExerciseRecordsUrl(idUser), ApiMethod.GET, params);
    }).pipe(
      map((reply) => {
        const data = replyData(reply);
        return data && readList(data['exercises']).map((exercise) => this.recordBuilder.buildExerciseWithResults(exercise));
      }),
    );
  }
}
