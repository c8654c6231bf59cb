import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { CartItemType } from '@app/models/shop/cart-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { answer, provideCore, signIn, toaster, until } from '@app/testing/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PosService } from './pos.service';
import { ShopService } from './shop.service';

/** Subscribes, answers the request that this sends, and gives what becomes of the answer. */
function ask<T>(asked: Observable<T>, path: string, reply: object | null): Promise<T> {
  const result = firstValueFrom(asked);
  answer(path, reply, reply ? 200 : 500);
  return result;
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  ApplicationService.clearAppData();
});

describe('the shop', () => {
  const lists = 'shop/getPurchasableItems.php';
  const memberships = [{ id: 1, name: 'Mensual' }];

  it('remembers whole lists only, and no failure', async () => {
    const shop = TestBed.inject(ShopService);
    expect(await ask(shop.getPurchasableItems(), lists, null)).toBeNull();
    const onlyMemberships = shop.getPurchasableItems(PurchasableItemType.MEMBERSHIP);
    expect((await ask(onlyMemberships, lists, { status: 200, data: { memberships } }))?.memberships).toHaveLength(1);
    const all = { memberships, vouchers: [{ id: 2, name: 'Bono', price: 5 }] };
    expect((await ask(shop.getPurchasableItems(), lists, { status: 200, data: all }))?.vouchers).toHaveLength(1);
    expect((await firstValueFrom(shop.getPurchasableItems()))?.vouchers).toHaveLength(1);
  });

  it('stores credit with its currency, also when the centre is loaded after it', async () => {
    const asked = firstValueFrom(TestBed.inject(ShopService).getPurchasableItems());
    answer(lists, { status: 200, data: { credits: [{ id: 1, credit: 50 }] } });
    const application = { id_application: 7, currency: { format: 'QS', symbol: '€' } };
    await until(() => answer('application/getApplication.php', { data: { application } }));
    expect((await asked)?.credits[0]?.name).toBe('50€');
  });

  it("neither shows nor overwrites the member's lists on a public page", async () => {
    const shop = TestBed.inject(ShopService);
    const load = (names: string[]) =>
      ask(shop.getPurchasableItems(), lists, { status: 200, data: { memberships: names.map((name) => ({ name })) } });
    await load(['Mensual']);
    TestBed.inject(SessionRecords).setEntryPointUserDetails({ idUser: 8, idApplication: 7, idLanguage: 1 }, 'token');
    const isPublic = vi.spyOn(TestBed.inject(RoutingService), 'routeIsAnEntryPoint').mockReturnValue(true);
    expect((await load(['Anual']))?.memberships[0]?.name).toBe('Anual');
    isPublic.mockReturnValue(false);
    expect((await firstValueFrom(shop.getPurchasableItems()))?.memberships[0]?.name).toBe('Mensual');
  });

  it.each([
    ['with its conditions', { status: 200, data: { name: 'Día', can_be_purchased: 1 } }, 'Día', []],
    [
      'also when only the centre sells it',
      { status: 400, data: { name: 'Grupo', error: 2 } },
      'Grupo',
      [['ticketCannotBeBoughtOnline']],
    ],
    ['not when it is refused', { status: 400, error: 5 }, undefined, []],
  ])('shows a ticket %s', async (_, reply, name, toasts) => {
    const ticket = TestBed.inject(ShopService).getTicketPurchaseCondition(4);
    expect((await ask(ticket, 'users/getTicketPurchaseConditionsForUser.php', reply))?.name).toBe(name);
    expect(toaster.showErrorMessage.mock.calls).toEqual(toasts);
  });
});

describe('the products', () => {
  const center = (...modules: number[]) => ({ id_application: 7, modules: modules.map((id_module) => ({ id_module })) });
  const open = (...modules: number[]) =>
    TestBed.inject(ApplicationService).setApplicationData(new AppDataBuilder().buildFromApi(center(...modules)));

  it('are none in a centre without a shop', async () => {
    open();
    expect(await firstValueFrom(TestBed.inject(PosService).getItems())).toEqual([]);
    TestBed.inject(HttpTestingController).verify();
  });

  it('wait for a centre that the device does not know', async () => {
    const pos = TestBed.inject(PosService);
    expect(await ask(pos.getItems(), 'application/getApplication.php', null)).toBeNull();
    const list = firstValueFrom(pos.getItems());
    answer('application/getApplication.php', { status: 200, data: { application: center(16) } });
    answer('pos/items', { status: 200, data: { items: [{ id: 1, name: 'Bote' }] } });
    expect(await list).toHaveLength(1);
  });

  it('are asked for once a day, and follow what is told of one', async () => {
    open(16);
    const pos = TestBed.inject(PosService);
    const items = [
      { id: 2, name: 'Pala', stock: 3 },
      { id: 1, name: 'Bote', stock: 9 },
    ];
    const list = await ask(pos.getItems(), 'pos/items', { status: 200, data: { items } });
    expect(list?.map(({ name }) => name)).toEqual(['Bote', 'Pala']);
    await ask(pos.getItem(2), 'pos/item/2', { status: 200, data: { item: { ...items[0], stock: 1 } } });
    expect((await firstValueFrom(pos.getItems()))?.map(({ stock }) => stock)).toEqual([9, 1]);
    expect(await ask(pos.getItems(true), 'pos/items', null)).toBeNull();
  });
});

describe('the cart', () => {
  const line = { id: 5, name: '20€', price: 20, quantity: 2, type: CartItemType.CREDIT };

  it('has one line for each kind and id', () => {
    const pos = TestBed.inject(PosService);
    pos.addItemToCart(line);
    pos.addItemToCart({ ...line, type: CartItemType.TICKET });
    pos.addItemToCart({ ...line, quantity: 3 });
    expect(pos.cart().map(({ quantity, type }) => [type, quantity])).toEqual([
      [CartItemType.CREDIT, 5],
      [CartItemType.TICKET, 2],
    ]);
    expect(pos.getItemsQuantityOnCart()).toBe(7);
  });

  it('loses what was paid, and keeps what came meanwhile', () => {
    const pos = TestBed.inject(PosService);
    const [other, gone] = [6, 7].map((id) => ({ ...line, id }));
    pos.setCartItemsForCache([{ ...line, quantity: 3 }, other!, { ...gone!, quantity: 0 }]);
    pos.removePaidItems([line, { ...gone!, quantity: 0 }]);
    expect(pos.cart()).toEqual([{ ...line, quantity: 1 }, other]);
  });
});
