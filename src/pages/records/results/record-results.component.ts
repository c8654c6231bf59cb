import { Component, inject, input, output } from '@angular/core';
import { DatesService } from '@app/core/time/dates.service';
import { parseDate } from '@app/models/common/parse-date';
import type { BodyResult } from '@app/models/records/body-measure';
import type { ExerciseResult } from '@app/models/records/exercise';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import { type AvailableUnit, NO_METRIC_ID } from '@app/models/records/units';
import type { ResultFormat } from '@app/models/wod/benchmark';
import { IntensityTextPipe } from '@app/shared/pipes/wod/intensity-text.pipe';
import { ResultWithUnitPipe } from '@app/shared/pipes/wod/result-with-unit.pipe';
import { WodRankingResultPipe } from '@app/shared/pipes/wod/wod-ranking-result.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

export type RecordResult = ExerciseResult | BodyResult | BenchmarkResult;

/** The member's results of one record. A tap on one opens it. */
@Component({
  selector: 'record-results',
  imports: [SharedComponentsModule],
  templateUrl: './record-results.component.html',
  styleUrl: './record-results.component.css',
})
export class RecordResultsComponent<Result extends RecordResult> {
  readonly results = input<readonly Result[]>([]);
  readonly resultUnits = input<readonly AvailableUnit[]>([]);
  /** Of a benchmark. */
  readonly benchmarkFormat = input<ResultFormat>();

  readonly selectedResult = output<Result>();

  private readonly datesService = inject(DatesService);
  private readonly intensityTextPipe = inject(IntensityTextPipe);
  private readonly resultWithUnitPipe = inject(ResultWithUnitPipe);
  private readonly wodRankingResultPipe = inject(WodRankingResultPipe);

  protected readonly idOf = ({ id }: RecordResult): number => id;

  protected dateOf({ date }: RecordResult): [dayAndMonth: string, year: number] {
    return [this.datesService.getDateAndMonth(date), parseDate(date).getFullYear()];
  }

  /** What was reached, and how. Only of results near the screen: there may be thousands. */
  protected textsOf(result: RecordResult): [value: string, detail?: string] {
    const units = this.resultUnits();
    if ('intensity' in result) {
      const format = this.benchmarkFormat();
      const value = format ? this.wodRankingResultPipe.transform(result.result, format, result.unit, result.tieBreak) : '';
      return [value, this.intensityTextPipe.transform(result.intensity)];
    }
    if ('idUnit' in result) return [this.resultWithUnitPipe.transform(result.result, result.idUnit, units)];
    const value = this.resultWithUnitPipe.transform(result.result, result.idResultUnit, units);
    if (result.idMetricUnit === NO_METRIC_ID) return [value];
    return [value, this.resultWithUnitPipe.transform(result.metricValue, result.idMetricUnit, units)];
  }
}
