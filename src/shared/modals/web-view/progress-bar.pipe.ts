import { Pipe, type PipeTransform } from '@angular/core';

/** The share of a time limit that has gone by. */
@Pipe({ name: 'progressBar' })
export class ProgressBarPipe implements PipeTransform {
  transform(countdown: number, max: number): number {
    return 1 - countdown / max;
  }
}
