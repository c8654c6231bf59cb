import { TestBed } from '@angular/core/testing';
import type { ToastOptions } from '@ionic/angular';
import { ToastController } from '@ionic/angular/toast-controller';
import { TranslateService } from '@ngx-translate/core';
import { settle } from '@app/testing/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { ToastColor, ToasterService } from './toaster.service';

const TEXTS: Record<string, string> = {
  'error.8': 'Something went wrong',
  'error.1': 'Wrong password',
  action_performed_successfully: 'Done',
  okay: 'OK',
  retry: 'Try again',
};

describe('ToasterService', () => {
  let toaster: ToasterService;
  let visible: ToastOptions[];

  beforeEach(() => {
    visible = [];
    const toastController = {
      getTop: async () => visible.at(-1),
      dismiss: async () => void visible.pop(),
      create: async (options: ToastOptions) =>
        Object.assign(document.createElement('ion-toast'), { present: async () => void visible.push(options) }),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ToastController, useValue: toastController },
        { provide: TranslateService, useValue: { instant: (key: string) => TEXTS[key] ?? key } },
      ],
    });
    toaster = TestBed.inject(ToasterService);
  });

  it.each<[string, () => void, string, ToastColor, string?]>([
    ['an error', () => toaster.showErrorMessage('error.1'), 'Wrong password', ToastColor.RED],
    ['an error without a key', () => toaster.showErrorMessage(), 'Something went wrong', ToastColor.RED],
    ['an error without a text', () => toaster.showErrorMessage('error.99'), 'Something went wrong', ToastColor.RED],
    ['an unchecked error', () => toaster.showErrorMessage('Bib 12', false), 'Bib 12', ToastColor.RED],
    ['a success without a text', () => toaster.showSuccessMessage('ok.99'), 'Done', ToastColor.GREEN],
    ['information', () => toaster.showInfoMessage('late'), 'late', ToastColor.WARNING],
    [
      'a message with a button',
      () => toaster.showMessageWithButton('error.1', 'retry', ToastColor.WARNING),
      'Wrong password',
      ToastColor.WARNING,
      'Try again',
    ],
    ['a button without a text', () => toaster.showErrorMessageWithButton('error.1', 'x'), 'Wrong password', ToastColor.RED, 'OK'],
    [
      'a button for nothing to say',
      () => toaster.showMessageWithButton('error.99', 'retry', ToastColor.WARNING),
      'Something went wrong',
      ToastColor.WARNING,
    ],
  ])('shows %s', async (_, show, message, cssClass, button) => {
    show();
    await settle();
    const closing = button ? { buttons: [{ role: 'cancel', text: button }] } : { duration: 2000 };
    expect(visible).toEqual([{ message, cssClass, position: 'bottom', ...closing }]);
  });

  it('shows one toast at a time, the newest', async () => {
    toaster.showErrorMessageWithButton('error.1');
    await settle();
    toaster.showErrorMessage();
    toaster.showSuccessMessage();
    await settle();
    expect(visible.map(({ message }) => message)).toEqual(['Done']);
    toaster.showErrorMessage();
    toaster.clearToasts();
    await settle();
    expect(visible).toEqual([]);
  });
});
