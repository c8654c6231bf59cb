import { TestBed } from '@angular/core/testing';
import type { OrderDetails, OrderSummary } from '@app/models/orders/order';
import { answer, provideCore, signIn } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { OrdersService } from './orders.service';

const order = (id: number, fields = {}) => ({
  id_order: id,
  order_number: `A-${id}`,
  timestamp: `2026-03-${String(31 - id).padStart(2, '0')}T18:05:00`,
  delivery_status: 0,
  order_items: [{ name: 'Water', quantity: '2', delivery_status: 0 }],
  ...fields,
});
const orders = (count: number, fields = {}) => Array.from({ length: count }, (_, index) => order(index + 1, fields));

describe('orders', () => {
  let service: OrdersService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    signIn();
    service = TestBed.inject(OrdersService);
  });

  it.each([
    ['a full page', orders(15), 15, '2026-03-16 18:05:00'],
    ['a full page with one that is unreadable', [...orders(14), order(15, { delivery_status: 5 })], 14, '2026-03-16 18:05:00'],
    ['a page of which nothing can be read', orders(15, { delivery_status: null }), 0, '2026-03-16 18:05:00'],
    ['the last page', orders(14), 14, null],
    ['no orders', [], 0, null],
  ])('asks for what follows %s', async (_, list, readable, next) => {
    const page = firstValueFrom(service.getPickUpOrders('2026-04-01 10:00:00'));
    const sent = answer('pos/order/user/3/delivered', { status: 200, data: { orders: list } });
    expect(sent).toMatchObject({ action_by: '3', date: '2026-04-01 10:00:00' });
    for (const name of ['id_application', 'id_user']) expect(sent).not.toHaveProperty(name);
    expect(await page).toMatchObject({ next, rows: { length: readable } });
  });

  it('tells no answer from no orders', async () => {
    const page = firstValueFrom(service.getPickUpOrders());
    expect(answer('pos/order/user/3/delivered', null, 500)).not.toHaveProperty('date');
    expect(await page).toBeNull();
    const waiting = firstValueFrom(service.getPartiallyAndNoPickUpOrders());
    answer('pos/order/user/3/notDelivered', { status: 400, error: 1 });
    expect(await waiting).toBeNull();
  });

  it('lists what was bought, and says what the counter does not hand over', async () => {
    const order_items = [
      { name: 'Water', quantity: 2 },
      { name: 'Ten classes', quantity: 1, delivery_status: 3 },
      { name: 'Towel', quantity: 0 },
    ];
    const waiting = firstValueFrom(service.getPartiallyAndNoPickUpOrders());
    answer('pos/order/user/3/notDelivered', { status: 200, data: { orders: [order(1, { order_items }), order(2)] } });
    const [special, usual] = (await waiting) as OrderSummary[];
    expect([special!.mainText, special!.subtext]).toEqual(['2 x Water\n1 x Ten classes', 'some_item_special_pick_up']);
    expect(usual!.subtext).toBe('');
  });

  it('knows what the member has of an order', async () => {
    const details = firstValueFrom(service.getOrderDetails('A 1'));
    const order_items = [0, 1, 2, 3, 4].map((delivery_status) => ({ name: 'Water', delivery_status }));
    answer('pos/order/number/A%201', { status: 200, data: { order: order(1, { order_items }) } });
    expect(((await details) as OrderDetails).items.map((item) => item.isDelivered())).toEqual([true, false, false, true, true]);
  });
});
