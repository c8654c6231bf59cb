import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { DONE, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { type Benchmark, ResultFormat } from '@app/models/wod/benchmark';
import type { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import type { Wod } from '@app/models/wod/wod';

/** Saves what a member reached in a workout, all its benchmarks at once. */
@Service()
export class SaveWodResultsCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

  execute(idWod: number, results: readonly BenchmarkResultDto[]): Promise<Sent> {
    const params = { id_wod: idWod, ...this.prepareWodResults(results) };
    return this.authService.send(this.apiRoutes.saveUserWodResultsUrl(), params, { errors: 'error.saveWodResults.' });
  }

  /** The server tells by which of result and tie-break is there whether the benchmark was completed. */
  prepareWodResults(results: readonly BenchmarkResultDto[]): ApiParams {
    const params = results.flatMap((result, index) =>
      Object.entries({
        id_benchmark: result.id,
        result_format: result.resultFormat,
        privacy: result.privacy,
        intensity: result.intensity,
        notes: result.notes,
        ...(result.completed ? { result: result.result } : { tie_break: result.tieBreak }),
        ...(result.resultFormat === ResultFormat.WEIGHT && { result_unit: result.resultUnit }),
      }).map(([key, value]) => [`results[${index}][${key}]`, value]),
    );
    return Object.fromEntries(params);
  }

  /** What the lost answer would have said, told by the workout as it stands. */
  found({ benchmarks }: Wod, results: readonly BenchmarkResultDto[]): UseCaseResult | null {
    const areSaved = results.every((sent) => {
      const saved = benchmarks.find(({ id }) => id === sent.id);
      return (
        saved !== undefined &&
        reachedIn(saved) === reachedIn(sent) &&
        saved.intensity === sent.intensity &&
        saved.notes === sent.notes &&
        saved.privacy === sent.privacy
      );
    });
    return areSaved ? DONE : null;
  }
}

/** The result with the unit of a weight, or the tie-break of what was not completed. */
function reachedIn({ completed, result, resultFormat, resultUnit, tieBreak }: Benchmark | BenchmarkResultDto): string {
  if (!completed) return `tie-break ${tieBreak}`;
  return resultFormat === ResultFormat.WEIGHT ? `${result} ${resultUnit}` : String(result);
}
