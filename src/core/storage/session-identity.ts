import { Subject } from 'rxjs';
import { StorageKey } from './storage-key';

/**
 * Names the sign-in that this tab is in. What was asked in a session counts only while it lasts: its requests end with it,
 * and a tab whose session another tab has ended stores nothing any more.
 */
export class SessionIdentity {
  private readonly endings = new Subject<void>();
  private name = localStorage.getItem(StorageKey.SESSION);

  /** Fires while the records of the session that ends are still there. */
  readonly ended = this.endings.asObservable();

  get current(): string | null {
    return this.name;
  }

  /** Ends the session. A tab that was overtaken has none to end. */
  renew(): void {
    if (this.isTakenOver()) return;
    this.name = `${Date.now()}-${Math.random()}`;
    try {
      localStorage.setItem(StorageKey.SESSION, this.name);
    } catch {
      // The storage is full: other tabs learn of it when they are loaded again.
    }
    this.endings.next();
  }

  /** Another tab has signed in or out since. A storage that was cleared as a whole tells nothing. */
  isTakenOver(): boolean {
    const stored = localStorage.getItem(StorageKey.SESSION);
    return stored !== null && stored !== this.name;
  }

  /** For a page that shows no member: it goes on in the session of the other tab. */
  adopt(): void {
    this.name = localStorage.getItem(StorageKey.SESSION);
  }
}

export const sessionIdentity = new SessionIdentity();
