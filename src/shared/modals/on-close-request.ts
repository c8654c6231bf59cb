import { DestroyRef, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { filter, fromEvent } from 'rxjs';
import { DeviceApp } from '@app/core/device/device-app';
import { MODAL_BACK_BUTTON_PRIORITY } from './back-button-priority';

/** Calls back on Escape and on the hardware back button. For modals that Ionic must not close itself, since they return a result. */
export function onCloseRequest(close: () => void): void {
  const subscription = inject(DeviceApp).onBackButton(MODAL_BACK_BUTTON_PRIORITY, close);
  const modalElement = inject(IonModalToken, { optional: true });
  if (modalElement) {
    const escape = fromEvent<KeyboardEvent>(modalElement, 'keydown').pipe(filter(({ key }) => key === 'Escape'));
    subscription.add(escape.subscribe(close));
  }
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}
