import type { SecureStorage } from '../device/secure-storage';

const PREFIX = 'password:';

/**
 * The passwords of the session and of the stored accounts. The key store is asynchronous, but its readers are not: passwords
 * are loaded before the app starts, read from memory, and written to the key store in order.
 */
export class PasswordStore {
  private readonly passwords = new Map<string, string>();
  private storage: SecureStorage | null = null;
  private writes: Promise<unknown> = Promise.resolve();

  async load(storage: SecureStorage): Promise<void> {
    this.storage = storage;
    this.passwords.clear();
    try {
      for (const name of (await storage.keys()).filter((key) => key.startsWith(PREFIX))) {
        const password = await storage.get(name).catch(() => null);
        if (password !== null) this.passwords.set(name, password);
      }
    } catch {
      // Without a readable key store the member types the passwords again.
    }
  }

  /** Reads the entry again: another tab may have changed it. */
  async renew(group: string, owner: string): Promise<void> {
    const name = entryName(group, owner);
    await this.settled();
    const known = this.passwords.get(name);
    const password = await this.storage?.get(name).catch(() => null);
    // This tab may have written one meanwhile.
    if (password && this.passwords.get(name) === known) this.passwords.set(name, password);
  }

  get(group: string, owner: string): string | undefined {
    return this.passwords.get(entryName(group, owner));
  }

  /** Replaces all entries of the group. An empty password is one that could not be read: its entry in the key store stays. */
  replace(group: string, passwordByOwner: ReadonlyMap<string, string>): void {
    const known = [...passwordByOwner].filter(([, password]) => password);
    const entries = new Map(known.map(([owner, password]) => [entryName(group, owner), password]));
    for (const name of [...this.passwords.keys()]) {
      if (name.startsWith(entryName(group, '')) && !entries.has(name)) {
        this.passwords.delete(name);
        this.write((storage) => storage.remove(name));
      }
    }
    for (const [name, password] of entries) {
      if (this.passwords.get(name) === password) continue;
      this.passwords.set(name, password);
      this.write((storage) => storage.set(name, password));
    }
  }

  /** Resolves when all writes to the key store have finished. */
  async settled(): Promise<void> {
    await this.writes;
  }

  private write(step: (storage: SecureStorage) => Promise<void>): void {
    const storage = this.storage;
    if (storage) this.writes = this.writes.then(() => step(storage)).catch(() => undefined);
  }
}

function entryName(group: string, owner: string): string {
  return `${PREFIX}${group}:${owner.toLowerCase()}`;
}

export const passwordStore = new PasswordStore();
