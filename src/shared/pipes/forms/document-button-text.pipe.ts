/*
 * Chooses among four translation keys by two questions, whether there are several documents and
 * whether they must be signed. Being impure, it translates again when the language changes under
 * unchanged arguments.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** The text of the button that accepts or signs documents. */
@Pipe({ name: 'documentButtonText', pure: false })
export class DocumentButtonTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(mustBeSigned: boolean, several: boolean): string {
    if (several) return this.translateService.instant(mustBeSigned ? 'sign_all_documents' : 'accept_all_documents');
    return this.translateService.instant(mustBeSigned ? 'accept_and_sign' : 'accept');
  }
}
