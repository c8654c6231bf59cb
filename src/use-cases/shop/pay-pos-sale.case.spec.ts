import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { UnfinishedService } from '@app/core/loading/unfinished.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { FinanceOperationType } from '@app/models/payment/finance-operation-type';
import { FinancePayment } from '@app/models/payment/finance-payment';
import { CartItemType } from '@app/models/shop/cart-item';
import { FinancialService } from '@app/services/finance/financial.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PosService } from '@app/services/shop/pos.service';
import { provideCore, signIn } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { PayPosSaleCase } from './pay-pos-sale.case';

const { PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const credit = { id: 3, name: '50€', price: 45, quantity: 1, type: CartItemType.CREDIT };
const balls = { id: 8, name: 'Bote', price: 6, quantity: 2, type: CartItemType.ITEM };
const lines = [credit, balls];

const receipt = (concept: string, operationType = FinanceOperationType.SALE) =>
  FinancePayment.of({ id: receipts.length + 1, concept, amount: 12, operationType });

let receipts: FinancePayment[];
/** What happens while the payment page is open. */
let atTheBank: (say: () => void) => void;
const payOnline = vi.fn();

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  [receipts, atTheBank] = [[], () => undefined];
  receipts = [receipt('Bote')];
  vi.spyOn(TestBed.inject(FinancialService), 'getMyReceipts').mockImplementation(() => of(receipts));
  payOnline.mockReset().mockImplementation(async (_url: string, _, say: () => void) => atTheBank(say));
  vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline);
  TestBed.inject(PosService).setCartItemsForCache(lines);
});

const pay = async () => (await TestBed.inject(PayPosSaleCase).execute(TestBed.inject(PosService).cart())).success;
const cart = () => TestBed.inject(PosService).cart();

it('pays each line under its kind and its place in the cart, and counts it once', async () => {
  const trackPurchase = vi.spyOn(TestBed.inject(GoogleAnalyticsService), 'trackPurchase');
  atTheBank = (say) => [1, 2].forEach(say);
  expect(await pay()).toBe(SUCCESS);
  const address = payOnline.mock.calls[0][0];
  expect(address).toMatch(/\?&id_application=7&id_user=3&mobile=true&platform=members-app&/);
  expect(address).toMatch(/&credit\[0\]\[id\]=3&credit\[0\]\[quantity\]=1&pos_items\[1\]\[id\]=8&pos_items\[1\]\[quantity\]=2$/);
  const bote = { item_id: '8', item_name: 'Bote' };
  expect(trackPurchase.mock.calls).toEqual([[[{ item_id: '3', item_name: '50€' }, bote, bote], 57]]);
  expect(cart()).toEqual([]);
});

it('opens no payment page once the member has left the cart', async () => {
  let page = 1;
  vi.spyOn(TestBed.inject(DialogService), 'pageInSight').mockImplementation(() => page++);
  expect(await pay()).toBe(PROCESS_CANCELLED);
  expect(payOnline).not.toHaveBeenCalled();
});

it.each`
  what                | came                                                 | success              | left
  ${'all of it'}      | ${() => [receipt('50 €'), receipt('2 × Bote')]}      | ${SUCCESS}           | ${[]}
  ${'a part of it'}   | ${() => [receipt('2 × Bote')]}                       | ${PROCESS_CANCELLED} | ${[credit]}
  ${'another number'} | ${() => [receipt('Bote')]}                           | ${PROCESS_CANCELLED} | ${lines}
  ${'something else'} | ${() => [receipt('Venta')]}                          | ${PROCESS_CANCELLED} | ${lines}
  ${'a fee'}          | ${() => [receipt('50 €', FinanceOperationType.FEE)]} | ${PROCESS_CANCELLED} | ${lines}
`('takes out of the cart only what a receipt names: $what', async ({ came, success, left }) => {
  atTheBank = () => (receipts = [...receipts, ...came()]);
  expect(await pay()).toBe(success);
  expect(cart()).toMatchObject(left);
});

it('takes out late what was to be paid then, and nothing that was put in since', async () => {
  await pay();
  receipts = [...receipts, receipt('2 × Bote')];
  const look = () => TestBed.inject(UnfinishedService).findNews(TestBed.inject(PayPosSaleCase).anySale);
  expect(await look()).toHaveLength(1);
  expect(cart()).toMatchObject([credit]);
  TestBed.inject(PosService).addItemToCart(balls);
  expect(await look()).toHaveLength(1);
  expect(cart()).toMatchObject(lines);
  await pay();
  await look();
  expect(cart()).toMatchObject(lines);
});

it("leaves the member's cart alone when somebody else buys on a public page", async () => {
  vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
  atTheBank = (say) => say();
  expect((await TestBed.inject(PayPosSaleCase).execute([balls])).success).toBe(SUCCESS);
  expect(cart()).toEqual(lines);
});
