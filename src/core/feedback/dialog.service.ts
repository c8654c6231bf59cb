import { inject, Injector, Service, type Type } from '@angular/core';
import type { MatDialogConfig } from '@angular/material/dialog';
import { Router } from '@angular/router';
import type { PaymentOption } from '@app/models/payment/payment-option';
import type { ConfirmationDialogData } from '@app/shared/dialogs/confirmation.dialog';
import type { OptionButton, OptionsDialogData } from '@app/shared/dialogs/options.dialog';
import type { PackAssistantsData, PackAssistantsType } from '@app/shared/dialogs/pack-assistants-data';
import type { AlertOptions } from '@ionic/angular';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, fromEvent, merge, NEVER, type Observable, takeUntil } from 'rxjs';
import { DeviceApp } from '../device/device-app';
import type { TextKey } from '../language/text-key';
import { holdOverlays } from '../overlays/hold-overlays';
import { sessionIdentity } from '../storage/session-identity';
import type { PriceItem } from '../utilities/price-item';

export enum DialogCssClass {
  LARGE = 'large__dialog',
}

/** Shows messages and questions. A question returns the member's choice; closing it counts as cancel. */
@Service()
export class DialogService {
  private readonly injector = inject(Injector);
  private readonly translateService = inject(TranslateService);

  /** The open questions. A double tap must not open the same question twice. */
  private readonly asked = new Set<unknown>();

  /** The message is HTML, which is sanitised: see `dialogMessage`. Header and buttons are translation keys. */
  showConfirmationMessage(
    message: string,
    header: TextKey = '',
    confirmText: TextKey = '',
    cancelText: TextKey = '',
  ): Promise<boolean> {
    return this.ask(message, header, cancelText || 'actionst.CANCEL', confirmText || 'actionst.CONFIRM');
  }

  showConfirmationYesNoMessage(message: string, header: TextKey = '', cssClass = ''): Promise<boolean> {
    return this.ask(message, header, 'no', 'yes', cssClass);
  }

  /** It closes with the session of the member who reads it. An error stays: it may tell why that ended. */
  showMessage(message: string, header: TextKey = ''): Promise<void> {
    return this.inform(message, header || 'confirmation', sessionIdentity.ended);
  }

  showErrorMessage(message: string): Promise<void> {
    return this.inform(message, 'error_title', NEVER);
  }

  async openConfirmationDialog(text: string, headerText = '', confirmButtonText = '', isTextInnerHtml = false): Promise<boolean> {
    const data: ConfirmationDialogData = { text, headerText, confirmButtonText, isTextInnerHtml };
    const dialog = () => import('@app/shared/dialogs/confirmation.dialog').then(({ ConfirmationDialog }) => ConfirmationDialog);
    return (await this.open<boolean>(dialog, { data })) ?? false;
  }

  openOptionsDialog<Id>(text: string, headerText: string, optionButtons: OptionButton<Id>[]): Promise<Id | undefined> {
    const data: OptionsDialogData = { text, headerText, optionButtons };
    return this.open(() => import('@app/shared/dialogs/options.dialog').then(({ OptionsDialog }) => OptionsDialog), { data });
  }

  openPriceDialog(priceItems: PriceItem[]): Promise<PaymentOption | undefined> {
    return this.open(() => import('@app/shared/dialogs/price.dialog').then(({ PriceDialog }) => PriceDialog), {
      data: priceItems,
    });
  }

  /** Returns the new number: at least one, and without a `max` any. */
  openUpdatePackMembersDialog(
    assistants: number,
    type: PackAssistantsType,
    min = 1,
    max: number | null = null,
  ): Promise<number | undefined> {
    const data: PackAssistantsData = { assistants, type, min, max };
    const dialog = () =>
      import('@app/shared/dialogs/pack-assistants.dialog').then(({ PackAssistantsDialog }) => PackAssistantsDialog);
    return this.open(dialog, { data });
  }

  /**
   * Loads and opens a dialog of Angular Material, and returns the value that it closes with. It opens only over the page that asked:
   * the member may have left that while it loaded.
   */
  async open<Result>(load: () => Promise<Type<unknown>>, config: MatDialogConfig = {}): Promise<Result | undefined> {
    const page = this.pageInSight();
    const [{ MatDialog }, component] = await Promise.all([import('@angular/material/dialog'), load()]);
    if (this.asked.has(component) || page !== this.pageInSight()) return undefined;
    this.asked.add(component);
    const dialog = this.injector.get(MatDialog).open<unknown, unknown, Result>(component, config);
    const closing = this.injector.get(DeviceApp).onMustClose(() => dialog.close());
    const releaseOverlays = holdOverlays();
    try {
      return await firstValueFrom(dialog.afterClosed());
    } finally {
      this.asked.delete(component);
      closing.unsubscribe();
      releaseOverlays();
    }
  }

  /** Another number once the member has left it. Counts with the page that is being opened: its constructor may ask already. */
  pageInSight(): number | undefined {
    const router = this.injector.get(Router);
    return (router.currentNavigation() ?? router.lastSuccessfulNavigation())?.id;
  }

  private async inform(message: string, header: TextKey, end: Observable<void>): Promise<void> {
    const alert = await this.createAlert({ message, header, buttons: ['Ok'] });
    const closed = alert.onDidDismiss();
    end.pipe(takeUntil(closed)).subscribe(() => void alert.dismiss());
    await alert.present();
    await closed;
  }

  private async ask(message: string, header: TextKey, refuseKey: TextKey, confirmKey: TextKey, cssClass = ''): Promise<boolean> {
    if (this.asked.has(message)) return false;
    this.asked.add(message);
    try {
      const alert = await this.createAlert({
        message,
        header: header || 'confirmation',
        cssClass: cssClass || undefined,
        buttons: [
          { text: this.translateService.instant(refuseKey), role: 'cancel' },
          { text: this.translateService.instant(confirmKey), role: 'confirm' },
        ],
      });
      // A quick tap answers before the alert is wholly open.
      const answer = alert.onWillDismiss();
      // The browser's way back leaves the page that asks, and the end of the session the member who was asked.
      merge(fromEvent(window, 'popstate'), sessionIdentity.ended)
        .pipe(takeUntil(answer))
        .subscribe(() => void alert.dismiss());
      await alert.present();
      return (await answer).role === 'confirm';
    } finally {
      this.asked.delete(message);
    }
  }

  private async createAlert({ header = '', cssClass = 'dialog-style', ...options }: AlertOptions): Promise<HTMLIonAlertElement> {
    const { AlertController } = await import('@ionic/angular/alert-controller');
    return this.injector.get(AlertController).create({
      ...options,
      mode: 'md',
      cssClass,
      header: this.translateService.instant(header),
      backdropDismiss: true,
    });
  }
}
