import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';

@Service()
export class DeleteBenchmarkResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);

  async execute(idBenchmarkResult: number): Promise<UseCaseResult> {
    const params = { id_benchmark_result: idBenchmarkResult };
    const request = this.authService.changeAsMember(this.apiRoutes.deleteBenchmarkResultUrl(), (ids) => ({
      ...asAuthor(ids),
      ...params,
    }));
    return changeResult(await firstValueFrom(request), this.errorTextService);
  }
}
