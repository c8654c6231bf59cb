import { expect, it } from 'vitest';
import { WodBuilder } from './wod.builder';

it.each([
  // result and its format as the server sends them -> the member's result
  [null, 'time', ''],
  [0, 'reps', ''],
  ['0', 'reps', 0],
  ['75', 'time', 75],
  ['Rx+', 'text', 'Rx+'],
])('reads the result %j of the format %s as %j', (result, format, read) => {
  const [benchmark] = new WodBuilder().buildBenchmarks([{ id_benchmark: '4', result, result_format: format }]);
  expect([benchmark.id, benchmark.result]).toEqual([4, read]);
});

it.each([
  [undefined, false],
  ['0', false],
  [0, false],
  ['1', true],
  ['true', true],
])('a result with privacy %j is shown to the others: %s', (privacy, isShown) => {
  expect(new WodBuilder().buildBenchmarks([{ id_benchmark: 4, privacy }])[0].privacy).toBe(isShown);
});
