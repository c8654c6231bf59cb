import type { Observable } from 'rxjs';

/** The keyboard on the screen. A browser does not tell about it. */
export abstract class Keyboard {
  /** True when it is about to open, false when it is about to close. */
  abstract readonly isOpen: Observable<boolean>;
  /** The bar above it, which only iOS has. */
  abstract showAccessoryBar(): Promise<void>;
}
