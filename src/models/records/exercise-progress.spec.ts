import { describe, expect, it } from 'vitest';
import type { ExerciseResult, ExerciseResultParams } from './exercise';
import { averageOf, bestOf, estimateMaximum, groupByMetric, groupLifts, loadsOf, percentagesOf } from './exercise-progress';
import { isNewBest } from './new-best';
import { NO_METRIC_ID, RecordUnitId, SECONDS_UNIT_ID } from './units';

const { KG, LBS, REPS } = RecordUnitId;

let lastId = 0;
const result = (value: number, idResultUnit: number, idMetricUnit = NO_METRIC_ID, metricValue = 0): ExerciseResult => ({
  id: ++lastId,
  result: value,
  idResultUnit,
  idMetricUnit,
  metricValue,
  date: '2027-01-01',
  notes: '',
});
const valuesOf = (values: { value: number }[]) => values.map(({ value }) => value);

describe('lifts', () => {
  it.each([
    [100, 5, 117],
    [80, 3, 88],
    [60, 10, 80],
    [62.5, 1, 62.5],
  ])('%s for %s repetitions are worth %s', (weight, repetitions, maximum) => {
    expect(estimateMaximum(weight, repetitions)).toBe(maximum);
  });

  it('are compared in the unit of the newest, without what is no weight', () => {
    const results = [
      result(100, KG, REPS, 5),
      result(12, REPS),
      result(198, LBS, REPS, 4),
      result(60, KG, SECONDS_UNIT_ID, 90),
      result(110, LBS),
    ];
    const [group] = groupLifts(results);
    expect(group).toMatchObject({ idUnit: KG, idMetric: REPS });
    expect(valuesOf(group!.results)).toEqual([117, 102, 60, 49.9]);
    expect(groupLifts([result(12, REPS)])).toEqual([]);
  });

  it('have shares and loads in whole numbers', () => {
    expect(valuesOf(percentagesOf(117, KG, true))).toEqual([111, 105, 99, 94, 88, 82, 70, 59]);
    expect(valuesOf(percentagesOf(85, KG, true))[5]).toBe(60);
    expect(loadsOf(117, 'Reps').slice(0, 2)).toEqual([
      { header: '2 Reps', value: 110 },
      { header: '3 Reps', value: 106 },
    ]);
    expect(valuesOf(loadsOf(117, ''))).toEqual([110, 106, 103, 100, 98, 95, 92]);
  });
});

it('groups results that can be compared, and orders the groups', () => {
  const names: Record<number, string> = { [KG]: 'Kg', [REPS]: 'Reps', [SECONDS_UNIT_ID]: 'Time' };
  const groups = groupByMetric(
    [
      result(90, KG, REPS, 3),
      result(100, KG),
      result(60, SECONDS_UNIT_ID),
      result(80, KG, REPS, 5),
      result(40, KG, SECONDS_UNIT_ID, 90),
      result(90, KG),
    ],
    (id) => names[id] ?? '',
  );
  expect(groups.map(({ idMetric, idUnit, metricValue, results }) => [idUnit, idMetric, metricValue, results.length])).toEqual([
    [KG, NO_METRIC_ID, 0, 2],
    [KG, REPS, 5, 1],
    [KG, REPS, 3, 1],
    [KG, SECONDS_UNIT_ID, 90, 1],
    [SECONDS_UNIT_ID, NO_METRIC_ID, 0, 1],
  ]);
});

it('of times the shortest is the best, and a share makes them longer', () => {
  const [times] = groupByMetric([result(300, SECONDS_UNIT_ID), result(271, SECONDS_UNIT_ID)], String);
  const [weights] = groupByMetric([result(39, KG), result(42, KG), result(41, KG)], String);
  expect([bestOf(times!), averageOf(times!), bestOf(weights!), averageOf(weights!)]).toEqual([271, 286, 42, 40.67]);
  expect(valuesOf(percentagesOf(300, SECONDS_UNIT_ID, false))).toEqual([315, 330, 345, 360, 375, 390, 420, 450, 480, 510]);
  expect(valuesOf(percentagesOf(42, KG, false))).toEqual([39.9, 37.8, 35.7, 33.6, 31.5, 29.4, 25.2, 21, 16.8, 12.6]);
});

describe('a new best', () => {
  const others = [result(95, KG), result(9, KG, REPS, 5), result(105, SECONDS_UNIT_ID)];
  const saved = ({ id: idRecord, ...rest }: ExerciseResult): ExerciseResultParams => ({ idExercise: 1, idRecord, ...rest });
  it.each([
    ['more', result(100, KG), true],
    ['as much', result(95, KG), false],
    ['the first for so many repetitions', result(5, KG, REPS, 4), true],
    ['the first in another unit', result(5, LBS), true],
    ['a shorter time', result(90, SECONDS_UNIT_ID), true],
    ['a longer time', result(120, SECONDS_UNIT_ID), false],
  ])('%s', (_, candidate, isBest) => {
    expect(isNewBest(saved(candidate), others)).toBe(isBest);
  });
});
