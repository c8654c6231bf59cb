import { SlicePipe } from '@angular/common';
import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { load } from '@app/core/loading/load';
import { loadPart } from '@app/core/loading/load-part';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { parseDate } from '@app/models/common/parse-date';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import { BenchmarkIntensity, ResultFormat, WeightUnit } from '@app/models/wod/benchmark';
import { compareResults, hasResult } from '@app/models/wod/compare-results';
import { RecordsService } from '@app/services/records/records.service';
import { BenchmarkPositionPipe } from '@app/shared/pipes/wod/benchmark-position.pipe';
import { IntensityTextPipe } from '@app/shared/pipes/wod/intensity-text.pipe';
import { WodRankingResultPipe } from '@app/shared/pipes/wod/wod-ranking-result.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import type { ChartItem, ChartSelectItem } from '../chart/chart-item';
import { RecordsChartComponent } from '../chart/records-chart.component';
import { RecordResultsComponent } from '../results/record-results.component';
import { AddBenchmarkResultComponent } from './add-benchmark-result.component';

const SHOWN_RESULTS = 5;

const LEVELS = [
  { id: BenchmarkIntensity.RX, color: '#e5aee3' },
  { id: BenchmarkIntensity.SC, color: '#6f8be8' },
  { id: BenchmarkIntensity.OP, color: '#e86f6f' },
];

/** One benchmark: how the member's results have developed, and which was the best. */
@Component({
  selector: 'app-benchmark-details',
  imports: [
    AddBenchmarkResultComponent,
    BenchmarkPositionPipe,
    IntensityTextPipe,
    RecordResultsComponent,
    RecordsChartComponent,
    SharedComponentsModule,
    SlicePipe,
    WodRankingResultPipe,
  ],
  templateUrl: './benchmark-details.page.html',
  styleUrls: ['../results/record-page.css', './benchmark-details.page.css'],
})
export class BenchmarkDetailsPage {
  private readonly intensityTextPipe = inject(IntensityTextPipe);
  private readonly recordsService = inject(RecordsService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  private readonly state = pageState('benchmark');
  protected readonly benchmark = computed(() => this.state()?.benchmark);
  protected readonly results = load({
    params: () => this.benchmark(),
    ask: ({ id, format }) => this.recordsService.getBenchmarkResults(id, format),
  });
  protected readonly form = loadPart(
    () => this.results.value()?.length === 0,
    () => import('./add-benchmark-result.component'),
  );

  /** One line for each level. What was not finished has no place among the results. */
  protected readonly chartValues = computed<ChartItem[]>(() => {
    this.translateService.currentLang();
    const format = this.benchmark()?.format ?? ResultFormat.TEXT;
    if (format === ResultFormat.TEXT) return [];
    const finished = (this.results.value() ?? []).filter(({ completed, result }) => completed && hasResult(result, format));
    return LEVELS.map(({ id, color }) => ({
      id,
      color,
      name: this.intensityTextPipe.transform(id),
      values: finished
        .filter(({ intensity }) => intensity === id)
        .map(({ date, result, unit }) => ({
          date: parseDate(date).getTime(),
          value: Number(result),
          ...(unit && { idValue: unit }),
        })),
    })).filter(({ values }) => values.length);
  });
  /** Only results in both units need a choice. */
  protected readonly valueSelectItems = computed<ChartSelectItem[]>(() => {
    const units = new Set((this.results.value() ?? []).map(({ unit }) => unit).filter(Boolean));
    if (this.benchmark()?.format !== ResultFormat.WEIGHT || units.size < 2) return [];
    return [
      { id: WeightUnit.KG, name: this.translateService.translate('result_unit.1')() },
      { id: WeightUnit.LBS, name: this.translateService.translate('result_unit.2')() },
    ];
  });

  /** New values bring the chart's choices back to their first entries, and these with them. */
  protected readonly selectedIntensity = linkedSignal({
    source: this.chartValues,
    computation: (): ChartSelectItem['id'] | null => null,
  });
  protected readonly selectedUnit = linkedSignal({
    source: () => ({ items: this.chartValues(), units: this.valueSelectItems() }),
    computation: ({ units }): ChartSelectItem['id'] | null => units[0]?.id ?? null,
  });

  protected readonly chartUnit = computed(() => {
    if (this.benchmark()?.format === ResultFormat.DISTANCE) return 'm';
    return String(this.selectedUnit() ?? this.results.value()?.find(({ unit }) => unit)?.unit ?? '');
  });

  protected readonly ranking = computed(() => {
    const [format, intensity, unit] = [
      this.benchmark()?.format ?? ResultFormat.TEXT,
      this.selectedIntensity(),
      this.selectedUnit(),
    ];
    const shown = (this.results.value() ?? [])
      // What was not finished has no unit.
      .filter((result) => (!unit || !result.completed || result.unit === unit) && (!intensity || result.intensity === intensity))
      .map((result) => ({ ...result, resultUnit: result.unit }));
    return format === ResultFormat.TEXT ? shown : shown.sort(compareResults(format));
  });
  protected readonly resultsAmountLimits = signal(SHOWN_RESULTS);

  constructor() {
    const name = computed(() => this.benchmark()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Benchmark - ${name()}`);
    });
  }

  protected filterByIntensity({ id }: ChartSelectItem): void {
    this.selectedIntensity.set(id || null);
  }

  protected increaseResultsLimit(): void {
    this.resultsAmountLimits.update((limit) => limit + SHOWN_RESULTS);
  }

  protected goToAddOrEditResults(result: BenchmarkResult | null): void {
    this.routingService.goToAddOrEditBenchmarkResult(this.benchmark()!, result);
  }
}
