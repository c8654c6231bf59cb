import { Component, computed, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { load } from '@app/core/loading/load';
import { loadPart } from '@app/core/loading/load-part';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { parseDate } from '@app/models/common/parse-date';
import type { BodyResult } from '@app/models/records/body-measure';
import { RecordHeaderImage } from '@app/models/records/record-header-image';
import { RecordsService } from '@app/services/records/records.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import type { ChartItem } from '../chart/chart-item';
import { RecordSelectComponent } from '../chart/record-select.component';
import { RecordsChartComponent } from '../chart/records-chart.component';
import { RecordResultsComponent } from '../results/record-results.component';
import { AddBodyResultComponent } from './add-body-result.component';

/** One body measure, and how it has changed. */
@Component({
  selector: 'app-body-measure-details',
  imports: [AddBodyResultComponent, RecordResultsComponent, RecordsChartComponent, RecordSelectComponent, SharedComponentsModule],
  templateUrl: './body-measure-details.page.html',
  styleUrl: '../results/record-page.css',
})
export class BodyMeasureDetailsPage {
  private readonly recordsService = inject(RecordsService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);

  protected readonly defaultImage = RecordHeaderImage.BODY;

  private readonly state = pageState('bodyMeasure');
  protected readonly bodyMeasure = computed(() => this.state()?.bodyMeasure);
  protected readonly results = load({
    params: () => this.bodyMeasure()?.id,
    ask: (id) => this.recordsService.getBodyResults(id),
  });
  protected readonly form = loadPart(
    () => this.results.value()?.length === 0,
    () => import('./add-body-result.component'),
  );

  /** The units with results, the most used first. */
  protected readonly unitRows = computed(() => {
    const amounts = new Map<number, number>();
    for (const { idUnit } of this.results.value() ?? []) amounts.set(idUnit, (amounts.get(idUnit) ?? 0) + 1);
    return [...amounts]
      .map(([id, badgeValue]) => ({ id, badgeValue, text: this.translateService.translate(`result_unit.${id}`)() as string }))
      .sort((one, other) => other.badgeValue - one.badgeValue || one.text.localeCompare(other.text));
  });
  private readonly selectedIdUnit = signal<number | null>(null);
  protected readonly unitRow = computed(
    () => this.unitRows().find(({ id }) => id === this.selectedIdUnit()) ?? this.unitRows()[0],
  );
  protected readonly abbreviation = computed(
    () => this.bodyMeasure()?.units.find(({ id }) => id === this.unitRow()?.id)?.abbreviation ?? '',
  );
  protected readonly chartItems = computed<ChartItem[]>(() => [
    {
      id: 1,
      name: this.translateService.translate('mmobile.you')(),
      color: '#e5aee3',
      values: (this.results.value() ?? [])
        .filter(({ idUnit }) => idUnit === this.unitRow()?.id)
        .map(({ date, result }) => ({ date: parseDate(date).getTime(), value: result })),
    },
  ]);

  constructor() {
    const name = computed(() => this.bodyMeasure()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Body measure - ${name()}`);
    });
    this.recordsService.changeBodyViewSelectedResultUnit
      .pipe(takeUntilDestroyed())
      .subscribe((idUnit) => this.selectedIdUnit.set(idUnit));
  }

  protected selectUnit(idUnit: number): void {
    if (this.bodyMeasure()?.units.some(({ id }) => id === idUnit)) this.selectedIdUnit.set(idUnit);
  }

  protected goToAddOrEditBodyResult(result: BodyResult | null): void {
    this.routingService.goToAddOrEditBodyResult(this.bodyMeasure()!, result);
  }
}
