import { TestBed } from '@angular/core/testing';
import { ResponseStatus } from '@app/models/common/enumerations';
import { Benchmark, BenchmarkIntensity, ResultFormat, WeightUnit } from '@app/models/wod/benchmark';
import { BenchmarkResultDto } from '@app/models/wod/benchmark-result-dto';
import { Wod } from '@app/models/wod/wod';
import { answer, provideCore, signIn } from '@app/testing/core';
import { beforeEach, expect, it } from 'vitest';
import { SaveWodResultsCase } from './save-wod-results.case';

const { API_ERROR, SUCCESS } = ResponseStatus;
const shared = { intensity: BenchmarkIntensity.RX, notes: 'Hot & cold', privacy: true };
const results = [
  BenchmarkResultDto.of({ ...shared, id: 5, resultFormat: ResultFormat.TIME, result: 125, tieBreak: 12 }),
  BenchmarkResultDto.of({
    ...shared,
    id: 6,
    resultFormat: ResultFormat.WEIGHT,
    completed: false,
    result: 60,
    resultUnit: WeightUnit.KG,
    tieBreak: 12,
    privacy: false,
  }),
  BenchmarkResultDto.of({ ...shared, id: 7, resultFormat: ResultFormat.WEIGHT, result: 60, resultUnit: WeightUnit.KG }),
];
const save = () => TestBed.inject(SaveWodResultsCase).execute(9, results);

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it('sends the result of what was completed, and the tie-break of what was not', async () => {
  const saved = save();
  const sent = Object.entries(answer('wods/saveUserWodResults.php', { status: 200, data: {} }));
  expect(Object.fromEntries(sent.filter(([key]) => key.startsWith('results') || key === 'id_wod'))).toEqual({
    id_wod: '9',
    'results[0][id_benchmark]': '5',
    'results[0][result_format]': 'time',
    'results[0][privacy]': 'true',
    'results[0][intensity]': 'rx',
    'results[0][notes]': 'Hot & cold',
    'results[0][result]': '125',
    'results[1][id_benchmark]': '6',
    'results[1][result_format]': 'weight',
    'results[1][privacy]': 'false',
    'results[1][intensity]': 'rx',
    'results[1][notes]': 'Hot & cold',
    'results[1][tie_break]': '12',
    'results[1][result_unit]': 'Kg',
    'results[2][id_benchmark]': '7',
    'results[2][result_format]': 'weight',
    'results[2][privacy]': 'true',
    'results[2][intensity]': 'rx',
    'results[2][notes]': 'Hot & cold',
    'results[2][result]': '60',
    'results[2][result_unit]': 'Kg',
  });
  expect(await saved).toEqual({ success: SUCCESS });
});

it('tells why the server refused', async () => {
  const saved = save();
  answer('wods/saveUserWodResults.php', { status: 400, error: 1 });
  expect(await saved).toMatchObject({ success: API_ERROR, message: 'error.8' });
});

it.each([
  ['has them', 125, WeightUnit.KG, true],
  ['has others', 130, WeightUnit.KG, false],
  ['has them in another unit', 125, WeightUnit.LBS, false],
])('after a lost answer, the results count as saved if the workout %s', (_, time, resultUnit, areSaved) => {
  const [first, second, third] = results.map((result) => Benchmark.of({ ...(result as unknown as Benchmark) }));
  const benchmarks = [{ ...first, result: time }, second, { ...third, resultUnit }] as Benchmark[];
  const outcome = TestBed.inject(SaveWodResultsCase).found(Wod.of({ id: 9, benchmarks }), results);
  expect(outcome).toEqual(areSaved ? { success: SUCCESS } : null);
});
