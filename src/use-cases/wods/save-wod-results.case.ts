import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { ResponseStatus } from '@app/models/common/enumerations';
import { replyError } from '@app/models/common/reply-error';
import { ResultFormat } from '@app/models/wod/benchmark';
import type { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { WodsService } from '@app/services/wods/wods.service';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from '../error-text.service';
import type { UseCaseResult } from '../use-case-result';

/** Saves what a member reached in a workout, all its benchmarks at once. */
@Service()
export class SaveWodResultsCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);
  private readonly translateService = inject(TranslateService);
  private readonly wodsService = inject(WodsService);

  async execute(idWod: number, results: readonly BenchmarkResultDto[]): Promise<UseCaseResult> {
    const params = { id_wod: idWod, ...this.prepareWodResults(results) };
    const reply = await firstValueFrom(this.authService.callAsMember(this.apiRoutes.saveUserWodResultsUrl(), params));
    const error = reply && replyError(reply);
    if (error) {
      const message = this.errorTextService.getErrorText('error.saveWodResults.', error);
      return { success: ResponseStatus.API_ERROR, message };
    }
    if (!reply && !(await this.stand(idWod, results))) return { success: ResponseStatus.API_ERROR };
    return { success: ResponseStatus.SUCCESS, message: this.translateService.instant('saveWodResultConfirmation') };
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

  /** The answer was lost: the workout itself tells whether the results arrived. */
  private async stand(idWod: number, results: readonly BenchmarkResultDto[]): Promise<boolean> {
    const wod = await firstValueFrom(this.wodsService.getWod(idWod));
    return results.every((sent) => {
      const saved = wod?.benchmarks.find(({ id }) => id === sent.id);
      if (!saved || saved.completed !== sent.completed) return false;
      const reached = sent.completed ? [saved.result, sent.result] : [saved.tieBreak, sent.tieBreak];
      const told = [saved.intensity === sent.intensity, saved.notes === sent.notes, saved.privacy === sent.privacy];
      return String(reached[0]) === String(reached[1]) && told.every(Boolean);
    });
  }
}
