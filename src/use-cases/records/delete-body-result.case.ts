import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { RecordsService } from '@app/services/records/records.service';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { deleteResult } from './delete-result';

@Service()
export class DeleteBodyResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);

  execute(idBodyResult: number, idBodyMeasure: number): Promise<UseCaseResult> {
    const request = this.authService.callAsMember(this.apiRoutes.deleteBodyResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_body_result: idBodyResult,
    }));
    return deleteResult({
      id: idBodyResult,
      send: () => firstValueFrom(request),
      load: () => firstValueFrom(this.recordsService.getBodyResults(idBodyMeasure)),
      errorTextService: this.errorTextService,
    });
  }
}
