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
export class Benchmark {
  constructor(
    readonly id: number,
    readonly name: string,
    /** The empty text when there is none. */
    public result: number | string,
    readonly resultFormat: ResultFormat,
    public resultUnit: string,
    public completed: boolean,
    readonly hasTieBreak: boolean,
    public tieBreak: number,
    /** Who verified the result, or the empty text. */
    readonly verifiedBy: string,
    readonly verifiedTimestamp: string,
    readonly video: string,
    readonly description: string,
    readonly descriptionHtml: string,
    public intensity: BenchmarkIntensity,
    public notes: string,
    public privacy: number,
  ) {}
}
