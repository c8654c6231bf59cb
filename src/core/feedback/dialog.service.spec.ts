import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { AppData } from '@app/models/center/app-data';
import { PaymentOption } from '@app/models/payment/payment-option';
import { provideScriptedDevice, ScriptedDevice } from '@app/testing/device';
import type { AlertOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { firstValueFrom, Subject } from 'rxjs';
import { until } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ApplicationService } from '../session/application.service';
import { sessionIdentity } from '../storage/session-identity';
import { DialogCssClass, DialogService } from './dialog.service';

describe('DialogService', () => {
  let service: DialogService;
  let alerts: AlertOptions[];
  let role: string;

  beforeEach(() => {
    alerts = [];
    // Answered while it opens: who listens later hears nothing.
    let isOpen = false;
    const alert = {
      present: async () => void (isOpen = true),
      onWillDismiss: () => (isOpen ? new Promise(() => undefined) : Promise.resolve({ role })),
      onDidDismiss: async () => ({ role }),
    };
    ApplicationService.setAppData(AppData.of({ currency: { format: 'QS', symbol: '€', short: 'EUR' } }));
    TestBed.configureTestingModule({
      providers: [
        provideScriptedDevice({ platform: 'android' }),
        {
          provide: AlertController,
          useValue: { create: async (options: AlertOptions) => ((isOpen = false), alerts.push(options), alert) },
        },
        provideTranslateService(),
      ],
    });
    service = TestBed.inject(DialogService);
  });

  it('shows cancel before confirm, and returns true only for confirm', async () => {
    const answers: boolean[] = [];
    for (role of ['confirm', 'cancel', 'backdrop']) answers.push(await service.showConfirmationMessage('Sure?'));
    expect(answers).toEqual([true, false, false]);
    expect(alerts[0]).toMatchObject({
      header: 'confirmation',
      message: 'Sure?',
      cssClass: 'dialog-style',
      mode: 'md',
      backdropDismiss: true,
      buttons: [
        { text: 'actionst.CANCEL', role: 'cancel' },
        { text: 'actionst.CONFIRM', role: 'confirm' },
      ],
    });
  });

  it.each([
    ['the page that asks it', () => window.dispatchEvent(new PopStateEvent('popstate'))],
    ['the session of the member who is asked', () => sessionIdentity.renew()],
  ])('takes a question away with %s', async (_, end) => {
    const closed = new Subject<{ role: string }>();
    const alert = {
      onWillDismiss: () => firstValueFrom(closed),
      present: async () => void end(),
      dismiss: () => closed.next({ role: 'backdrop' }),
    };
    vi.spyOn(TestBed.inject(AlertController), 'create').mockResolvedValue(alert as never);
    expect(await service.showConfirmationMessage('Sure?')).toBe(false);
  });

  it('takes a message away with the session of the member who reads it', async () => {
    const closed = new Subject<void>();
    const alert = {
      onDidDismiss: () => firstValueFrom(closed),
      present: async () => sessionIdentity.renew(),
      dismiss: () => closed.next(),
    };
    vi.spyOn(TestBed.inject(AlertController), 'create').mockResolvedValue(alert as never);
    await service.showMessage('Now you use the account of emma');
  });

  it('sets header, buttons and width of yes/no questions and errors', async () => {
    role = 'backdrop';
    expect(await service.showConfirmationYesNoMessage('Calendar?', 'syncAppleCalendar', DialogCssClass.LARGE)).toBe(false);
    await service.showErrorMessage('Broken');
    expect(alerts).toMatchObject([
      { header: 'syncAppleCalendar', cssClass: 'large__dialog', buttons: [{ text: 'no' }, { text: 'yes' }] },
      { header: 'error_title', message: 'Broken', buttons: ['Ok'] },
    ]);
  });

  /** Waits for an opened dialog and taps the button with this text; without one, presses the hardware back button. */
  async function answer(selector: string, text?: string): Promise<string> {
    const content = await until(() => {
      const dialog = document.querySelector(selector);
      if (!dialog?.textContent?.trim()) throw new Error(`No ${selector} yet`);
      return dialog;
    });
    const markup = content.innerHTML;
    if (text === undefined) TestBed.inject(ScriptedDevice).pressBack();
    else
      [...content.querySelectorAll('button, ion-button')]
        .find((button) => button.textContent?.includes(text))!
        .dispatchEvent(new Event('click'));
    return markup;
  }

  it('sanitises the markup of the confirmation dialog, and returns false when it is closed', async () => {
    const confirmed = service.openConfirmationDialog('<b>Read</b><img src="x" onerror="steal()">', '', 'Read it', true);
    const markup = await answer('confirmation-dialog', 'Read it');
    expect(markup).toContain('<b>Read</b>');
    expect(markup).not.toContain('onerror');
    expect(await confirmed).toBe(true);

    const closed = service.openConfirmationDialog('<b>Read</b>');
    expect(await answer('confirmation-dialog')).toContain('&lt;b&gt;Read');
    expect(await closed).toBe(false);
  });

  it('returns the chosen option, also with the id 0, or undefined', async () => {
    const options = [
      { id: 0, name: 'One use' },
      { id: 1, name: 'Money back' },
    ];
    const chosen = service.openOptionsDialog('How?', 'Cancel', options);
    await answer('options-dialog', 'One use');
    expect(await chosen).toBe(0);
    const closed = service.openOptionsDialog('How?', 'Cancel', options);
    await answer('options-dialog');
    expect(await closed).toBeUndefined();
  });

  it('closes a dialog with the session of the member who is asked', async () => {
    const chosen = service.openOptionsDialog('How?', 'Cancel', [{ id: 0, name: 'One use' }]);
    await until(() => expect(document.querySelector('options-dialog')).not.toBeNull());
    sessionIdentity.renew();
    expect(await chosen).toBeUndefined();
  });

  it('returns the payment option of the chosen price', async () => {
    const chosen = service.openPriceDialog([
      { price: 5, text: 'Deposit', mode: PaymentOption.DEPOSIT },
      { price: 12.5, text: 'All', mode: PaymentOption.FULL },
    ]);
    await answer('price-dialog', '12.5€');
    expect(await chosen).toBe(PaymentOption.FULL);
  });

  it('opens nothing over a page that was opened while the dialog loaded', async () => {
    const answered = service.open(async () => {
      await TestBed.inject(Router).navigateByUrl('/');
      return class {};
    });
    expect(await answered).toBeUndefined();
  });

  it('returns the new number of members of a pack', async () => {
    const changed = service.openUpdatePackMembersDialog(3, 'assistants', 1, 5);
    await answer('pack-assistants', 'change');
    expect(await changed).toBe(3);
  });
});
