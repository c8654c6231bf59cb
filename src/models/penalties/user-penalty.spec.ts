import { expect, it } from 'vitest';
import { UserPenalty } from './user-penalty';

const now = new Date(2027, 2, 10, 18, 0);

it.each`
  since                    | until                    | hasBegun | isPast
  ${'2027-03-11'}          | ${null}                  | ${false} | ${false}
  ${'2027-03-10 20:00:00'} | ${null}                  | ${true}  | ${false}
  ${'2027-03-01'}          | ${'2027-03-10'}          | ${true}  | ${false}
  ${'2027-03-01'}          | ${'2027-03-09 23:59:59'} | ${true}  | ${true}
`('on 10 March a penalty from $since until $until has begun: $hasBegun, is past: $isPast', (row) => {
  const penalty = UserPenalty.of({ penaltySince: row.since, penaltyUntil: row.until });
  expect([penalty.hasBegun(now), penalty.isPast(now)]).toEqual([row.hasBegun, row.isPast]);
});
