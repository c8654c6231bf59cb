import { TestBed } from '@angular/core/testing';
import { ApplicationService } from '@app/core/session/application.service';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { PosBuilder } from '@app/models/shop/pos.builder';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { ShopBuilder } from './shop.builder';

const center = new AppDataBuilder().buildFromApi({ currency: { format: 'QS', symbol: '€' } });

describe('ShopBuilder', () => {
  let builder: ShopBuilder;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: TranslateService, useValue: { instant: (key: string) => key } }],
    });
    ApplicationService.setAppData(center);
    builder = TestBed.inject(ShopBuilder);
  });

  it('names a credit top-up after the credit that it gives, and keeps a free one apart from one without price', () => {
    const credits = [
      { id: 1, credit: '50.00', price: '45' },
      { id: 2, credit: 10, price: 0 },
      { id: 3, credit: 20, price: null },
    ];
    const items = builder.buildMembershipAndCreditItem(credits, PurchasableItemType.CREDIT);
    expect(items.map(({ name, price }) => [name, price])).toEqual([
      ['10€', 0],
      ['20€', undefined],
      ['50€', 45],
    ]);
  });

  it('sorts vouchers by name as a reader would', () => {
    const names = ['Zumba', 'bono 10', 'Ático'].map((name, id) => ({ id, name }));
    expect(builder.buildVoucherTicketItem(names).map(({ name }) => name)).toEqual(['Ático', 'bono 10', 'Zumba']);
    expect(builder.buildVoucherTicketItem(undefined)).toEqual([]);
  });

  it.each`
    minAge  | maxAge       | restricted
    ${0}    | ${120}       | ${false}
    ${'0'}  | ${'120'}     | ${false}
    ${null} | ${undefined} | ${false}
    ${16}   | ${120}       | ${true}
    ${0}    | ${'65'}      | ${true}
  `('a membership from $minAge to $maxAge years has an age limit: $restricted', ({ minAge, maxAge, restricted }) => {
    const { membershipProfiles } = builder.buildPurchasableMembership({ profiles: [{ min_age: minAge, max_age: maxAge }] }, 4);
    expect(membershipProfiles[0].hasAgeRestriction()).toBe(restricted);
  });

  it('names the memberships that a voucher and a ticket ask for, each from its own keys', () => {
    const memberships = [{ id: '7', name: 'Cuota anual' }];
    const voucher = builder.buildPurchasableVoucher(
      {
        available_for_memberships: memberships,
        can_be_purchase: true,
        max_per_day: 0,
        max_per_week: 3,
        activities: [
          { name: 'Yoga', available: true },
          { name: 'Boxeo', available: false },
        ],
      },
      2,
    );
    const ticket = builder.buildPurchasableTicket({ allowed_for_memberships_ids: memberships, can_be_purchased: true }, 3);
    const expected = { requiredMemberships: [{ id: 7, name: 'Cuota anual' }], canBePurchased: true };
    expect(voucher).toMatchObject({ ...expected, id: 2, availableActivities: ['Yoga'] });
    expect(ticket).toMatchObject({ ...expected, id: 3, maxUserPurchase: null });
    expect([voucher.hasDailyLimit(), voucher.hasWeeklyLimit(), voucher.hasUsageLimit()]).toEqual([false, true, true]);
  });
});

describe('PosBuilder', () => {
  it('tells a sold-out product from one that is not counted', () => {
    const stocks = ['0', null, -2].map((stock) => new PosBuilder().buildPOSItem({ stock }).stock);
    expect(stocks).toEqual([0, null, -2]);
  });
});
