import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { RecordsService } from '@app/services/records/records.service';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { deleteResult } from './delete-result';

@Service()
export class DeleteExerciseResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);

  execute(idRecord: number, idExercise: number): Promise<UseCaseResult> {
    const request = this.authService.callAsMember(this.apiRoutes.deleteExerciseResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_record: idRecord,
    }));
    return deleteResult({
      id: idRecord,
      send: () => firstValueFrom(request),
      load: () => firstValueFrom(this.recordsService.getExerciseResults(idExercise)),
      errorTextService: this.errorTextService,
    });
  }
}
