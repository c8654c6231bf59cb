import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'searchRowIcon' })
export class SearchRowIconPipe implements PipeTransform {
  transform(hasText: boolean): string {
    return hasText ? 'fal fa-xmark' : 'fal fa-search';
  }
}
