import { inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { Observable, Subscription } from 'rxjs';
import { OVERLAY_BACK_BUTTON_PRIORITY } from '../overlays/hold-overlays';
import { sessionIdentity } from '../storage/session-identity';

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

  /**
   * For what opens above a page and Ionic doesn't close itself: the back button must close it, and so must the end of the session. The
   * next member must not answer what the last one was asked.
   */
  onMustClose(close: () => void): Subscription {
    const subscription = this.onBackButton(OVERLAY_BACK_BUTTON_PRIORITY, close);
    subscription.add(sessionIdentity.ended.subscribe(close));
    return subscription;
  }
}
