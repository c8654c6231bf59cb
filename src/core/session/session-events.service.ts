import { Service } from '@angular/core';
import type { LoginError } from '@app/models/accounts/login-error';
import { Subject } from 'rxjs';

/** Events of the session services whose handling needs services of higher layers. `app.listeners.ts` subscribes to them. */
@Service()
export class SessionEvents {
  /** The member's record is missing or broken: the session data must be removed. */
  readonly fullLogout = new Subject<{ quiet: boolean }>();
  /** The server has refused the session token. */
  readonly standardLogout = new Subject<void>();
  /** A sign-in step failed; the error says what to do next. */
  readonly loginError = new Subject<LoginError>();
  /** The session has no centre id. */
  readonly otherAccountNeeded = new Subject<void>();
}
