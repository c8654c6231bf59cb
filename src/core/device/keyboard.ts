import type { Observable } from 'rxjs';

/** The on-screen keyboard. Emits nothing in a browser. */
export abstract class Keyboard {
  /** Emits true when it is about to open, false when it is about to close. */
  abstract readonly isOpen: Observable<boolean>;
  /** The bar above the keyboard on iOS. */
  abstract showAccessoryBar(): Promise<void>;
}
