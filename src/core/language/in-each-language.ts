import type { TranslateService } from '@ngx-translate/core';
import { merge, type Observable, startWith, switchMap } from 'rxjs';

/**
 * For pipes that return an observable: emits the text again when the language or its texts change. It never completes: use
 * `firstValueFrom` to read the text once.
 */
export function inEachLanguage<T>(translateService: TranslateService, write: () => Observable<T>): Observable<T> {
  return merge(translateService.onLangChange, translateService.onTranslationChange).pipe(startWith(null), switchMap(write));
}
