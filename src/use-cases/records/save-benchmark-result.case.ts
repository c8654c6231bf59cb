import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import type { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { RecordsService } from '@app/services/records/records.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '../use-case-result';
import { ResultSaver } from './result-saver';

/** Saves a new result of a benchmark, or a corrected one. */
@Service()
export class SaveBenchmarkResultCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly recordsService = inject(RecordsService);
  private readonly translateService = inject(TranslateService);

  private readonly saver = new ResultSaver<BenchmarkResult>();

  async execute(idBenchmark: number, benchmark: BenchmarkResultDto): Promise<UseCaseResult> {
    const reply = await this.saver.save({
      idOfRecord: idBenchmark,
      id: benchmark.id ?? undefined,
      // The same result on the same day is the same one.
      known: [],
      isSame: (result) => isSame(result, benchmark),
      send: (id) => this.send(idBenchmark, id, benchmark),
      load: () => firstValueFrom(this.recordsService.getBenchmarkResults(idBenchmark, benchmark.resultFormat)),
    });
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const error = replyError(reply);
    if (error) return { success: ResponseStatus.API_ERROR, message: this.errorTextService.getErrorText('error.', error) };
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('ok.4') };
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
