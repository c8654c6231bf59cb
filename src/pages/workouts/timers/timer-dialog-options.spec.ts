import { NO_TIME_LIMIT } from '@app/models/wod/wod-timer';
import { expect, it } from 'vitest';
import { listTimerValues, TimerDialogType } from './timer-dialog-options';

const { AMRAP, EMOM_EVERY, EMOM_FOR, FOR_TIME, TABATA, TABATA_ROUNDS } = TimerDialogType;

it.each([
  [FOR_TIME, 0, 120, [NO_TIME_LIMIT, 120, 180], 7200],
  [AMRAP, 0, 131, [20, 30, 45, 60, 75, 90, 105, 120, 135, 150, 165, 180, 210, 240, 270, 300, 360], 7200],
  [EMOM_EVERY, 0, 23, [20, 30, 45, 60, 75], 720],
  [EMOM_FOR, 45, 160, [1, 2], 160],
  [EMOM_FOR, 720, 10, [1, 2], 10],
  [TABATA, 0, 95, [5, 6, 7], 900],
  [TABATA_ROUNDS, 0, 100, [1, 2], 100],
])('list %i with rounds of %i s has %i values', (type, roundSeconds, length, first, last) => {
  const values = listTimerValues(type, roundSeconds);
  expect(values).toHaveLength(length);
  expect(values.slice(0, first.length)).toEqual(first);
  expect(values.at(-1)).toBe(last);
});
