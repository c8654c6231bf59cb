/*
 * Puts the name of a voucher before its translated saving in brackets, as in "Bono 10 (ahorra 20
 * %)". The percentage is passed to the translation as `discount`, the name its placeholder must
 * bear.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { WorthWhileVoucher } from '@app/models/bookings/worth-while-voucher';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'worthWhileVoucherPipe', pure: false })
export class WorthWhileVoucherPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(voucher: WorthWhileVoucher): string {
    const saving: string = this.translateService.instant('savePercentage', { discount: voucher.percentageSaved });
    return `${voucher.name} (${saving})`;
  }
}
