import { inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { Observable, Subscription } from 'rxjs';

/** The running app, as the device treats it. */
export abstract class DeviceApp {
  private readonly platform = inject(Platform);

  /** Fires each time the member comes back to the app. */
  abstract readonly resumed: Observable<void>;

  /** A browser keeps its page open. */
  abstract exit(): Promise<void>;

  /** Of all that wait for the hardware back button, the one with the highest priority runs. */
  onBackButton(priority: number, action: () => void): Subscription {
    return this.platform.backButton.subscribeWithPriority(priority, action);
  }
}
