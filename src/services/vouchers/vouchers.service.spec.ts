import { TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ActivityVoucherUse, ResourceVoucherUse } from '@app/models/payment/voucher-use';
import { VoucherType } from '@app/models/shop/voucher-type';
import { answer, provideCore, signIn, toaster } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { DiscountsService } from '../discounts/discounts.service';
import { BottomSheetService } from '../shop/bottom-sheet.service';
import { VouchersService } from './vouchers.service';

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
});

it('keeps the vouchers that still count', async () => {
  const valid = firstValueFrom(TestBed.inject(VouchersService).getMyVouchers(true));
  const user_vouchers = [null, '2020-01-01 10:00:00', '2999-01-01 10:00:00'].map((valid_until, id_voucher_user) => ({
    id_voucher_user,
    valid_until,
  }));
  answer('users/getUserVouchers.php', { status: 200, data: { user_vouchers } });
  expect((await valid)?.map(({ id }) => id)).toEqual([0, 2]);
});

it.each([
  [VoucherType.ACTIVITY, ActivityVoucherUse],
  [VoucherType.BOOKING, ResourceVoucherUse],
])('reads the uses of a voucher as its own kind: %s', async (type, kind) => {
  const uses = firstValueFrom(TestBed.inject(VouchersService).getVoucherUses(5, type));
  const voucher_user_uses = [{ activity_calendar_id: 1, booking_id: 2 }];
  const sent = answer('users/getUserVoucherUses.php', { status: 200, data: { voucher_user_uses } });
  expect(sent).toMatchObject({ id_voucher_user: '5', id_application: '7', action_by: '3' });
  expect(sent).not.toHaveProperty('id_user');
  expect((await uses)?.[0]).toBeInstanceOf(kind);
});

it('pays with the voucher that is tapped, and shows where to buy one', async () => {
  const openList = vi.spyOn(TestBed.inject(BottomSheetService), 'openList').mockResolvedValue(7);
  const buy = vi.spyOn(TestBed.inject(RoutingService), 'goToBuyVoucher').mockReturnValue();
  const voucher = { id: 1, idVoucherUser: 7, name: 'Ten classes', neededSlots: 1, remainingSlots: 3, totalSlots: 10 };
  expect(await TestBed.inject(VouchersService).openPayWithVouchersSheet([voucher])).toBe(7);
  expect(openList.mock.calls[0]![1]).toEqual([{ id: 7, text: 'Ten classes (3/10)' }]);

  const offers = [{ idVoucher: 7, name: 'Ten classes', percentageSaved: 20 }];
  await TestBed.inject(VouchersService).openWorthWhileVouchersSheet(offers);
  expect(buy).toHaveBeenCalledWith(7);
  openList.mockResolvedValue(null);
  await TestBed.inject(VouchersService).openWorthWhileVouchersSheet(offers);
  expect(buy).toHaveBeenCalledOnce();
});

it.each([
  [
    { status: 200, data: { id_discount_code: 4, discount: { percentage_discount: '15' } } },
    { id: 4, percentageDiscount: 15 },
    [],
  ],
  [{ status: 400, error: 2 }, null, [['error.discount.2']]],
  [null, null, [['error.discount.3']]],
])('takes a discount code only from the server: %o', async (reply, discount, toasts) => {
  const checked = firstValueFrom(TestBed.inject(DiscountsService).checkDiscountCode('HOLA'));
  answer('application/checkDiscountCode.php', reply, reply ? 200 : 500);
  expect(await checked).toEqual(discount);
  expect(toaster.showErrorMessage.mock.calls).toEqual(toasts);
});
