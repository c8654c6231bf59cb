import { Pipe, type PipeTransform } from '@angular/core';
import { parseDate } from '@app/models/common/parse-date';

@Pipe({ name: 'fullYear' })
export class FullYearPipe implements PipeTransform {
  transform(date: string): string {
    return String(parseDate(date).getFullYear());
  }
}
