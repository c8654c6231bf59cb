import { inject, Service } from '@angular/core';
import { ACTION_NEEDED_ERROR } from '@app/core/api/error-handle.service';
import { TranslateService } from '@ngx-translate/core';

/** What the member reads of a server's error code. */
@Service()
export class ErrorTextService {
  private readonly translateService = inject(TranslateService);

  /** A code without a text of its own gives the general one. Empty where a warning has said it already. */
  getErrorText(keyStart: string, code: number | string, values?: Record<string, string>): string {
    const key = keyStart + code;
    const text: string = this.translateService.instant(key, values);
    return text === key || Number(code) === ACTION_NEEDED_ERROR ? this.getGeneralText(code) : text;
  }

  /** For requests whose codes have no texts. */
  getGeneralText(code: number | string | undefined): string {
    return Number(code) === ACTION_NEEDED_ERROR ? '' : this.translateService.instant('error.8');
  }
}
