import { SecureStorage } from '../secure-storage';

export class CapacitorSecureStorage extends SecureStorage {
  async get(key: string): Promise<string | null> {
    const { SecureStorage: keyStore } = await import('@aparajita/capacitor-secure-storage');
    return keyStore.getItem(key);
  }

  async set(key: string, value: string): Promise<void> {
    const { SecureStorage: keyStore } = await import('@aparajita/capacitor-secure-storage');
    await keyStore.setItem(key, value);
  }

  async remove(key: string): Promise<void> {
    const { SecureStorage: keyStore } = await import('@aparajita/capacitor-secure-storage');
    await keyStore.removeItem(key);
  }

  async keys(): Promise<string[]> {
    const { SecureStorage: keyStore } = await import('@aparajita/capacitor-secure-storage');
    return keyStore.keys();
  }
}
