import { DataRecord } from '../common/data-record';
import type { Benchmark } from './benchmark';

/** One member's result on a board. */
export class WhiteboardResult extends DataRecord {
  readonly intensity: string = '';
  readonly result: number | string = '';
  /** Of a weight. */
  readonly resultUnit: string = '';
  /** The repetitions of an attempt that was not finished; otherwise 0. */
  readonly tieBreak: number = 0;
  readonly user: { id: number; name: string; avatar: string } = { id: 0, name: '', avatar: '' };
  readonly notes: string = '';
}

/** One benchmark with everybody's results, best first. */
export interface BenchmarkWhiteboard {
  benchmark: Benchmark;
  whiteboard: WhiteboardResult[];
  myResult?: WhiteboardResult;
}

/** The results of a workout. */
export class WodDetails extends DataRecord {
  readonly name: string = '';
  readonly benchmarksInfo: BenchmarkWhiteboard[] = [];
}
