import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { CartItemType } from '@app/models/shop/cart-item';
import { answer, provideCore, signIn } from '@app/testing/core';
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { PosService } from './pos.service';
import { ShopService } from './shop.service';

describe('the shop', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: provideCore() });
    signIn();
  });

  it('remembers whole lists only, and no failure', async () => {
    const shop = TestBed.inject(ShopService);
    const load = async (reply: object | null, type?: PurchasableItemType) => {
      const loading = firstValueFrom(shop.getPurchasableItems(type));
      answer('shop/getPurchasableItems.php', reply, reply ? 200 : 500);
      return loading;
    };
    expect(await load(null)).toBeNull();
    const memberships = [{ id: 1, name: 'Mensual' }];
    expect((await load({ status: 200, data: { memberships } }, PurchasableItemType.MEMBERSHIP))?.memberships).toHaveLength(1);
    expect(
      (await load({ status: 200, data: { memberships, vouchers: [{ id: 2, name: 'Bono', price: 5 }] } }))?.vouchers,
    ).toHaveLength(1);
    expect((await firstValueFrom(shop.getPurchasableItems()))?.vouchers).toHaveLength(1);
  });

  it('has no products in a centre without a shop', async () => {
    expect(await firstValueFrom(TestBed.inject(PosService).getItems())).toEqual([]);
    TestBed.inject(HttpTestingController).verify();
  });

  it('keeps one line in the cart for each kind and id', () => {
    const pos = TestBed.inject(PosService);
    const line = { id: 5, name: '20€', price: 20, quantity: 2, type: CartItemType.CREDIT };
    pos.addItemToCart(line);
    pos.addItemToCart({ ...line, type: CartItemType.TICKET });
    pos.addItemToCart({ ...line, quantity: 3 });
    expect(pos.getCartItemsFromCache().map(({ quantity, type }) => [type, quantity])).toEqual([
      [CartItemType.CREDIT, 5],
      [CartItemType.TICKET, 2],
    ]);
  });
});
