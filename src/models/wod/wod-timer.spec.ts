import { expect, it } from 'vitest';
import { WodTimer } from './wod-timer';

it.each([
  [0, 1, 'work', 20],
  [19.999, 1, 'work', 0.001],
  [20, 1, 'rest', 10],
  [30, 2, 'work', 20],
  [115, 4, 'rest', 5],
  [229, 8, 'work', 1],
  [230, 8, 'work', 0],
])('a tabata after %f s: round %i, %s, %f s left', (elapsed, round, kind, left) => {
  const tabata = WodTimer.of({ timeLimit: 20, rounds: 8, restTime: 10 });
  const period = tabata.getPeriod(elapsed * 1000);
  expect(period).toMatchObject({ round, isWork: kind === 'work' });
  expect(period.left).toBeCloseTo(left * 1000);
  expect(tabata.getDuration(), 'no rest follows the last round').toBe(230_000);
});
