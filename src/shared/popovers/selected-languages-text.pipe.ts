import { Pipe, type PipeTransform } from '@angular/core';
import type { Language } from '@app/models/center/language';

/** The names of the selected languages, in the order in which they are offered. */
@Pipe({ name: 'selectedLanguagesText' })
export class SelectedLanguagesTextPipe implements PipeTransform {
  transform(selected: readonly Language[], all: readonly Language[]): string {
    return all
      .filter((language) => selected.some(({ id }) => id === language.id))
      .map(({ name }) => name)
      .join(', ');
  }
}
