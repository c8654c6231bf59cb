/** Stores secrets in the device's key store, in a browser encrypted in IndexedDB. Rejects when the store is not accessible. */
export abstract class SecureStorage {
  abstract get(key: string): Promise<string | null>;
  abstract set(key: string, value: string): Promise<void>;
  abstract remove(key: string): Promise<void>;
  abstract keys(): Promise<string[]>;
}
