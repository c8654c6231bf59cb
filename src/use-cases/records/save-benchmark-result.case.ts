import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import type { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { RecordsService } from '@app/services/records/records.service';
import { firstValueFrom } from 'rxjs';
import { changeResult } from '../change-result';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { ResultSaver } from './result-saver';

/** Saves a new result of a benchmark, or a corrected one. Each editor has its own, which remembers what got no answer. */
@Service({ autoProvided: false })
export class SaveBenchmarkResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);

  private readonly saver = new ResultSaver<BenchmarkResult>();

  async execute(idBenchmark: number, benchmark: BenchmarkResultDto): Promise<UseCaseResult> {
    const reply = await this.saver.save({
      id: benchmark.id ?? undefined,
      // The same result on the same day is the same one.
      known: [],
      isSame: (result) => isSame(result, benchmark),
      send: (id) => this.send(idBenchmark, id, benchmark),
      load: () => firstValueFrom(this.recordsService.getBenchmarkResults(idBenchmark, benchmark.resultFormat)),
    });
    return changeResult(reply, this.errorTextService);
  }

  private send(
    idBenchmark: number,
    id: number | undefined,
    { completed, result, resultUnit, tieBreak, intensity, notes, privacy, date }: BenchmarkResultDto,
  ) {
    const request = this.authService.callAsMember(this.apiRoutes.saveBenchmarkResultUrl(), (ids) => ({
      ...asAuthor(ids),
      id_benchmark: idBenchmark,
      result: completed ? result : '',
      tie_break: completed ? '' : tieBreak,
      intensity,
      notes,
      privacy: privacy ? 1 : 0,
      date,
      id_benchmark_result: id,
      result_unit: resultUnit,
    }));
    return firstValueFrom(request);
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
