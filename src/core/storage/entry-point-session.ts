import type { MyIds } from '@app/models/accounts/my-ids';
import { Subject } from 'rxjs';
import { StorageKey } from './storage-key';

/** Somebody who has just signed up on a public page, with the token of that session. */
export interface Registrant extends MyIds {
  token: string;
}

/**
 * The session of a public page, apart from that of the device's member. It lies in the tab's own storage: a second link that is
 * opened on the device is somebody else's.
 */
class EntryPointSession {
  private readonly refusals = new Subject<void>();

  /** The server takes the token no more. */
  readonly refused = this.refusals.asObservable();

  get(): Partial<Registrant> | null {
    try {
      return JSON.parse(sessionStorage.getItem(StorageKey.ENTRY_POINT_USER_DETAILS) ?? 'null')?.data ?? null;
    } catch {
      return null;
    }
  }

  start(registrant: Registrant): void {
    const envelope = { data: registrant, timestamp: new Date().toISOString() };
    sessionStorage.setItem(StorageKey.ENTRY_POINT_USER_DETAILS, JSON.stringify(envelope));
  }

  end(): void {
    sessionStorage.removeItem(StorageKey.ENTRY_POINT_USER_DETAILS);
  }

  /** A late refusal says nothing about the next person's session. */
  refuse(token: string | undefined): void {
    if (!token || token !== this.get()?.token) return;
    this.end();
    this.refusals.next();
  }
}

export const entryPointSession = new EntryPointSession();
