import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ReaderErrorCode } from './reader-error-code';

@Pipe({ name: 'buttonText', pure: false })
export class ReaderErrorButtonTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(error: number): string {
    switch (error) {
      case ReaderErrorCode.QR_EXPIRED:
        return this.translateService.instant('generate_new_qr');
      case ReaderErrorCode.SIGN_DOCUMENTS_PENDING:
        return this.translateService.instant('sign_documents');
      default:
        return this.translateService.instant('ok_got_it');
    }
  }
}
