import { Service, signal, type WritableSignal } from '@angular/core';
import type { Credentials } from '@app/models/accounts/credentials';
import { center } from '../session/center-record';
import { passwordStore } from './password-store';
import { sessionIdentity } from './session-identity';
import { StorageKey } from './storage-key';

interface Envelope {
  data?: unknown;
  timestamp?: string;
}

/** A stored account. Its password is in the key store. */
interface AccountEntry {
  username: string;
  credentials?: Partial<Credentials>;
}

const HOUR = 3_600_000;

const COMMON_CACHED_ITEMS = [
  StorageKey.SPORT_TOKEN,
  StorageKey.RECOVERY_TOKEN,
  StorageKey.SOCKET_TOKEN,
  StorageKey.ACTIVITY_CATEGORIES,
  StorageKey.RESOURCE_CATEGORIES,
  StorageKey.COURSE_CATEGORIES,
  StorageKey.PACKS,
  StorageKey.PACK_CATEGORIES,
  StorageKey.EXERCISE_CATEGORIES,
  StorageKey.RESOURCES,
  StorageKey.PURCHASABLE_ITEMS,
  StorageKey.EXERCISE_NAMES,
  StorageKey.BENCHMARK_CATEGORY_NAMES,
  StorageKey.BODY_MEASURES_NAMES,
  StorageKey.POS_CATEGORIES,
  StorageKey.POS_ITEMS,
  StorageKey.CART_ITEMS,
  StorageKey.IGNORED_MEMBERSHIPS_RENEWAL,
];

const SESSION_ITEMS = [StorageKey.USER_DETAILS, StorageKey.SOCIAL_USERNAME, StorageKey.APPLICATION_DATA, StorageKey.CREDENTIALS];

/** With any of these a member is signed in. */
const SIGNS_OF_A_SESSION = [
  StorageKey.USER_DETAILS,
  StorageKey.CREDENTIALS,
  StorageKey.SPORT_TOKEN,
  StorageKey.RECOVERY_TOKEN,
  StorageKey.SOCIAL_TOKEN,
];

const DEVICE_ITEMS = [
  StorageKey.AVAILABLE_LANGUAGES,
  StorageKey.LANGUAGE,
  StorageKey.STORED_ACCOUNTS,
  StorageKey.TRANSLATIONS,
  StorageKey.SOCIAL_TOKEN,
  StorageKey.SOCIAL_RECOVERY_TOKEN,
  StorageKey.APP_USER_ACCESS_STATUS,
];

const PER_RUN_CACHES = [
  StorageKey.ACTIVITY_CATEGORIES,
  StorageKey.COURSE_CATEGORIES,
  StorageKey.RESOURCE_CATEGORIES,
  StorageKey.PACK_CATEGORIES,
  StorageKey.PACKS,
  StorageKey.POS_CATEGORIES,
  StorageKey.PURCHASABLE_ITEMS,
  StorageKey.POS_ITEMS,
  StorageKey.APP_BASIC_DATA,
  StorageKey.UNDONE_FEATURE_FLAGS,
  StorageKey.VENUES,
  StorageKey.APP_PENALTIES,
  StorageKey.POS_PRODUCT_TOUR_DATA,
];

/** Can be loaded again, so these are removed when the storage is full. */
const RELOADABLE_CACHES = [
  ...PER_RUN_CACHES,
  StorageKey.RESOURCES,
  StorageKey.EXERCISE_CATEGORIES,
  StorageKey.EXERCISE_NAMES,
  StorageKey.BENCHMARK_CATEGORY_NAMES,
  StorageKey.BODY_MEASURES_NAMES,
  StorageKey.AVAILABLE_LANGUAGES,
  StorageKey.TRANSLATIONS,
];

/** Counts the writes of each key that a signal depends on. */
const versions = new Map<StorageKey, WritableSignal<number>>();

/** Wraps `localStorage`: raw texts, and envelopes with the time of writing. */
@Service()
export class LocalStorageService {
  static setStorageData(key: StorageKey, text: string): void {
    if (sessionIdentity.isTakenOver()) return;
    if (!store(key, text)) {
      remove(RELOADABLE_CACHES.filter((cache) => cache !== key));
      // An outdated cache must be removed; an outdated token or account is better than none.
      if (!store(key, text) && RELOADABLE_CACHES.includes(key)) localStorage.removeItem(key);
    }
    announce(key);
  }

  /** Makes a computed depend on this key: it is updated after each write, also by other tabs. */
  static follow(key: StorageKey): void {
    versionOf(key)();
  }

  static getStorageData(key: StorageKey): string | null {
    return localStorage.getItem(key) || null;
  }

  /** An envelope without a timestamp counts as fresh, one with an invalid timestamp as expired. */
  static isTimestampCached({ timestamp }: Envelope, hours = 24): boolean {
    return !timestamp || (Date.now() - Date.parse(timestamp)) / HOUR < hours;
  }

  static holdsSession(): boolean {
    return SIGNS_OF_A_SESSION.some((key) => LocalStorageService.getStorageData(key));
  }

  static removeCommonCachedItems(): void {
    remove(COMMON_CACHED_ITEMS);
  }

  static clearStorageWithoutRemoveStorageAccount(): void {
    sessionIdentity.renew();
    remove(SESSION_ITEMS);
    LocalStorageService.removeCommonCachedItems();
  }

  static clearStorage(): void {
    LocalStorageService.clearStorageWithoutRemoveStorageAccount();
    remove(DEVICE_ITEMS);
  }

  static removeMainTsCachedItems(): void {
    remove(PER_RUN_CACHES);
  }

  setStringifyStorageData(key: StorageKey, value: unknown): void {
    if (sessionIdentity.isTakenOver()) return;
    const envelope = { data: protectPasswords(key, value), timestamp: new Date().toISOString() };
    LocalStorageService.setStorageData(key, JSON.stringify(envelope));
  }

  getParsedStorageData<T = unknown>(key: StorageKey, checkTtl = false, hours = 24): T | undefined {
    const envelope = parseEnvelope(LocalStorageService.getStorageData(key));
    if (!envelope || (checkTtl && !LocalStorageService.isTimestampCached(envelope, hours))) return undefined;
    return fillPasswords(key, envelope.data) as T | undefined;
  }

  removeStorageData(key: StorageKey): void {
    remove([key]);
  }

  deleteDeprecatedValuesOnSocialChangeAccount(): void {
    sessionIdentity.renew();
    remove([StorageKey.USER_DETAILS, StorageKey.APPLICATION_DATA]);
    LocalStorageService.removeCommonCachedItems();
    center.set(null);
  }

  /**
   * A full reset also removes the stored accounts and the language. Whoever is still registered for push messages stays noted until
   * the server has unregistered them.
   */
  resetLocalStorageService(full = true): void {
    if (full) {
      LocalStorageService.clearStorage();
      sessionStorage.clear();
    } else {
      LocalStorageService.clearStorageWithoutRemoveStorageAccount();
    }
    center.set(null);
  }
}

/** False when the storage is full. */
function store(key: StorageKey, text: string): boolean {
  try {
    localStorage.setItem(key, text);
    return true;
  } catch {
    return false;
  }
}

function remove(keys: readonly StorageKey[]): void {
  if (sessionIdentity.isTakenOver()) return;
  for (const key of keys) {
    localStorage.removeItem(key);
    announce(key);
    if (key === StorageKey.CREDENTIALS || key === StorageKey.STORED_ACCOUNTS) passwordStore.replace(key, new Map());
  }
}

function versionOf(key: StorageKey): WritableSignal<number> {
  let version = versions.get(key);
  if (!version) versions.set(key, (version = signal(0)));
  return version;
}

function announce(key: StorageKey): void {
  versions.get(key)?.update((version) => version + 1);
}

// Other tabs share this storage. The key is null when all of it was cleared.
window.addEventListener('storage', ({ key }) => {
  for (const followed of versions.keys()) if (key === null || key === followed) announce(followed);
});

function parseEnvelope(text: string | null): Envelope | null {
  if (!text) return null;
  try {
    const envelope: unknown = JSON.parse(text);
    return typeof envelope === 'object' ? (envelope as Envelope | null) : null;
  } catch {
    return null;
  }
}

/** Moves the passwords into the key store and returns the value without them. */
function protectPasswords(key: StorageKey, value: unknown): unknown {
  if (key === StorageKey.CREDENTIALS) {
    const { usernameOrEmail, password } = value as Credentials;
    passwordStore.replace(key, new Map([[usernameOrEmail, password]]));
    return { usernameOrEmail };
  }
  if (key === StorageKey.STORED_ACCOUNTS) {
    const accounts = value as AccountEntry[];
    // Accounts can share an e-mail address, so passwords are stored by user name.
    passwordStore.replace(key, new Map(accounts.map(({ username, credentials }) => [username, credentials?.password ?? ''])));
    return accounts.map((account) => ({ ...account, credentials: { usernameOrEmail: account.credentials?.usernameOrEmail } }));
  }
  return value;
}

/** An envelope of an earlier version can still contain the password. The next write moves it. */
function fillPasswords(key: StorageKey, data: unknown): unknown {
  if (key === StorageKey.CREDENTIALS && isRecord<Partial<Credentials>>(data)) {
    return { ...data, password: data.password ?? passwordStore.get(key, String(data.usernameOrEmail)) ?? '' };
  }
  if (key === StorageKey.STORED_ACCOUNTS && Array.isArray(data)) {
    return data.filter(isRecord<AccountEntry>).map((account) => ({
      ...account,
      credentials: {
        ...account.credentials,
        password: account.credentials?.password ?? passwordStore.get(key, String(account.username)) ?? '',
      },
    }));
  }
  return data;
}

function isRecord<T extends object>(value: unknown): value is T {
  return typeof value === 'object' && value !== null;
}
