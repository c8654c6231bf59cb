import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ACTION_NEEDED_ERROR } from './error-handle.service';

/** What the member reads of a server's error code. */
@Service()
export class ErrorTextService {
  private readonly translateService = inject(TranslateService);

  /** The general text for a code without its own, and without `keyStart`. Empty where a warning has said it already. */
  getErrorText(keyStart: string, code: number | string, values?: Record<string, string>): string {
    if (Number(code) === ACTION_NEEDED_ERROR) return '';
    const key = keyStart + code;
    const text: string = keyStart ? this.translateService.instant(key, values) : key;
    return text === key ? this.translateService.instant('error.8') : text;
  }
}
