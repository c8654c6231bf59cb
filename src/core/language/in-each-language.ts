import type { TranslateService } from '@ngx-translate/core';
import { merge, type Observable, startWith, switchMap } from 'rxjs';

/**
 * For pipes that answer with a stream: writes the text anew when the language or its texts change. It never completes:
 * code that needs the text once takes the first one.
 */
export function inEachLanguage<T>(translateService: TranslateService, write: () => Observable<T>): Observable<T> {
  return merge(translateService.onLangChange, translateService.onTranslationChange).pipe(startWith(null), switchMap(write));
}
