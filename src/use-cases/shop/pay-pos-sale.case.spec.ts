import { TestBed } from '@angular/core/testing';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { FinancePayment } from '@app/models/payment/finance-payment';
import { CartItemType } from '@app/models/shop/cart-item';
import { FinancialService } from '@app/services/finance/financial.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PosService } from '@app/services/shop/pos.service';
import { provideCore, signIn } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, type MockInstance, vi } from 'vitest';
import { PayPosSaleCase } from './pay-pos-sale.case';

const lines = [
  { id: 3, name: '50€', price: 45, quantity: 1, type: CartItemType.CREDIT },
  { id: 8, name: 'Bote', price: 6, quantity: 2, type: CartItemType.ITEM },
];
/** How often the payment page says that it was paid. */
let messages = 0;
let address = '';
let receipts: MockInstance<FinancialService['getMyReceipts']>;

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  messages = 0;
  receipts = vi.spyOn(TestBed.inject(FinancialService), 'getMyReceipts').mockReturnValue(of([]));
  vi.spyOn(TestBed.inject(DialogService), 'showErrorMessage').mockResolvedValue(undefined as never);
  TestBed.inject(PosService).setCartItemsForCache(lines);
  vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(async (url, _, onSuccess) => {
    address = url;
    for (let index = 0; index < messages; index++) onSuccess?.();
    return { success: messages ? ResponseStatus.SUCCESS : ResponseStatus.PROCESS_CANCELLED, data: {} };
  });
});

it('pays each line under its kind and its place in the cart, and counts it once', async () => {
  const trackPurchase = vi.spyOn(TestBed.inject(GoogleAnalyticsService), 'trackPurchase');
  messages = 2;
  expect(await TestBed.inject(PayPosSaleCase).execute(lines)).toEqual({ success: ResponseStatus.SUCCESS, lines });
  expect(address).toMatch(/\?&id_application=7&id_user=3&mobile=true&platform=members-app&/);
  expect(address).toMatch(/&credit\[0\]\[id\]=3&credit\[0\]\[quantity\]=1&pos_items\[1\]\[id\]=8&pos_items\[1\]\[quantity\]=2$/);
  const bote = { item_id: '8', item_name: 'Bote' };
  expect(trackPurchase.mock.calls).toEqual([[[{ item_id: '3', item_name: '50€' }, bote, bote], 57]]);
  expect(TestBed.inject(PosService).cart()).toEqual([]);
});

it('looks among the receipts whether a payment without a message arrived, and asks again before anything else is paid', async () => {
  // Each time as after a restart of the app.
  const execute = () => TestBed.runInInjectionContext(() => new PayPosSaleCase()).execute(lines);
  const fee = FinancePayment.of({ id: 3, amount: 42 });
  receipts.mockReturnValueOnce(of([])).mockReturnValueOnce(of([fee]));
  expect(await execute()).toMatchObject({ success: ResponseStatus.PROCESS_CANCELLED });
  receipts.mockReturnValueOnce(of([fee])).mockReturnValueOnce(of(null));
  expect(await execute()).toMatchObject({ success: ResponseStatus.API_ERROR });
  expect(TestBed.inject(PosService).cart()).toHaveLength(2);
  receipts.mockReturnValueOnce(of([fee, FinancePayment.of({ id: 1, amount: 45 }), FinancePayment.of({ id: 2, amount: 12 })]));
  expect(await execute()).toEqual({ success: ResponseStatus.SUCCESS, lines });
  expect(TestBed.inject(PosService).cart()).toEqual([]);
  expect(TestBed.inject(PaymentsService).payOnline).toHaveBeenCalledTimes(2);
});

it.each([
  ['when the payment page was only closed', 0, false],
  ['when the visitor of a public page has paid', 1, true],
])('leaves the cart as it is %s', async (_, count, isPublic) => {
  messages = count;
  vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(isPublic);
  await TestBed.inject(PayPosSaleCase).execute(lines);
  expect(TestBed.inject(PosService).cart()).toEqual(lines);
});
