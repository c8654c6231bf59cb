import { Pipe, type PipeTransform } from '@angular/core';
import { timerSecondsElapsed } from '@app/core/time/timer-seconds-elapsed';
import type { WodTimer } from '@app/models/wod/wod-timer';

/** Not pure: a timer switches between work and rest without its arguments. */
@Pipe({ name: 'timerSecondsElapsed', pure: false })
export class TimerSecondsElapsedPipe implements PipeTransform {
  transform(elapsedMilliseconds: number, timer: WodTimer): number {
    return timerSecondsElapsed(elapsedMilliseconds, timer);
  }
}
