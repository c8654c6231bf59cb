import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** A translated text with its placeholders (such as "%name%") filled, each at its first occurrence. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'translateWithReplace', pure: false })
export class TranslateWithReplacePipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(key: string, placeholders: readonly string[], values: readonly (string | number)[]): string {
    const text: string = this.translateService.instant(key);
    if (placeholders.length !== values.length) return text;
    // A function as replacement keeps a "$&" in a value from being read as a pattern.
    return placeholders.reduce((filled, placeholder, index) => filled.replace(placeholder, () => String(values[index])), text);
  }
}
