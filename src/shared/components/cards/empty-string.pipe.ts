import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'emptyStringPipe' })
export class EmptyStringPipe implements PipeTransform {
  transform(value: string | null | undefined): string {
    return value || '';
  }
}
