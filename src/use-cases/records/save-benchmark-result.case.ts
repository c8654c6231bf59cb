import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import type { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';

/** Saves a new result of a benchmark, or a corrected one. */
@Service()
export class SaveBenchmarkResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idBenchmark: number, benchmark: BenchmarkResultDto): Promise<Sent> {
    const { id, completed, result, resultUnit, tieBreak, intensity, notes, privacy, date } = benchmark;
    return this.authService.send(this.apiRoutes.saveBenchmarkResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_benchmark: idBenchmark,
      result: completed ? result : '',
      tie_break: completed ? '' : tieBreak,
      intensity,
      notes,
      privacy: privacy ? 1 : 0,
      date,
      id_benchmark_result: id ?? undefined,
      result_unit: resultUnit,
    }));
  }

  /** What the lost answer would have said, told by the results as they stand. The same result on the same day is the same one. */
  found(now: readonly BenchmarkResult[], sent: BenchmarkResultDto): UseCaseResult | null {
    const isSaved = now.some((result) => (sent.id ?? result.id) === result.id && isSame(result, sent));
    return isSaved ? DONE : null;
  }
}

function isSame(saved: BenchmarkResult, { completed, result, resultUnit, tieBreak, ...told }: BenchmarkResultDto): boolean {
  const isSameValue = completed
    ? String(saved.result) === String(result) && saved.unit === resultUnit
    : saved.tieBreak === Number(tieBreak);
  return (
    isSameValue &&
    saved.completed === completed &&
    saved.intensity === told.intensity &&
    saved.notes === told.notes &&
    saved.privacy === told.privacy &&
    saved.date.startsWith(told.date)
  );
}
