import type { MyIds } from '@app/models/accounts/my-ids';
import { Subject } from 'rxjs';
import { StorageKey } from './storage-key';

/** What a sign-up has reached. */
export interface SignUpProgress {
  /** In whole years; 0 when it isn't known. */
  userAge?: number;
  /** All documents are signed or accepted. */
  hasAgreed?: boolean;
  /** What the link offered. */
  hasBought?: boolean;
}

/** Somebody who has just signed up on a public page, with the token of that session. */
export interface Registrant extends MyIds, SignUpProgress {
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

  /** For a reload of the page. */
  note(progress: SignUpProgress): void {
    const registrant = this.get();
    if (registrant) this.start({ ...registrant, ...progress } as Registrant);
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
