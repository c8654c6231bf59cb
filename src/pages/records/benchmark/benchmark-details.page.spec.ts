import { Component, input, output } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { Router } from '@angular/router';
import { recordChange } from '@app/core/loading/changes';
import type { BenchmarkResult } from '@app/models/records/record-benchmark';
import { BenchmarkIntensity, ResultFormat, WeightUnit } from '@app/models/wod/benchmark';
import { RecordsService } from '@app/services/records/records.service';
import { provideCore, signIn, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import type { ChartItem, ChartSelectItem } from '../chart/chart-item';
import { RecordsChartComponent } from '../chart/records-chart.component';
import { BenchmarkDetailsPage } from './benchmark-details.page';

@Component({ selector: 'records-chart', template: '' })
class ChartStub {
  readonly items = input<ChartItem[]>([]);
  readonly valueSelectItems = input<ChartSelectItem[]>([]);
  readonly showLegendSelect = input(false);
  readonly showValueSelect = input(false);
  readonly format = input('');
  readonly unit = input('');
  readonly mark = input('');
  readonly legendSelectChanged = output<ChartSelectItem>();
  readonly valueSelectChanged = output<ChartSelectItem>();
}

const { RX, SC } = BenchmarkIntensity;
const { KG, LBS } = WeightUnit;

let lastId = 0;
const result = (
  intensity: BenchmarkIntensity,
  value: number | string,
  given: Partial<BenchmarkResult> = {},
): BenchmarkResult => ({
  id: ++lastId,
  idWod: null,
  unit: null,
  result: value,
  date: '2026-03-01',
  intensity,
  completed: true,
  verifiedBy: '',
  verifiedByTimestamp: '',
  belongsToCompetition: false,
  privacy: false,
  notes: '',
  tieBreak: 0,
  ...given,
});
const unfinished = (tieBreak: number) => result(RX, 0, { completed: false, tieBreak });

let results: BenchmarkResult[] | null;
let fixture: ComponentFixture<BenchmarkDetailsPage>;
const element = () => fixture.nativeElement as HTMLElement;
const chart = () => fixture.debugElement.query(By.directive(ChartStub))?.componentInstance as ChartStub | undefined;
const ranking = () => [...element().querySelectorAll('td.result')].map(({ textContent }) => textContent.trim());

function expectRanking(...texts: string[]): Promise<void> {
  return until(() => {
    fixture.detectChanges();
    expect(ranking()).toEqual(texts);
  });
}

function open(format: ResultFormat): void {
  const benchmark = { id: 1, name: 'Fran', format, description: '', image: '', resultCount: 0, hasTieBreakCriterion: true };
  vi.spyOn(TestBed.inject(Router), 'currentNavigation').mockReturnValue({ extras: { state: { benchmark } } } as never);
  fixture = TestBed.createComponent(BenchmarkDetailsPage);
}

beforeEach(async () => {
  const recordsService = { getBenchmarkResults: () => of(results) };
  const providers = provideCore({}, { provide: RecordsService, useValue: recordsService });
  TestBed.configureTestingModule({ providers });
  TestBed.overrideComponent(BenchmarkDetailsPage, {
    remove: { imports: [RecordsChartComponent] },
    add: { imports: [ChartStub] },
  });
  await TestBed.compileComponents();
  signIn();
});

it('ranks by level, finished before unfinished, and draws only what was finished', async () => {
  results = [unfinished(12), result(SC, 100), result(RX, 245), unfinished(0), unfinished(30), result(RX, 230)];
  open(ResultFormat.TIME);
  const reps = 'benchmarkformats.reps';
  await expectRanking('03:50', '04:05', `30 ${reps}`, `12 ${reps}`, `0 ${reps}`);
  expect(
    chart()!
      .items()
      .map(({ id, values }) => [id, values.map(({ value }) => value)]),
  ).toEqual([
    [RX, [245, 230]],
    [SC, [100]],
  ]);
  element().querySelector<HTMLElement>('.more')!.click();
  await expectRanking('03:50', '04:05', `30 ${reps}`, `12 ${reps}`, `0 ${reps}`, '01:40');
  expect(element().querySelector('.more')).toBeNull();
  chart()!.legendSelectChanged.emit({ id: SC, name: '' });
  await expectRanking('01:40');
});

it('keeps kilograms and pounds apart, and follows the chart back to its first choices after a reload', async () => {
  results = [result(RX, 100, { unit: KG }), unfinished(3), result(RX, 230, { unit: LBS }), result(RX, 95, { unit: KG })];
  open(ResultFormat.WEIGHT);
  const reps = '3 benchmarkformats.reps';
  await expectRanking('100 Kg', '95 Kg', reps);
  chart()!.valueSelectChanged.emit({ id: LBS, name: '' });
  await expectRanking('230 Lbs', reps);
  results = [...results, result(RX, 101, { unit: KG })];
  for (const event of ['ionViewWillLeave', 'ionViewWillEnter']) element().parentElement!.dispatchEvent(new Event(event));
  await expectRanking('101 Kg', '100 Kg', '95 Kg', reps);
  // Saved in an editor that the member had left before the answer came.
  results = [...results, result(RX, 102, { unit: KG })];
  await recordChange(() => Promise.resolve());
  await expectRanking('102 Kg', '101 Kg', '100 Kg', '95 Kg', reps);
});

it('lists texts as they come, without a chart', async () => {
  results = [result(SC, 'second'), result(RX, 'first')];
  open(ResultFormat.TEXT);
  await expectRanking('second', 'first');
  expect(chart()).toBeUndefined();
});

it('asks for a first result only of who has none', async () => {
  results = null;
  open(ResultFormat.TIME);
  await until(() => {
    fixture.detectChanges();
    expect(element().querySelector('[role=alert]')).not.toBeNull();
  });
  expect(element().querySelector('add-benchmark-result')).toBeNull();
  results = [];
  element().querySelector<HTMLElement>('[role=alert] ion-button')!.click();
  await until(() => {
    fixture.detectChanges();
    expect(element().querySelector('add-benchmark-result')).not.toBeNull();
  });
});
