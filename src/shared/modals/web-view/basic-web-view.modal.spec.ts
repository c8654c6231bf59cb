import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { Subscription } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, type Mock, vi } from 'vitest';
import { environment } from '@app/environments/environment';
import { ResponseStatus } from '@app/models/common/enumerations';
import { provideCore } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { BasicWebViewModal } from './basic-web-view.modal';

const SITE = 'https://site.test';
const PAID = { message: 'paymentSuccess', id: 5 };
const NOT_PAID = { success: ResponseStatus.PROCESS_CANCELLED, data: {} };

describe('BasicWebViewModal', () => {
  const { baseUrl } = environment;
  let published: number[];
  let subscription: Subscription;
  let dismiss: Mock<(result: unknown) => void>;

  beforeEach(() => {
    environment.baseUrl = `${SITE}/`;
    vi.useFakeTimers();
    published = [];
    subscription = BasicWebViewModal.countdownValueSubject.subscribe((seconds) => published.push(seconds));
  });

  afterEach(() => {
    subscription.unsubscribe();
    vi.useRealTimers();
    environment.baseUrl = baseUrl;
  });

  /** Ionic destroys a modal's component once it is dismissed. */
  function open(inputs: Record<string, unknown> = {}): ComponentFixture<BasicWebViewModal> {
    dismiss = vi.fn(() => fixture.destroy());
    const fixture = TestBed.createComponent(BasicWebViewModal);
    for (const [name, value] of Object.entries({ awaitedIframeMessage: PAID.message, ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    fixture.detectChanges();
    return fixture;
  }

  const provide = (device = {}) => {
    const modal = Object.assign(document.createElement('div'), { dismiss: (result: unknown) => dismiss(result) });
    TestBed.configureTestingModule({ providers: provideCore(device, { provide: IonModalToken, useValue: modal }) });
  };
  const send = (data: unknown, origin = SITE) => window.dispatchEvent(new MessageEvent('message', { data, origin }));
  const pressBack = () => TestBed.inject(ScriptedDevice).pressBack();

  it.each([
    ['the payment', PAID, SITE, { success: ResponseStatus.SUCCESS, data: PAID }],
    ['the same from elsewhere', PAID, 'https://site.test.evil.test', NOT_PAID],
    ['the same over a bare connection', PAID, 'http://site.test', NOT_PAID],
    ['another message', { message: 'resized' }, SITE, NOT_PAID],
    ['a bare text', 'paymentSuccess', SITE, NOT_PAID],
    ['nothing', null, SITE, NOT_PAID],
  ])('hands over on closing what %s means', (_, data, origin, result) => {
    provide();
    open();
    send(data, origin);
    expect(dismiss).not.toHaveBeenCalled();
    pressBack();
    expect(dismiss).toHaveBeenCalledExactlyOnceWith(result);
  });

  it('closes on Escape with the result', () => {
    provide();
    open();
    TestBed.inject(IonModalToken).dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
    expect(dismiss).toHaveBeenCalledExactlyOnceWith(NOT_PAID);
  });

  it('stays a success, with the data of the latest message, and tells the opener each time', () => {
    provide();
    const onPaid = vi.fn();
    open({ awaitedIframeMessageFunction: onPaid });
    for (const data of [PAID, { ...PAID, id: 6 }, { message: 'failed' }]) send(data);
    pressBack();
    expect(onPaid).toHaveBeenCalledTimes(2);
    expect(dismiss).toHaveBeenCalledWith({ success: ResponseStatus.SUCCESS, data: { ...PAID, id: 6 } });
  });

  it('closes when the time to pay is over, without losing a payment', () => {
    provide();
    open({ countdown: 3, countdownMaxSeconds: 900 });
    send(PAID);
    vi.advanceTimersByTime(3000);
    expect(dismiss).toHaveBeenCalledExactlyOnceWith({ success: ResponseStatus.SUCCESS, data: PAID });
    expect(published).toEqual([0]);
  });

  it('stops its countdown and its listeners when it closes', () => {
    provide();
    const onPaid = vi.fn();
    open({ countdown: 100, countdownMaxSeconds: 900, awaitedIframeMessageFunction: onPaid });
    vi.advanceTimersByTime(5000);
    pressBack();
    expect(published).toEqual([95]);

    const closePayment = dismiss;
    open();
    send(PAID);
    vi.advanceTimersByTime(95_000);
    expect(onPaid).not.toHaveBeenCalled();
    expect(closePayment).toHaveBeenCalledOnce();
    expect(dismiss).not.toHaveBeenCalled();
    pressBack();
    expect(published).toEqual([95, Number.NaN]);
  });

  it.each([
    ['a phone', 'android', true, 1],
    ['a phone, when not asked to', 'android', false, 0.3],
    ['a browser', 'web', true, 0.3],
  ])('lights the screen only while it is open: %s', (_, platform, changeBrightness, whileOpen) => {
    provide({ platform, brightness: 0.3 });
    const fixture = open({ brightness: { changeBrightness, currentBrightness: 0.3 } });
    const device = TestBed.inject(ScriptedDevice);
    expect(device.brightness).toBe(whileOpen);
    fixture.destroy();
    expect(device.brightness).toBe(0.3);
  });
});
