import { SecureStorage } from '../secure-storage';

interface SealedEntry {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const DATABASE = 'secure-storage';
const KEYS = 'keys';
const ENTRIES = 'entries';
const CIPHER = 'AES-GCM';

function openDatabase(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(DATABASE, 1);
    request.onupgradeneeded = () => {
      request.result.createObjectStore(KEYS);
      request.result.createObjectStore(ENTRIES);
    };
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** The encryption key is stored in the same database, but cannot be exported by scripts. */
export class BrowserSecureStorage extends SecureStorage {
  private database?: Promise<IDBDatabase>;
  private cipherKey?: Promise<CryptoKey>;

  async get(key: string): Promise<string | null> {
    const entry = await this.run<SealedEntry | undefined>('readonly', ENTRIES, (store) => store.get(key));
    if (!entry) return null;
    const cipherKey = await this.getCipherKey();
    try {
      return new TextDecoder().decode(await crypto.subtle.decrypt({ name: CIPHER, iv: entry.iv }, cipherKey, entry.data));
    } catch {
      return null;
    }
  }

  async set(key: string, value: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: CIPHER, iv }, await this.getCipherKey(), new TextEncoder().encode(value));
    await this.run('readwrite', ENTRIES, (store) => store.put({ iv, data } satisfies SealedEntry, key));
  }

  async remove(key: string): Promise<void> {
    await this.run('readwrite', ENTRIES, (store) => store.delete(key));
  }

  async keys(): Promise<string[]> {
    return (await this.run('readonly', ENTRIES, (store) => store.getAllKeys())) as string[];
  }

  private getCipherKey(): Promise<CryptoKey> {
    this.cipherKey ??= this.loadCipherKey().catch((failure) => {
      this.cipherKey = undefined;
      throw failure;
    });
    return this.cipherKey;
  }

  private async loadCipherKey(): Promise<CryptoKey> {
    const readKey = () => this.run<CryptoKey | undefined>('readonly', KEYS, (store) => store.get(CIPHER));
    const stored = await readKey();
    if (stored) return stored;
    const fresh = await crypto.subtle.generateKey({ name: CIPHER, length: 256 }, false, ['encrypt', 'decrypt']);
    // When another tab has stored a key first, this write fails and that key is used.
    await this.run('readwrite', KEYS, (store) => store.add(fresh, CIPHER)).catch(() => undefined);
    const kept = await readKey();
    if (!kept) throw new Error('The browser keeps no cipher key');
    return kept;
  }

  private async run<T>(mode: IDBTransactionMode, name: string, action: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
    const transaction = (await this.getDatabase()).transaction(name, mode);
    const request = action(transaction.objectStore(name));
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error ?? new Error('The browser refused the storage'));
    });
  }

  private getDatabase(): Promise<IDBDatabase> {
    const forget = () => (this.database = undefined);
    this.database ??= openDatabase().then(
      (database) => {
        database.onclose = forget;
        return database;
      },
      (failure) => {
        forget();
        throw failure;
      },
    );
    return this.database;
  }
}
