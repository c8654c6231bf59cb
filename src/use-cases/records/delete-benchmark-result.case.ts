import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { RecordBenchmark } from '@app/models/records/record-benchmark';
import { RecordsService } from '@app/services/records/records.service';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { deleteResult } from './delete-result';

@Service()
export class DeleteBenchmarkResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);

  execute(idBenchmarkResult: number, { id, format }: RecordBenchmark): Promise<UseCaseResult> {
    const request = this.authService.callAsMember(this.apiRoutes.deleteBenchmarkResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_benchmark_result: idBenchmarkResult,
    }));
    return deleteResult({
      id: idBenchmarkResult,
      send: () => firstValueFrom(request),
      load: () => firstValueFrom(this.recordsService.getBenchmarkResults(id, format)),
      errorTextService: this.errorTextService,
    });
  }
}
