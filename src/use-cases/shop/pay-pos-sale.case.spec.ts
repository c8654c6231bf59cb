import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { ResponseStatus } from '@app/models/common/enumerations';
import { OrderDetails, OrderDetailsItem, OrderSummary } from '@app/models/orders/order';
import { FinancePayment } from '@app/models/payment/finance-payment';
import { UserVoucher } from '@app/models/payment/user-voucher';
import { CartItemType } from '@app/models/shop/cart-item';
import { FinancialService } from '@app/services/finance/financial.service';
import { OrdersService } from '@app/services/orders/orders.service';
import { PaymentsService } from '@app/services/payments/payments.service';
import { PosService } from '@app/services/shop/pos.service';
import { TicketsService } from '@app/services/vouchers/tickets.service';
import { VouchersService } from '@app/services/vouchers/vouchers.service';
import { provideCore, signIn, toaster, until } from '@app/testing/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PayPosSaleCase } from './pay-pos-sale.case';

const { PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const POS = 16;
const credit = { id: 3, name: '50€', price: 45, quantity: 1, type: CartItemType.CREDIT };
const lines = [credit, { id: 8, name: 'Bote', price: 6, quantity: 2, type: CartItemType.ITEM }];

/** An order of so many of each thing. */
const order = (id: number, totalPrice: number, ...quantities: number[]) =>
  OrderDetails.of({ id, totalPrice, items: quantities.map((quantity) => OrderDetailsItem.of({ quantity })) });

let orders: OrderDetails[];
let vouchers: UserVoucher[];
let receipts: FinancePayment[];
/** What happens while the payment page is open. */
let atTheBank: (say: () => void, closing: Promise<void>) => void | Promise<void>;
let address: string;
const payOnline = vi.fn();

beforeEach(() => {
  [orders, vouchers, receipts, atTheBank] = [[order(1, 57, 1, 2)], [], [], () => undefined];
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  enter([{ id_module: POS }]);
  const ordersService = TestBed.inject(OrdersService);
  const summaries = () => orders.map(({ id }) => OrderSummary.of({ id, orderNumber: String(id) }));
  vi.spyOn(ordersService, 'getPartiallyAndNoPickUpOrders').mockImplementation(() => of(summaries()));
  vi.spyOn(ordersService, 'getPickUpOrders').mockReturnValue(of({ rows: [], next: null }));
  vi.spyOn(ordersService, 'getOrderDetails').mockImplementation((number) => of(orders.find(({ id }) => String(id) === number)!));
  vi.spyOn(TestBed.inject(VouchersService), 'getMyVouchers').mockImplementation(() => of(vouchers));
  vi.spyOn(TestBed.inject(TicketsService), 'getMyTickets').mockReturnValue(of([]));
  vi.spyOn(TestBed.inject(FinancialService), 'getMyReceipts').mockImplementation(() => of(receipts));
  TestBed.inject(PosService).setCartItemsForCache(lines);
  payOnline.mockReset().mockImplementation(async (url: string, _, say: () => void, closing: Promise<void>) => {
    address = url;
    await atTheBank(say, closing);
  });
  vi.spyOn(TestBed.inject(PaymentsService), 'payOnline').mockImplementation(payOnline);
});

function enter(modules: object[]): void {
  const center = new AppDataBuilder().buildFromApi({ id_application: 7, currency: { format: 'QS', symbol: '€' }, modules });
  ApplicationService.setAppData(center);
  TestBed.inject(ApplicationService).setApplicationData(center);
}

/** As after a restart of the app. */
async function pay(cart = lines) {
  const payPosSaleCase = TestBed.runInInjectionContext(() => new PayPosSaleCase());
  const purchases = TestBed.runInInjectionContext(() => load({ ask: () => payPosSaleCase.look() }));
  await until(() => {
    TestBed.tick();
    expect(purchases.isCurrent()).toBe(true);
  });
  const { success, what } = await payPosSaleCase.execute(purchases, cart);
  return success === SUCCESS ? what : success;
}

const cart = () => TestBed.inject(PosService).cart();

it('pays each line under its kind and its place in the cart, and counts it once', async () => {
  const trackPurchase = vi.spyOn(TestBed.inject(GoogleAnalyticsService), 'trackPurchase');
  atTheBank = (say) => [1, 2].forEach(say);
  expect(await pay()).toEqual(lines);
  expect(address).toMatch(/\?&id_application=7&id_user=3&mobile=true&platform=members-app&/);
  expect(address).toMatch(/&credit\[0\]\[id\]=3&credit\[0\]\[quantity\]=1&pos_items\[1\]\[id\]=8&pos_items\[1\]\[quantity\]=2$/);
  const bote = { item_id: '8', item_name: 'Bote' };
  expect(trackPurchase.mock.calls).toEqual([[[{ item_id: '3', item_name: '50€' }, bote, bote], 57]]);
  expect(cart()).toEqual([]);
});

describe('a payment page that was closed without a word', () => {
  it.each([
    ['an order of the same things', () => orders.push(order(2, 57, 2, 1)), lines],
    ['an order of other things over the same amount', () => orders.push(order(2, 57, 3)), PROCESS_CANCELLED],
    ['a fee over the same amount', () => receipts.push(FinancePayment.of({ id: 9, amount: 57 })), PROCESS_CANCELLED],
    ['nothing', () => 0, PROCESS_CANCELLED],
  ])('has sold the cart only with a new order for it: %s', async (_, happen, result) => {
    atTheBank = () => void happen();
    expect(await pay()).toEqual(result);
    expect(cart()).toEqual(result === lines ? [] : lines);
  });

  it('asks for no more money when the bank was slow, also after something was put into the cart', async () => {
    expect(await pay()).toBe(PROCESS_CANCELLED);
    expect(await pay()).toBe(PROCESS_CANCELLED);
    orders.push(order(2, 57, 1, 2));
    const more = { ...credit, id: 4 };
    TestBed.inject(PosService).addItemToCart(more);
    expect(await pay([...lines, more])).toEqual(lines);
    expect(cart()).toEqual([more]);
    expect(payOnline).toHaveBeenCalledTimes(2);
    expect(await pay([more])).toBe(PROCESS_CANCELLED);
    expect(payOnline).toHaveBeenCalledTimes(3);
  });

  it("leaves the member's unfinished purchase alone when somebody else buys on a public page", async () => {
    await pay();
    const isPublic = vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
    vi.spyOn(TestBed.inject(ApplicationService), 'getApplicationData').mockReturnValue(of(ApplicationService.center()));
    atTheBank = (say) => say();
    expect(await pay([credit])).toEqual([credit]);
    isPublic.mockReturnValue(false);
    expect(cart()).toEqual(lines);
    orders.push(order(2, 57, 1, 2));
    expect(await pay()).toEqual(lines);
  });
});

it('closes the payment page when the cart is paid in another tab', async () => {
  atTheBank = async (_, closing) => {
    orders.push(order(2, 57, 1, 2));
    localStorage.removeItem(StorageKey.OPEN_SALE);
    window.dispatchEvent(new StorageEvent('storage', { key: StorageKey.OPEN_SALE }));
    TestBed.tick();
    await closing;
  };
  const trackPurchase = vi.spyOn(TestBed.inject(GoogleAnalyticsService), 'trackPurchase');
  expect(await pay()).toEqual(lines);
  expect(toaster.showInfoMessage).toHaveBeenCalledWith('paid_in_other_tab');
  expect(trackPurchase).not.toHaveBeenCalled();
});

describe('at a centre without orders', () => {
  beforeEach(() => enter([]));

  it('a new voucher of that kind proves the payment', async () => {
    const line = { ...credit, id: 5, type: CartItemType.VOUCHER };
    vouchers = [UserVoucher.of({ id: 1, idVoucher: 5 })];
    atTheBank = () => void vouchers.push(UserVoucher.of({ id: 2, idVoucher: 6 }));
    expect(await pay([line])).toBe(PROCESS_CANCELLED);
    vouchers.push(UserVoucher.of({ id: 3, idVoucher: 5 }));
    expect(await pay([line])).toEqual([line]);
  });

  it('the member says whether a receipt is that of the credit, once', async () => {
    const ask = vi.spyOn(TestBed.inject(DialogService), 'showConfirmationYesNoMessage').mockResolvedValue(false);
    atTheBank = () => void receipts.push(FinancePayment.of({ id: 9 + receipts.length, amount: 45 }));
    expect(await pay([credit])).toBe(PROCESS_CANCELLED);
    ask.mockResolvedValue(true);
    expect(await pay([credit])).toEqual([credit]);
    expect(ask).toHaveBeenCalledTimes(2);
  });
});
