import { NO_TIME_LIMIT } from '@app/models/wod/wod-timer';

/** The lists of values from which a timer is set. */
export enum TimerDialogType {
  FOR_TIME = 0,
  AMRAP = 1,
  EMOM_EVERY = 2,
  /** Rounds, each shown with the time that they take. */
  EMOM_FOR = 3,
  TABATA = 4,
  TABATA_ROUNDS = 5,
}

const MINUTE = 60;
const TWO_HOURS = 120 * MINUTE;

/** Below each of these times, the step to the next one. */
type Steps = [below: number, step: number][];

const WORK_STEPS: Steps = [
  [30, 10],
  [180, 15],
  [300, 30],
  [Infinity, MINUTE],
];
const TABATA_STEPS: Steps = [
  [60, 1],
  [180, 10],
  [420, 15],
  [600, 30],
  [Infinity, MINUTE],
];

/** Seconds, or rounds. */
export function listTimerValues(type: TimerDialogType, roundSeconds: number): number[] {
  switch (type) {
    case TimerDialogType.FOR_TIME:
      return [
        NO_TIME_LIMIT,
        ...count(TWO_HOURS / MINUTE)
          .map((minutes) => minutes * MINUTE)
          .slice(1),
      ];
    case TimerDialogType.AMRAP:
      return listTimes(20, TWO_HOURS, WORK_STEPS);
    case TimerDialogType.EMOM_EVERY:
      return listTimes(20, 12 * MINUTE, WORK_STEPS);
    case TimerDialogType.EMOM_FOR:
      return count(Math.floor(TWO_HOURS / roundSeconds));
    case TimerDialogType.TABATA:
      return listTimes(5, 15 * MINUTE, TABATA_STEPS);
    case TimerDialogType.TABATA_ROUNDS:
      return count(100);
  }
}

const count = (last: number): number[] => Array.from({ length: last }, (_, index) => index + 1);

function listTimes(first: number, last: number, steps: Steps): number[] {
  const times: number[] = [];
  for (let time = first; time <= last; time += steps.find(([below]) => time < below)![1]) times.push(time);
  return times;
}
