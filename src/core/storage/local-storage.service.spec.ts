import { TestBed } from '@angular/core/testing';
import type { Credentials } from '@app/models/accounts/credentials';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { SecureStorage } from '../device/secure-storage';
import { LocalStorageService } from './local-storage.service';
import { passwordStore } from './password-store';
import { StorageKey } from './storage-key';

/** A key store whose calls take different times. */
class SlowKeyStore extends SecureStorage {
  readonly entries = new Map<string, string>();
  private delay = 20;

  async get(key: string) {
    return this.entries.get(key) ?? null;
  }
  async set(key: string, value: string) {
    await this.wait();
    this.entries.set(key, value);
  }
  async remove(key: string) {
    await this.wait();
    this.entries.delete(key);
  }
  async keys() {
    return [...this.entries.keys()];
  }

  private wait() {
    this.delay /= 2;
    return new Promise((resolve) => setTimeout(resolve, this.delay));
  }
}

describe('LocalStorageService', () => {
  let keyStore: SlowKeyStore;
  let storage: LocalStorageService;

  beforeEach(async () => {
    keyStore = new SlowKeyStore();
    await passwordStore.load(keyStore);
    storage = TestBed.inject(LocalStorageService);
  });

  afterEach(() => vi.restoreAllMocks());

  it.each([
    ['1 h', 61, 1, undefined],
    ['24 h', 23 * 60, 24, 'kept'],
    ['24 h to the minute', 24 * 60, 24, undefined],
  ])('respects a lifetime of %s', (_, minutes, hours, expected) => {
    const timestamp = new Date(Date.now() - minutes * 60_000).toISOString();
    localStorage.setItem(StorageKey.PACKS, JSON.stringify({ data: 'kept', timestamp }));
    expect(storage.getParsedStorageData(StorageKey.PACKS, true, hours)).toBe(expected);
    expect(storage.getParsedStorageData(StorageKey.PACKS)).toBe('kept');
  });

  it.each(['', '{broken', '5', 'null', '[]'])('returns undefined for the invalid text "%s"', (text) => {
    localStorage.setItem(StorageKey.PACKS, text);
    expect(storage.getParsedStorageData(StorageKey.PACKS)).toBeUndefined();
  });

  it('removes caches to store a session record when the storage is full', () => {
    storage.setStringifyStorageData(StorageKey.PACKS, 'a list that the server gives again');
    const setItem = Storage.prototype.setItem;
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, value) {
      if (this.getItem(StorageKey.PACKS)) throw new DOMException('full', 'QuotaExceededError');
      setItem.call(this, key, value);
    });
    storage.setStringifyStorageData(StorageKey.USER_DETAILS, { idUser: 3 });
    expect(storage.getParsedStorageData(StorageKey.USER_DETAILS)).toEqual({ idUser: 3 });
  });

  it('keeps the old token and removes the old cache when the storage stays full', () => {
    localStorage.setItem(StorageKey.SPORT_TOKEN, 'old');
    localStorage.setItem(StorageKey.PACKS, 'old');
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    LocalStorageService.setStorageData(StorageKey.SPORT_TOKEN, 'new');
    LocalStorageService.setStorageData(StorageKey.PACKS, 'new');
    expect(localStorage.getItem(StorageKey.SPORT_TOKEN)).toBe('old');
    expect(localStorage.getItem(StorageKey.PACKS)).toBeNull();
  });

  it('writes nothing after another tab has signed in another member', () => {
    storage.resetLocalStorageService(false);
    localStorage.setItem(StorageKey.USER_DETAILS, 'the new member');
    localStorage.setItem(StorageKey.SESSION, 'of the other tab');
    storage.setStringifyStorageData(StorageKey.USER_DETAILS, { idUser: 3 });
    storage.resetLocalStorageService();
    expect(localStorage.getItem(StorageKey.USER_DETAILS)).toBe('the new member');
    expect(localStorage.getItem(StorageKey.SESSION)).toBe('of the other tab');
  });

  it('keeps passwords in the key store only, the last one written', async () => {
    const credentials: Credentials = { usernameOrEmail: 'Marta', password: 'one' };
    storage.setStringifyStorageData(StorageKey.CREDENTIALS, credentials);
    storage.resetLocalStorageService(false);
    storage.setStringifyStorageData(StorageKey.CREDENTIALS, { ...credentials, password: 'two' });
    expect(localStorage.getItem(StorageKey.CREDENTIALS)).not.toContain('password');

    await passwordStore.settled();
    await passwordStore.load(keyStore);
    expect(storage.getParsedStorageData(StorageKey.CREDENTIALS)).toEqual({ ...credentials, password: 'two' });
  });

  it('stores a password for each account with the same e-mail, and removes it with the account', async () => {
    const account = (username: string, password: string) => ({
      username,
      credentials: { usernameOrEmail: 'us@home.test', password },
    });
    storage.setStringifyStorageData(StorageKey.STORED_ACCOUNTS, [account('ana', 'a'), account('Leo', 'b')]);
    const read = () => storage.getParsedStorageData<ReturnType<typeof account>[]>(StorageKey.STORED_ACCOUNTS)!;
    expect(read().map(({ credentials }) => credentials.password)).toEqual(['a', 'b']);

    storage.setStringifyStorageData(StorageKey.STORED_ACCOUNTS, read().slice(1));
    await passwordStore.settled();
    expect([...keyStore.entries.values()]).toEqual(['b']);
  });

  it('keeps the passwords of a key store that was unreadable for a while', async () => {
    const accounts = [{ username: 'ana', credentials: { usernameOrEmail: 'ana', password: 'a' } }];
    storage.setStringifyStorageData(StorageKey.STORED_ACCOUNTS, accounts);
    await passwordStore.settled();
    vi.spyOn(keyStore, 'get').mockRejectedValue(new Error('locked'));
    await passwordStore.load(keyStore);
    storage.setStringifyStorageData(StorageKey.STORED_ACCOUNTS, storage.getParsedStorageData(StorageKey.STORED_ACCOUNTS));
    await passwordStore.settled();
    vi.restoreAllMocks();
    await passwordStore.load(keyStore);
    expect(storage.getParsedStorageData(StorageKey.STORED_ACCOUNTS)).toEqual(accounts);
  });

  it('moves a password that an earlier version stored in plain text', () => {
    localStorage.setItem(StorageKey.CREDENTIALS, JSON.stringify({ data: { usernameOrEmail: 'ana', password: 'plain' } }));
    const credentials = storage.getParsedStorageData<Credentials>(StorageKey.CREDENTIALS)!;
    expect(credentials.password).toBe('plain');
    storage.setStringifyStorageData(StorageKey.CREDENTIALS, credentials);
    expect(localStorage.getItem(StorageKey.CREDENTIALS)).not.toContain('plain');
    expect(storage.getParsedStorageData<Credentials>(StorageKey.CREDENTIALS)).toEqual(credentials);
  });

  it('removes the right keys on each kind of reset', () => {
    const keys = Object.values(StorageKey).filter((key) => key !== StorageKey.SESSION);
    const fill = () => keys.forEach((key) => localStorage.setItem(key, '{}'));
    const left = () => keys.filter((key) => localStorage.getItem(key) !== null);
    fill();
    storage.resetLocalStorageService(false);
    expect(left()).toEqual(expect.arrayContaining([StorageKey.STORED_ACCOUNTS, StorageKey.LANGUAGE, StorageKey.SOCIAL_TOKEN]));
    expect(left()).not.toContain(StorageKey.SPORT_TOKEN);
    fill();
    storage.resetLocalStorageService(true);
    expect(left().sort()).toEqual(
      [
        'appBasicData',
        'appVersion',
        'isApplicationOnSocial',
        'privacyWarningShown',
        'undoneFeatureFlags',
        'posProductTourData',
        'venues',
        'pendingProductTours',
        'entryPointUserDetails',
        'openGuestSales',
        'unfinished',
        'appPenalties',
        'waitingListSettings',
        'cachedProject',
        'deviceToken',
        'registeredUsersOnDevice',
      ].sort(),
    );
  });
});
