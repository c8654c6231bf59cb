import { DataRecord } from '../common/data-record';
import type { Benchmark } from './benchmark';

export enum SkillStrengthType {
  SKILL = 'skill',
  STRENGTH = 'strength',
}

/** The workout of the day. */
export class Wod extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  readonly activityName: string = '';
  readonly date: string = '';
  readonly benchmarks: Benchmark[] = [];
  readonly belongsToCompetition: boolean = false;
  readonly skillStrengthType: SkillStrengthType = SkillStrengthType.STRENGTH;
  readonly skillStrengthHtml: string = '';
  readonly warmUpHtml: string = '';
  readonly cashOutHtml: string = '';
  readonly instructions: string = '';

  resultsAreVerified(): boolean {
    return this.getVerifiedBenchmark() !== null;
  }

  getVerifiedBenchmark(): Benchmark | null {
    return this.benchmarks.find(({ verifiedBy }) => verifiedBy) ?? null;
  }
}
