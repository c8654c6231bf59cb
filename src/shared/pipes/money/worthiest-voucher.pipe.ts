/*
 * Fills the translated 'worthwhileVouchersWarning' with the percentage a voucher saves, under the
 * name `discount`. Without a voucher the text is empty, so there is nothing to announce.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { WorthWhileVoucher } from '@app/models/bookings/worth-while-voucher';

@Pipe({ name: 'worthiestVoucherPipe', pure: false })
export class WorthiestVoucherPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(voucher: WorthWhileVoucher | null | undefined): string {
    if (!voucher) return '';
    return this.translateService.instant('worthwhileVouchersWarning', { discount: voucher.percentageSaved });
  }
}
