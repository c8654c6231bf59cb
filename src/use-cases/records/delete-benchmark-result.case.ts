import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { Sent } from '@app/models/common/use-case-result';

@Service()
export class DeleteBenchmarkResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idBenchmarkResult: number): Promise<Sent> {
    return this.authService.send(this.apiRoutes.deleteBenchmarkResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_benchmark_result: idBenchmarkResult,
    }));
  }
}
