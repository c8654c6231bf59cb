import { Subject } from 'rxjs';
import './blocked-storage';
import { StorageKey } from './storage-key';

/**
 * The id of this tab's session. When the session ends, its requests are cancelled. When another tab has ended it, this tab
 * writes nothing to the storage.
 */
export class SessionIdentity {
  private readonly endings = new Subject<void>();
  private name = localStorage.getItem(StorageKey.SESSION);
  /** The id that this tab knows of in the storage. On a page of strangers it may be another one. */
  private stored = this.name;

  /** Emits before the records of the session are removed. */
  readonly ended = this.endings.asObservable();

  get current(): string | null {
    return this.name;
  }

  /** Ends the session, unless another tab has already ended it. */
  renew(): void {
    if (this.isTakenOver()) return;
    this.name = this.stored = `${Date.now()}-${Math.random()}`;
    localStorage.removeItem(StorageKey.SESSION);
    try {
      localStorage.setItem(StorageKey.SESSION, this.name);
    } catch {
      // The storage is full: other tabs notice the change only after a reload.
    }
    this.endings.next();
  }

  /** True when another tab has signed in or out. A missing id only means that the storage was cleared. */
  isTakenOver(): boolean {
    const stored = localStorage.getItem(StorageKey.SESSION);
    return stored !== null && stored !== this.stored;
  }

  /** Goes on beside the other tab's session. For pages of strangers: what they pay or send there is not the member's. */
  adopt(): void {
    this.stored = localStorage.getItem(StorageKey.SESSION);
  }
}

export const sessionIdentity = new SessionIdentity();
