import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { WorthWhileVoucher } from '@app/models/bookings/worth-while-voucher';
import { readCode, readFlag, readList, readNumber, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData } from '@app/models/common/reply-data';
import { UserVoucher, VoucherStatus } from '@app/models/payment/user-voucher';
import { ActivityVoucherUse, ResourceVoucherUse, type VoucherUse } from '@app/models/payment/voucher-use';
import type { SessionVoucherOption } from '@app/models/sessions/activity-session-option';
import { VoucherType } from '@app/models/shop/voucher-type';
import { WorthWhileVoucherPipe } from '@app/shared/pipes/money/worth-while-voucher.pipe';
import { map, type Observable } from 'rxjs';
import { BottomSheetService } from '../shop/bottom-sheet.service';

/** What the member has bought to spend on classes and courts. Null stands for no answer. */
@Service()
export class VouchersService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bottomSheetService = inject(BottomSheetService);
  private readonly routingService = inject(RoutingService);
  private readonly worthWhileVoucherPipe = inject(WorthWhileVoucherPipe);

  getMyVouchers(onlyValid = false): Observable<UserVoucher[] | null> {
    return this.ask(this.apiRoutes.getUserVouchersUrl()).pipe(
      map((data) => {
        const vouchers = data && readList(data['user_vouchers']).map(buildVoucher);
        return onlyValid && vouchers ? vouchers.filter((voucher) => voucher.isValid(new Date())) : vouchers;
      }),
    );
  }

  getVoucherDetails(idUserVoucher: number): Observable<UserVoucher | null> {
    return this.ask(this.apiRoutes.getUserVoucherUrl(), { id_user: null, id_user_voucher: idUserVoucher }).pipe(
      map((data) => (data?.['voucher'] ? buildVoucher(data['voucher']) : null)),
    );
  }

  getVoucherUses(idUserVoucher: number, type: VoucherType): Observable<VoucherUse[] | null> {
    return this.ask(this.apiRoutes.getUserVoucherUsesUrl(), { id_user: null, id_voucher_user: idUserVoucher }).pipe(
      map((data) => data && readList(data['voucher_user_uses']).flatMap((use) => buildUse(use, type))),
    );
  }

  /** Vouchers on sale that would make a booking cheaper. The one that is tapped opens. */
  async openWorthWhileVouchersSheet(vouchers: readonly WorthWhileVoucher[]): Promise<void> {
    const items = vouchers.map((voucher) => ({ id: voucher.idVoucher, text: this.worthWhileVoucherPipe.transform(voucher) }));
    const idVoucher = await this.bottomSheetService.openList('availableVouchers', items);
    if (idVoucher !== null) this.routingService.goToBuyVoucher(idVoucher);
  }

  /** The voucher of the member that shall pay a booking, or null. */
  openPayWithVouchersSheet(vouchers: readonly SessionVoucherOption[]): Promise<number | null> {
    const items = vouchers.map(({ idVoucherUser, name, remainingSlots, totalSlots }) => ({
      id: idVoucherUser,
      text: `${name} (${remainingSlots}/${totalSlots})`,
    }));
    return this.bottomSheetService.openList('vouchers', items);
  }

  private ask(url: string, params: ApiParams = {}): Observable<Reply | null> {
    return this.authService.callAsMember(url, (ids) => ({ ...asAuthor(ids), ...params })).pipe(map(replyData));
  }
}

function buildVoucher(voucher: Reply): UserVoucher {
  return UserVoucher.of({
    id: readNumber(voucher['id_voucher_user']),
    idVoucher: readNumber(voucher['id_voucher']),
    name: readText(voucher['voucher_name']),
    remainingSlots: readNumber(voucher['remaining_slots']),
    totalSlots: readNumber(voucher['total_slots']),
    status: readCode(VoucherStatus, voucher['status'], VoucherStatus.ACTIVE),
    validUntil: readText(voucher['valid_until']) || null,
    validSince: readText(voucher['valid_from']) || null,
    purchaseDate: readText(voucher['purchase_date']) || null,
    purchasePrice: readNumber(voucher['purchase_price']),
    type: voucher['type'],
  });
}

function buildUse(use: Reply, type: VoucherType): VoucherUse[] {
  const shared = {
    bookingCategoryName: readText(use['category']),
    timestamp: readText(use['timestamp']),
    slotsUsed: readNumber(use['slots_used']),
    isDeleted: readFlag(use['is_deleted']),
  };
  if (type === VoucherType.ACTIVITY) {
    const idActivityCalendar = readNumber(use['activity_calendar_id']);
    return [ActivityVoucherUse.of({ ...shared, idActivityCalendar, activityName: readText(use['activity']) })];
  }
  if (type === VoucherType.BOOKING) {
    return [
      ResourceVoucherUse.of({ ...shared, idBooking: readNumber(use['booking_id']), facilityName: readText(use['facility']) }),
    ];
  }
  return [];
}
