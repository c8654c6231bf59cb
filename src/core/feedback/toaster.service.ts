import { inject, Injector, Service } from '@angular/core';
import type { ToastOptions } from '@ionic/angular';
import { TranslateService } from '@ngx-translate/core';
import { heightAboveBars } from './height-above-bars';

export enum ToastColor {
  GREEN = 'success-toast',
  RED = 'error-toast',
  WARNING = 'warning-toast',
}

const DURATION = 2000;
const DEFAULT_SUCCESS = 'action_performed_successfully';
const DEFAULT_ERROR = 'error.8';
const DEFAULT_BUTTON = 'okay';

/** Shows toasts, one at a time. Every text is a translation key. */
@Service()
export class ToasterService {
  private readonly injector = inject(Injector);
  private readonly translateService = inject(TranslateService);

  private steps: Promise<void> = Promise.resolve();
  private newest: ToastOptions | null = null;

  showSuccessMessage(key = '', checkTranslation = true): void {
    this.show(this.isShowable(key, checkTranslation) ? key : DEFAULT_SUCCESS, ToastColor.GREEN);
  }

  showErrorMessage(key = '', checkTranslation = true): void {
    this.show(this.isShowable(key, checkTranslation) ? key : DEFAULT_ERROR, ToastColor.RED);
  }

  showInfoMessage(key: string): void {
    this.show(key, ToastColor.WARNING);
  }

  showDefaultSuccessMessage(): void {
    this.show(DEFAULT_SUCCESS, ToastColor.GREEN);
  }

  showDefaultErrorMessage(): void {
    this.show(DEFAULT_ERROR, ToastColor.RED);
  }

  showDefaultWarningMessage(): void {
    this.show(DEFAULT_ERROR, ToastColor.WARNING);
  }

  showCustomSuccessMessage(key: string): void {
    this.show(key, ToastColor.GREEN);
  }

  showCustomErrorMessage(key: string): void {
    this.show(key, ToastColor.RED);
  }

  showMessageWithButton(key: string, buttonKey: string, color: ToastColor, checkTranslation = true): void {
    if (this.isShowable(key, checkTranslation)) {
      this.show(key, color, this.isShowable(buttonKey) ? buttonKey : DEFAULT_BUTTON);
    } else if (color === ToastColor.RED) {
      this.showDefaultErrorMessage();
    } else {
      this.showDefaultWarningMessage();
    }
  }

  showErrorMessageWithButton(key = '', buttonKey = '', checkTranslation = true): void {
    this.showMessageWithButton(key, buttonKey, ToastColor.RED, checkTranslation);
  }

  clearToasts(): void {
    this.newest = null;
    this.enqueue(() => this.dismissTop());
  }

  private isShowable(key: string, checkTranslation = true): boolean {
    return key !== '' && (!checkTranslation || this.translateService.instant(key) !== key);
  }

  private show(key: string, color: ToastColor, buttonKey?: string): void {
    const toast: ToastOptions = {
      message: key && this.translateService.instant(key),
      position: 'bottom',
      cssClass: color,
      ...(buttonKey ? { buttons: [{ role: 'cancel', text: this.translateService.instant(buttonKey) }] } : { duration: DURATION }),
    };
    this.newest = toast;
    this.enqueue(() => this.replaceTop(toast));
  }

  private enqueue(step: () => Promise<void>): void {
    this.steps = this.steps.then(step).catch(() => undefined);
  }

  private async replaceTop(toast: ToastOptions): Promise<void> {
    await this.dismissTop();
    const element = await (await this.loadController()).create(toast);
    // A newer toast may have been requested in the meantime.
    if (toast !== this.newest) {
      element.remove();
      return;
    }
    keepAboveBars(element);
    await element.present();
  }

  private async dismissTop(): Promise<void> {
    const toastController = await this.loadController();
    if (await toastController.getTop()) await toastController.dismiss();
  }

  /** Loaded with the first toast. */
  private async loadController() {
    const { ToastController } = await import('@ionic/angular/toast-controller');
    return this.injector.get(ToastController);
  }
}

/** Meanwhile a page with another bar may open, or the keyboard. */
function keepAboveBars(toast: HTMLElement): void {
  const place = () => {
    const height = heightAboveBars();
    toast.style.height = `${height}px`;
    // A bar has that room itself.
    if (height < window.innerHeight) toast.style.setProperty('--ion-safe-area-bottom', '0px');
  };
  place();
  const timer = setInterval(() => (toast.isConnected ? place() : clearInterval(timer)), 200);
}
