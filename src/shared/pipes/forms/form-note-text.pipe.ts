import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { ValidationErrors } from '@angular/forms';
import { TranslateService } from '@ngx-translate/core';
import { FormErrorTextPipe } from './form-error-text.pipe';

/** The note under a field: its error, or the reminder that it must be filled in. */
@Pipe({ name: 'formNoteText', pure: false })
export class FormNoteTextPipe implements PipeTransform {
  private readonly formErrorText = inject(FormErrorTextPipe);
  private readonly translateService = inject(TranslateService);

  transform(errors: ValidationErrors | null | undefined, touched = false, required = false): string {
    if ((errors && touched) || !required) return this.formErrorText.transform(errors);
    return `* ${this.translateService.instant('required').toLowerCase()}`;
  }
}
