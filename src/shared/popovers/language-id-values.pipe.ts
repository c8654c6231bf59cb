/*
 * Reduces languages to their ids, in the same order, which is the form chooseLanguages takes them
 * back in.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import type { Language, LanguageId } from '@app/models/center/language';

@Pipe({ name: 'languageIdValues' })
export class LanguageIdValuesPipe implements PipeTransform {
  transform(languages: readonly Language[]): LanguageId[] {
    return languages.map(({ id }) => id);
  }
}
