import { DataRecord } from '../common/data-record';

export enum ResultFormat {
  TIME = 'time',
  TEXT = 'text',
  WEIGHT = 'weight',
  REPETITIONS = 'reps',
  ROUNDS = 'rounds',
  DISTANCE = 'distance',
}

export enum WeightUnit {
  LBS = 'Lbs',
  KG = 'Kg',
}

export enum BenchmarkIntensity {
  RX = 'rx',
  SC = 'sc',
  OP = 'op',
}

/** One part of a workout of the day, with the member's result. */
export class Benchmark extends DataRecord {
  readonly id: number = 0;
  readonly name: string = '';
  /** The empty text when there is none. */
  readonly result: number | string = '';
  readonly resultFormat: ResultFormat = ResultFormat.TEXT;
  readonly resultUnit: WeightUnit | null = null;
  readonly completed: boolean = true;
  readonly hasTieBreak: boolean = false;
  readonly tieBreak: number = 0;
  /** Who verified the result, or the empty text. */
  readonly verifiedBy: string = '';
  readonly verifiedTimestamp: string = '';
  readonly video: string = '';
  readonly description: string = '';
  readonly descriptionHtml: string = '';
  readonly intensity: BenchmarkIntensity | null = null;
  readonly notes: string = '';
  /** The others see the result. */
  readonly privacy: boolean = false;
}
