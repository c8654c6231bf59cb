/*
 * Turns a voucher use into one line of text: the facility for a booking, the activity for any
 * other type, or a translated cancellation text once the use is deleted.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { VoucherUse } from '@app/models/payment/voucher-use';
import { VoucherType } from '@app/models/shop/voucher-type';
import { TranslateService } from '@ngx-translate/core';

/** What a use of a voucher paid, or that it was cancelled. */
@Pipe({ name: 'voucherUseType', pure: false })
export class VoucherUseTypePipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(use: VoucherUse): string {
    const isCourt = use.type === VoucherType.BOOKING;
    // Deletion is checked first, so a cancelled booking shows the cancellation text and not its
    // facility name.
    if (use.isDeleted) return this.translateService.instant(isCourt ? 'node_delete_booking' : 'activity_booking_deleted');
    return isCourt ? use.facilityName : use.activityName;
  }
}
