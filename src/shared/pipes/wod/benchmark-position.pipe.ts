import { Pipe, type PipeTransform } from '@angular/core';
import { ResultFormat } from '@app/models/wod/benchmark';

/** A place on a board, from its index. Texts have none. */
@Pipe({ name: 'benchmarkPosition' })
export class BenchmarkPositionPipe implements PipeTransform {
  transform(index: number, format: ResultFormat): string {
    return format === ResultFormat.TEXT ? '-' : String(index + 1);
  }
}
