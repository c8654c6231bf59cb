/*
 * Splits minutes by 60 and drops a part that is zero: 120 reads "2h", yet 0 still reads "0’".
 */
import { Injectable, Pipe, type PipeTransform } from '@angular/core';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'durationText' })
export class DurationTextPipe implements PipeTransform {
  transform(minutes: number): string {
    const hours = Math.floor(minutes / 60);
    const rest = minutes % 60;
    if (hours === 0) return `${rest}’`;
    return rest ? `${hours}h ${rest}’` : `${hours}h`;
  }
}
