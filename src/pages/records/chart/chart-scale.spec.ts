/*
 * Checks the limits of the value axis and the choice of the marked point on plain numbers, with no
 * chart drawn.
 */
import { describe, expect, it } from 'vitest';
import { markedValue, scaleOf } from './chart-scale';

describe('the value axis', () => {
  // The weights span 29, so the room is 29 * 0.12 = 3.48 and the step (29 + 6.96) / 5 = 7.19,
  // rounded up to 10. The limits 84.52 and 120.48 then move out to 80 and 130.
  it.each([
    ['weights', [88, 110, 117], 'number', { min: 80, max: 130, interval: 10 }],
    ['small differences', [63.2, 66.4], 'number', { min: 62, max: 67, interval: 1 }],
    ['one value', [80], 'number', { min: 70, max: 90, interval: 5 }],
    ['only 0', [0], 'number', { min: 0, max: 0.15, interval: 0.05 }],
    ['none', [], 'number', { min: 0, max: 5, interval: 1 }],
    ['times', [271, 366], 'time', { min: 240, max: 390, interval: 30 }],
    ['long times', [4000, 40_000], 'time', { min: 0, max: 50_000, interval: 10_000 }],
  ] as const)('has round steps for %s', (_, values, format, scale) => {
    const { interval, max, min } = scaleOf(values, format);
    // The upper limit is a product: 3 * 0.05 gives 0.15000000000000002, so it is rounded before
    // comparing.
    expect({ interval, max: Number(max.toFixed(6)), min }).toEqual(scale);
  });
});

it('marks the newest of the best points', () => {
  const values = [
    { date: 2, value: 5 },
    { date: 4, value: 3 },
    { date: 3, value: 5 },
    { date: 1, value: 3 },
  ];
  expect((['highest', 'lowest', 'newest'] as const).map((mark) => markedValue(values, mark)?.date)).toEqual([3, 4, 4]);
  expect(markedValue([], 'newest')).toBeUndefined();
  // Both points have one date, so the first in the list stays.
  const ofOneDay = [71, 70].map((value) => ({ date: 4, value }));
  expect(markedValue(ofOneDay, 'newest')?.value).toBe(71);
});
