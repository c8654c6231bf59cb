import { TestBed } from '@angular/core/testing';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { AppModule } from '@app/models/center/app-data';
import { AppDataBuilder } from '@app/models/center/app-data.builder';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { beforeEach, describe, expect, it } from 'vitest';
import { CacheBuilder } from './cache-builder.service';

describe('CacheBuilder', () => {
  let builder: CacheBuilder;

  beforeEach(() => (builder = TestBed.inject(CacheBuilder)));

  /** A record after a round trip through the storage. */
  const stored = (record: unknown) => JSON.parse(JSON.stringify(record));

  it('rebuilds a centre with its methods, also from numbers written as text', () => {
    const reply = {
      id_application: 7,
      phone: null,
      show_user_qr: 1,
      modules: [{ id_module: '16' }],
      currency: { format: 'QS', symbol: '€' },
    };
    const center = stored(new AppDataBuilder().buildFromApi(reply));
    const restored = builder.buildAppData(center)!;
    expect(restored.hasModule(AppModule.POS)).toBe(true);
    expect(restored.showCurrency(12.5)).toBe('12.5€');

    // A centre stored by an earlier version without this field is loaded again.
    expect(builder.buildAppData({ ...center, hasCreditEnabled: undefined })).toBeUndefined();
    expect(builder.buildAppData({ ...center, dasGateTermsId: '5' })).toBeUndefined();
    expect(builder.buildAppData({ ...center, profileName: 'Other' })).toBeUndefined();
    expect(builder.buildAppData({ ...center, idApplication: null })).toBeUndefined();
  });

  it('leaves out accounts that cannot be parsed, and fills in defaults', () => {
    const account = { avatar: '', username: 'ana', credentials: {}, idUser: 3 };
    const accounts = builder.buildStoredAccounts([account, { ...account, idUser: '3' }, { ...account, username: 'leo' }, null]);
    expect(accounts.map(({ username, idApplication, centerName }) => [username, idApplication, centerName])).toEqual([
      ['ana', null, ''],
      ['leo', null, ''],
    ]);
  });

  it('repairs an account whose credentials are valid', () => {
    const broken = { username: 'noa', avatar: null, credentials: null, socialLinkedAccountsByCenter: null, idTesklinkUser: 9 };
    expect(builder.buildStoredAccounts([broken, { ...broken, username: 5 }])).toEqual([
      StoredAccount.of({ username: 'noa', credentials: { usernameOrEmail: 'noa', password: '' } }),
    ]);
  });

  it.each([undefined, null, 5, 'text', {}])('returns an empty list for %o', (nothing) => {
    expect(builder.buildPacks(nothing)).toBeUndefined();
    expect(builder.buildResourceCategories(nothing)).toBeUndefined();
    expect(builder.buildStoredAccounts(nothing)).toEqual([]);
    expect(builder.buildShopItems(nothing, PurchasableItemType.CREDIT)).toEqual([]);
    expect(builder.buildLanguage(nothing).short).toBe('en');
  });

  it('finds a resource category by an id written as text, and ignores a list with an invalid entry', () => {
    const category = { id: 5, name: 'Pádel', customForm: [] };
    expect(builder.buildSelectedResourceCategory([category], '5')?.name).toBe('Pádel');
    expect(builder.buildSelectedResourceCategory([category], 6)).toBeUndefined();
    expect(builder.buildResourceCategories([category, { id: 6, customForm: [{ type: 42 }] }])).toBeUndefined();
  });
});
