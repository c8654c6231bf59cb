/*
 * Pairs the two lists by index into one parameter object for ngx-translate. It is impure because
 * the current language can change while the arguments stay the same.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** Takes the placeholders ("%name%") and their values as two lists. Templates use `translate: { name }`. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'translateWithReplace', pure: false })
export class TranslateWithReplacePipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(key: string, placeholders: readonly string[], values: readonly (string | number)[]): string {
    // Without a value for each placeholder the pairs would be unreliable, so the text is returned
    // unfilled.
    if (placeholders.length !== values.length) return this.translateService.instant(key);
    // '%n%' at index 1 with the values ['Ana', 2] becomes ['n', 2], and so the parameter n.
    const named = placeholders.map((placeholder, index) => [placeholder.replaceAll('%', ''), values[index]]);
    return this.translateService.instant(key, Object.fromEntries(named));
  }
}
