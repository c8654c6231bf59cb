import type { Benchmark } from './benchmark';

export enum SkillStrengthType {
  SKILL = 'skill',
  STRENGTH = 'strength',
}

/** The workout of the day. */
export class Wod {
  constructor(
    readonly id: number,
    readonly name: string,
    readonly activityName: string,
    readonly date: string,
    readonly benchmarks: Benchmark[],
    readonly belongsToCompetition: boolean,
    readonly skillStrengthType: SkillStrengthType,
    readonly skillStrengthHtml: string,
    readonly warmUpHtml: string,
    readonly cashOutHtml: string,
    readonly instructions: string,
  ) {}

  resultsAreVerified(): boolean {
    return this.getVerifiedBenchmark() !== null;
  }

  getVerifiedBenchmark(): Benchmark | null {
    return this.benchmarks.find(({ verifiedBy }) => verifiedBy) ?? null;
  }
}
