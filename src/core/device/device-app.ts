import { inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { Observable, Subscription } from 'rxjs';

/** The app's lifecycle and the hardware back button. */
export abstract class DeviceApp {
  private readonly platform = inject(Platform);

  /** Emits each time the app returns to the foreground. */
  abstract readonly resumed: Observable<void>;

  /** Closes the app. Does nothing in a browser. */
  abstract exit(): Promise<void>;

  /** Only the handler with the highest priority runs. */
  onBackButton(priority: number, action: () => void): Subscription {
    return this.platform.backButton.subscribeWithPriority(priority, action);
  }
}
