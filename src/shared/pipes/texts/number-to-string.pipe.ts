import { Pipe, type PipeTransform } from '@angular/core';

/** A number as text; nothing for 0. */
@Pipe({ name: 'numberToString' })
export class NumberToStringPipe implements PipeTransform {
  transform(value: number | null | undefined): string {
    return value ? String(value) : '';
  }
}
