import { ChangingRecord } from '../common/data-record';

export const NO_TIME_LIMIT = -1;

/** One stretch of work or rest. Times are in ms. */
export interface WorkoutPeriod {
  round: number;
  isWork: boolean;
  duration: number;
  left: number;
}

/** The setting of a workout timer. Times are in seconds. */
export class WodTimer extends ChangingRecord {
  /** Of one round. */
  timeLimit = 0;
  rounds = 1;
  /** Between two rounds. */
  restTime = 0;

  timerHasNoLimit(): boolean {
    return this.timeLimit === NO_TIME_LIMIT;
  }

  /** The work of all rounds. */
  getWorkTime(): number {
    return this.timerHasNoLimit() ? Infinity : this.timeLimit * this.rounds;
  }

  /** How long the workout takes, in ms. No rest follows the last round. */
  getDuration(): number {
    return 1000 * (this.getWorkTime() + this.restTime * (this.rounds - 1));
  }

  /** Where the workout stands after so many ms. Without a limit the first minute counts as the period. */
  getPeriod(elapsed: number): WorkoutPeriod {
    const work = 1000 * (this.timerHasNoLimit() ? 60 : this.timeLimit);
    const rest = 1000 * this.restTime;
    const round = Math.min(Math.floor(elapsed / (work + rest)) + 1, this.rounds);
    const elapsedOfRound = elapsed - (round - 1) * (work + rest);
    const isWork = elapsedOfRound < work || round === this.rounds;
    return { round, isWork, duration: isWork ? work : rest, left: (isWork ? work : work + rest) - elapsedOfRound };
  }
}
