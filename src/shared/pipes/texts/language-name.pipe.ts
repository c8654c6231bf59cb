/*
 * Finds a language by its id in the list of `LanguageService` and translates its name. Being pure,
 * it keeps one promise per id between checks, as `async` needs.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { LanguageService } from '@app/core/language/language.service';

/** The translated name of a language, for the `async` pipe. */
@Pipe({ name: 'languageNamePipe' })
export class LanguageNamePipe implements PipeTransform {
  private readonly languageService = inject(LanguageService);
  private readonly translateService = inject(TranslateService);

  async transform(idLanguage: number): Promise<string> {
    const languages = await firstValueFrom(this.languageService.getLanguages());
    const language = languages.find(({ id }) => id === idLanguage);
    // An id that is not in the list gives an empty text.
    return language ? this.translateService.instant(language.name) : '';
  }
}
