import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { load } from '@app/core/loading/load';
import { loadPart } from '@app/core/loading/load-part';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DatesService } from '@app/core/time/dates.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { parseDate } from '@app/models/common/parse-date';
import type { ExerciseResult, SelectedMetricAndResultUnit } from '@app/models/records/exercise';
import {
  averageOf,
  bestOf,
  groupByMetric,
  groupLifts,
  isSameGroup,
  loadsOf,
  type MetricResultEntry,
  type MetricWithResults,
  percentagesOf,
} from '@app/models/records/exercise-progress';
import { RecordHeaderImage } from '@app/models/records/record-header-image';
import { RecordUnitId, SECONDS_UNIT_ID } from '@app/models/records/units';
import { RecordsService } from '@app/services/records/records.service';
import type { PopoverRecordRowElement } from '@app/shared/components/web/popover-record-row-element';
import { ResultWithUnitPipe } from '@app/shared/pipes/wod/result-with-unit.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { ChartItem } from '../chart/chart-item';
import { RecordSelectComponent } from '../chart/record-select.component';
import { RecordsChartComponent } from '../chart/records-chart.component';
import { RecordResultsComponent } from '../results/record-results.component';
import { AddExerciseResultComponent } from './add-exercise-result.component';

/** One value of which the tables show the shares. */
interface ResultTableOption {
  text: string;
  boldText: string;
  value: number;
  /** Not of best, last and average. */
  date?: string;
}

const NEWEST_RESULTS = 5;

/** One exercise: how strong or how fast the member is, and what that means for today. */
@Component({
  selector: 'app-exercise-details',
  imports: [
    AddExerciseResultComponent,
    RecordResultsComponent,
    RecordsChartComponent,
    RecordSelectComponent,
    SharedComponentsModule,
  ],
  templateUrl: './exercise-details.page.html',
  styleUrls: ['../results/record-page.css', './exercise-details.page.css'],
})
export class ExerciseDetailsPage {
  private readonly datesService = inject(DatesService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly recordsService = inject(RecordsService);
  private readonly resultWithUnitPipe = inject(ResultWithUnitPipe);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly defaultImage = RecordHeaderImage.EXERCISE;

  private readonly state = pageState('exercise');
  protected readonly exercise = computed(() => this.state()?.exercise);
  private readonly isFeatureDone = signal(false);
  protected readonly results = load({
    params: () => this.exercise()?.id,
    ask: async (id) => {
      const [isDone, results] = await Promise.all([
        this.featureFlagsService.isFeatureDone(FeatureFlag.RECORDS_IMPROVEMENTS),
        firstValueFrom(this.recordsService.getExerciseResults(id)),
      ]);
      this.isFeatureDone.set(isDone);
      return results;
    },
  });
  protected readonly form = loadPart(
    () => this.results.value()?.length === 0,
    () => import('./add-exercise-result.component'),
  );

  private readonly lifts = computed(() =>
    this.isFeatureDone() && this.exercise()?.isWeightExercise ? groupLifts(this.results.value() ?? []) : [],
  );
  protected readonly isWeightMode = computed(() => this.lifts().length > 0);
  protected readonly groups = computed<MetricWithResults[]>(() =>
    this.isWeightMode() ? this.lifts() : groupByMetric(this.results.value() ?? [], (id) => this.unitName(id)),
  );
  private readonly selectedMetricAndResultUnit = signal<SelectedMetricAndResultUnit | null>(null);
  protected readonly group = computed(() => {
    const key = this.selectedMetricAndResultUnit();
    return this.groups().find((group) => key && isSameGroup(group, key)) ?? this.groups()[0];
  });
  protected readonly groupRows = computed<PopoverRecordRowElement[]>(() =>
    this.groups().map((group, id) => ({ id, text: this.metricText(group), badgeValue: group.results.length })),
  );
  protected readonly groupText = computed(() => (this.group() ? this.metricText(this.group()!) : ''));

  protected readonly options = computed<ResultTableOption[]>(() => {
    const group = this.group();
    if (!group) return [];
    const summary = (key: string, value: number): ResultTableOption => ({
      text: this.translateService.translate(key)(),
      boldText: this.withUnit(value, group.idUnit),
      value,
    });
    return [
      summary('best', bestOf(group)),
      summary('lastOne', group.results[0]!.value),
      summary('yourAverage', averageOf(group)),
      ...group.results.slice(0, NEWEST_RESULTS).map((entry) => ({
        ...this.textsOf(entry, group),
        value: entry.value,
        date: entry.date,
      })),
    ];
  });
  protected readonly optionRows = computed<PopoverRecordRowElement[]>(() =>
    this.options().map(({ boldText, date, text }, id) => ({
      id,
      text,
      boldText,
      boldTextColor: id === 0 ? 'green' : 'default',
      endText: date ? this.datesService.getDateShortMonthYearFormat(date) : '',
    })),
  );
  /** Other results begin with the best one. */
  protected readonly optionIndex = linkedSignal({ source: this.options, computation: () => 0 });
  protected readonly option = computed(() => this.options()[this.optionIndex()]);

  protected readonly percentages = computed(() => {
    const [group, option] = [this.group(), this.option()];
    if (!group || !option) return [];
    return percentagesOf(option.value, group.idUnit, this.isWeightMode()).map(({ header, value }) => ({
      header,
      value: group.idUnit === SECONDS_UNIT_ID ? this.datesService.setSecondsToMinutesFormat(value, false) : String(value),
    }));
  });
  protected readonly loads = computed(() => {
    const option = this.option();
    return this.isWeightMode() && option ? loadsOf(option.value, this.abbreviationOf(RecordUnitId.REPS)) : [];
  });
  /** The text before and behind the unit. */
  protected readonly weightUnitTexts = computed(() =>
    String(this.translateService.translate('estimated_percentages_and_reps')()).split('%unit%'),
  );
  protected readonly groupUnitName = computed(() => (this.group() ? this.unitName(this.group()!.idUnit) : ''));

  protected readonly isTime = computed(() => this.group()?.idUnit === SECONDS_UNIT_ID);
  protected readonly groupAbbreviation = computed(() => this.abbreviationOf(this.group()?.idUnit));
  protected readonly chartItems = computed<ChartItem[]>(() => [
    {
      id: 1,
      name: this.translateService.translate('mmobile.you')(),
      color: '#e5aee3',
      values: (this.group()?.results ?? []).map(({ date, value }) => ({ date: parseDate(date).getTime(), value })),
    },
  ]);

  constructor() {
    const name = computed(() => this.exercise()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Exercise - ${name()}`);
    });
    this.recordsService.changeExerciseViewSelectedMetricAndResultUnit
      .pipe(takeUntilDestroyed())
      .subscribe((key) => this.selectedMetricAndResultUnit.set(key));
  }

  protected selectGroup(index: number): void {
    const { idMetric, idUnit, metricValue } = this.groups()[index]!;
    this.selectedMetricAndResultUnit.set({ idMetric, idUnit, metricValue });
  }

  protected goToAddOrEditResult(result: ExerciseResult | null): void {
    if (result) {
      const { idMetricUnit: idMetric, idResultUnit: idUnit, metricValue } = result;
      this.selectedMetricAndResultUnit.set({ idMetric, idUnit, metricValue });
    }
    this.routingService.goToAddOrEditExerciseResult(this.exercise()!, this.results.value()!, result);
  }

  private metricText({ idMetric, idUnit, metricValue }: MetricWithResults): string {
    const hasMetric = this.exercise()?.units.some(({ id }) => id === idMetric);
    return this.unitName(idUnit) + (hasMetric ? ` > ${this.withUnit(metricValue, idMetric)}` : '');
  }

  /** Of a lift its repetitions and weight, and what they are worth. */
  private textsOf(entry: MetricResultEntry, { idUnit }: MetricWithResults): Pick<ResultTableOption, 'boldText' | 'text'> {
    const { value, weightMetricValue, weightResultValue } = entry;
    if (weightResultValue === undefined) return { text: this.withUnit(value, idUnit), boldText: '' };
    const weight = this.withUnit(weightResultValue, idUnit);
    const repetitions = weightMetricValue === undefined ? '' : `${this.withUnit(weightMetricValue, RecordUnitId.REPS)} - `;
    return { text: repetitions + weight, boldText: `(1RM: ${this.withUnit(value, idUnit)})` };
  }

  private withUnit(value: number, idUnit: number): string {
    return this.resultWithUnitPipe.transform(value, idUnit, this.exercise()?.units ?? []);
  }

  private unitName(idUnit: number): string {
    return this.translateService.translate(`result_unit.${idUnit}`)();
  }

  private abbreviationOf(idUnit: number | undefined): string {
    return this.exercise()?.units.find(({ id }) => id === idUnit)?.abbreviation ?? '';
  }
}
