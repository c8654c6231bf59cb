/*
 * Checks which points the component hands over for drawing, which selects it offers and what it
 * reports, by reading the computed drawing instead of a picture. Members that are not public are
 * reached through brackets.
 */
import { TestBed } from '@angular/core/testing';
import { provideCore } from '@app/testing/core';
import { beforeEach, expect, it, vi } from 'vitest';
import type { ChartItem } from './chart-item';
import { RecordsChartComponent } from './records-chart.component';

/**
 * Makes one point for each idValue, with its index as both date and value; undefined makes a point
 * that belongs to no unit.
 */
const line = (id: string, ...idValues: (string | undefined)[]): ChartItem => ({
  id,
  name: id.toUpperCase(),
  color: '#123456',
  values: idValues.map((idValue, date) => ({ date, value: date, idValue })),
});
const units = ['kg', 'lbs'].map((id) => ({ id, name: id }));

function open(items: ChartItem[]) {
  const fixture = TestBed.createComponent(RecordsChartComponent);
  const set = (inputs: object) => {
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
  };
  set({ items, showLegendSelect: true, showValueSelect: true, valueSelectItems: units });
  const chart = fixture.componentInstance;
  /** How many points of each line are drawn. */
  const drawn = () => chart['drawing']().items.map(({ id, values }) => [id, values.length]);
  const selects = () => (fixture.nativeElement as HTMLElement).querySelectorAll('record-select').length;
  return { chart, drawn, selects, set };
}

beforeEach(() => void TestBed.configureTestingModule({ providers: provideCore() }));

it('draws the chosen line and unit, and begins anew with other items', () => {
  const { chart, drawn, selects, set } = open([line('rx', 'kg', 'lbs', undefined), line('sc', 'lbs')]);
  const [legendChanged, valueChanged] = [vi.fn(), vi.fn()];
  chart.legendSelectChanged.subscribe(legendChanged);
  chart.valueSelectChanged.subscribe(valueChanged);
  // kg, the first unit, is chosen at the start. Of rx the kg point and the one without a unit
  // remain; sc has only lbs, and stays in the list with no points.
  expect([drawn(), selects()]).toEqual([
    [
      ['rx', 2],
      ['sc', 0],
    ],
    2,
  ]);
  // Both take positions, not ids: 1 is lbs among the units, and rx in the legend, where 0 shows
  // all lines.
  chart['selectValue'](1);
  chart['selectLegend'](1);
  expect(drawn()).toEqual([['rx', 2]]);
  // New items set both choices back: both lines are there again, and op has no point in kg.
  set({ items: [line('sc', 'kg', 'kg'), line('op', 'lbs')] });
  expect(drawn()).toEqual([
    ['sc', 2],
    ['op', 0],
  ]);
  // One call for each output: going back to the first entries is not reported as a choice.
  expect([legendChanged.mock.calls, valueChanged.mock.calls]).toEqual([[[{ id: 'rx', name: 'RX' }]], [[units[1]]]]);
});

it('offers no choice where there is none', () => {
  // Both selects are switched on, yet a single line and a single unit leave nothing to choose
  // from.
  const { selects, set } = open([line('rx', 'kg')]);
  set({ valueSelectItems: units.slice(0, 1) });
  expect(selects()).toBe(0);
});
