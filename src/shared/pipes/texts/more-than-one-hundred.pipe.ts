import { Pipe, type PipeTransform } from '@angular/core';

/** The number of a badge that has room for two digits. */
@Pipe({ name: 'moreThanOneHundred' })
export class MoreThanOneHundredPipe implements PipeTransform {
  transform(count: number): string {
    return count > 99 ? '+99' : String(count);
  }
}
