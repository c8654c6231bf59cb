/*
 * Checks the ranking of benchmark results, first on pairs given straight to compareResults, then
 * on a whole whiteboard that passes through WodDetailsBuilder.
 */
import { describe, expect, it } from 'vitest';
import { ResultFormat } from './benchmark';
import { compareResults } from './compare-results';
import { WodDetailsBuilder } from './wod-details.builder';

const { DISTANCE, REPETITIONS, TIME, WEIGHT } = ResultFormat;
/**
 * Rows may stop after the result; the tie-break then counts as 0 and the unit as the empty text.
 */
type Row = [intensity: string | null, result: number | string | null, tieBreak?: number, resultUnit?: string];

describe('a board', () => {
  // In the weight rows 209 pounds are about 94.8 kilograms: less than 100, yet more than 94.
  // Comparing the bare numbers would fail both.
  it.each<[why: string, format: ResultFormat, best: Row, other: Row]>([
    ['the shorter time wins', TIME, ['rx', '75'], ['rx', '80']],
    ['more repetitions win, as numbers', REPETITIONS, ['rx', '100'], ['rx', '95']],
    ['more kilograms are before more pounds', WEIGHT, ['rx', '100', 0, 'Kg'], ['rx', '209', 0, 'Lbs']],
    ['more pounds are before fewer kilograms', WEIGHT, ['rx', 209, 0, 'Lbs'], ['rx', 94, 0, 'Kg']],
    ['the level comes before the result', TIME, ['rx', 900], ['sc', 75]],
    ['an unknown level comes last', TIME, ['op', 900], ['elite', 75]],
    ['no level comes last', TIME, ['op', 900], [null, 75]],
    ['who finished is before who did not', TIME, ['rx', 900], ['rx', null, 200]],
    ['the larger tie-break wins', TIME, ['rx', null, 30], ['rx', null, 12]],
    ['0 seconds are no time', TIME, ['rx', 900], ['rx', 0]],
    ['no result is behind any tie-break', DISTANCE, ['rx', '', 3], ['rx', '']],
    ['no result is still before the next level', TIME, ['rx', null], ['sc', 75]],
  ])('%s', (_, format, ...rows) => {
    const [best, other] = rows.map(([intensity, result, tieBreak = 0, resultUnit = '']) => ({
      intensity,
      result,
      tieBreak,
      resultUnit,
    }));
    expect(compareResults(format)(best, other)).toBeLessThan(0);
    // The swapped order is checked too, so a comparison that gives the same sign either way fails.
    expect(compareResults(format)(other, best)).toBeGreaterThan(0);
  });

  it.each([
    ['reps', [3, 1, 2]],
    ['text', [1, 2, 3]],
  ])('ranks results of the format %s, and equal ones as the server sent them', (result_format, order) => {
    const row = (id: number, result: string) => ({ intensity: 'rx', result, user: { id } });
    // By repetitions, 10 puts row 3 first, and the equal rows 1 and 2 keep their order. As text
    // nothing moves.
    const whiteboard = [row(1, '9'), row(2, '9'), row(3, '10')];
    const item = { benchmark: { id: 5, result_format }, whiteboard, currentUserResult: [] };
    const { benchmarksInfo } = new WodDetailsBuilder().buildWodDetails({ name: 'Fran', wod_whiteboard: [item] });
    expect(benchmarksInfo[0].whiteboard.map(({ user }) => user.id)).toEqual(order);
    expect(benchmarksInfo[0].myResult).toBeUndefined();
  });
});
