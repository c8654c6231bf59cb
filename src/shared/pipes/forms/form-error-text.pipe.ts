import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import type { ValidationErrors } from '@angular/forms';
import { TranslateService } from '@ngx-translate/core';

const ERROR_TEXTS: Readonly<Record<string, string>> = {
  required: 'required',
  min: 'error.incorrect_range_value',
  max: 'error.incorrect_range_value',
};

/** What is the matter with a field: the text of its first error, whose value may be the key of a text of its own. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'formErrorText', pure: false })
export class FormErrorTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(errors: ValidationErrors | null | undefined): string {
    const [[firstKey, firstError] = ['', null]] = Object.entries(errors ?? {});
    if (typeof firstError === 'string') return firstError && this.translateService.instant(firstError);
    return this.translateService.instant(ERROR_TEXTS[firstKey] ?? 'error.24');
  }
}
