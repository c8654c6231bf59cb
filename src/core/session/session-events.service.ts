import { Service } from '@angular/core';
import type { LoginError } from '@app/models/accounts/login-error';
import { Subject } from 'rxjs';

/**
 * What the lower services of the session announce and cannot do themselves, since the upper ones stand on them.
 * The listeners are wired in `app.listeners.ts`.
 */
@Service()
export class SessionEvents {
  /** The member's record is missing or broken: everything of the session must go. */
  readonly fullLogout = new Subject<{ quiet: boolean }>();
  /** The server no longer takes the session's token. */
  readonly standardLogout = new Subject<void>();
  /** A sign-in step ended with something left to do. */
  readonly loginError = new Subject<LoginError>();
  /** Nobody knows the centre of this session. */
  readonly otherAccountNeeded = new Subject<void>();
}
