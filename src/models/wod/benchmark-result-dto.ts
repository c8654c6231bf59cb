import { ChangingRecord } from '../common/data-record';
import { type BenchmarkIntensity, ResultFormat, type WeightUnit } from './benchmark';

/** One result of one benchmark while the member writes it. */
export class BenchmarkResultDto extends ChangingRecord {
  /** Of the benchmark or of the result, as its host needs it. */
  readonly id: number | null = null;
  readonly name: string = '';
  readonly descriptionHtml: string = '';
  /** Otherwise the tie-break stands for the result. */
  readonly completed: boolean = true;
  readonly resultFormat: ResultFormat = ResultFormat.TEXT;
  /** A time in seconds. The empty text when there is none. */
  readonly result: number | string = '';
  /** Of a weight. */
  readonly resultUnit: WeightUnit | null = null;
  readonly tieBreak: number | string = '';
  readonly hasTieBreak: boolean = false;
  readonly intensity: BenchmarkIntensity | null = null;
  readonly notes: string = '';
  /** The others see the result. */
  readonly privacy: boolean = false;
  readonly hasDate: boolean = false;
  /** As yyyy-MM-dd, or the empty text. */
  readonly date: string = '';
  /** Its date is the workout's. */
  readonly belongsToWod: boolean = false;
}
