import { createEnvironmentInjector, ElementRef, EnvironmentInjector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideScriptedDevice, ScriptedDevice } from '@app/testing/device';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BackButtonService } from './back-button.service';
import { DeviceApp } from './device-app';
import { onGoBack } from './on-go-back';

describe('BackButtonService', () => {
  let page: HTMLElement;

  beforeEach(() => {
    vi.useFakeTimers();
    page = document.body.appendChild(document.createElement('div'));
  });

  afterEach(() => {
    vi.useRealTimers();
    page.remove();
  });

  function start(platform: ScriptedDevice['platform']) {
    TestBed.configureTestingModule({ providers: [provideScriptedDevice({ platform })] });
    return { service: TestBed.inject(BackButtonService), device: TestBed.inject(ScriptedDevice) };
  }

  it('runs the back action of the newest page, and exits the app once that is removed', () => {
    const { service, device } = start('android');
    const calls: string[] = [];
    TestBed.inject(DeviceApp).onBackButton(-1, () => calls.push('exit'));
    const [outlet, otherOutlet] = [{}, {}] as IonRouterOutlet[];
    service.loadGoBackEvent(page, () => calls.push('first'), outlet);
    device.pressBack();
    service.loadGoBackEvent(page, () => calls.push('second'), otherOutlet);
    device.pressBack();
    expect([outlet, otherOutlet]).toEqual([{ swipeGesture: true }, { swipeGesture: false }]);
    service.destroyGoBackSubscriptions();
    device.pressBack();
    expect(calls).toEqual(['first', 'second', 'exit']);
    expect(otherOutlet).toEqual({ swipeGesture: true });
  });

  it("leaves a browser's own swipe alone", () => {
    const outlet = {} as IonRouterOutlet;
    const { service } = start('web');
    service.loadGoBackEvent(page, vi.fn(), outlet);
    service.destroyGoBackSubscriptions();
    expect(outlet).toEqual({ swipeGesture: false });
  });

  function swipe(from: number, to: number): void {
    const fire = (target: EventTarget, type: string, clientX: number) =>
      target.dispatchEvent(new MouseEvent(type, { clientX, clientY: 100, bubbles: true, cancelable: true }));
    fire(page, 'mousedown', from);
    for (let x = from; x <= to; x += 10) {
      fire(document, 'mousemove', x);
      vi.advanceTimersByTime(20);
    }
    fire(document, 'mousemove', to);
    vi.advanceTimersByTime(20);
    fire(document, 'mouseup', to);
  }

  it.each([
    ['from the edge, far enough', 'ios', 20, 171, 1],
    ['from the edge, too short', 'ios', 20, 170, 0],
    ['from further right', 'ios', 41, 300, 0],
    ['on Android', 'android', 20, 300, 0],
  ] as const)('a swipe %s', (_, platform, from, to, times) => {
    const onBack = vi.fn();
    start(platform).service.loadGoBackEvent(page, onBack, {} as IonRouterOutlet);
    swipe(from, to);
    vi.advanceTimersByTime(299);
    expect(onBack).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(onBack).toHaveBeenCalledTimes(times);
    expect(page.style.transform).toBe('');
  });

  it('belongs to a page only while that is in front', () => {
    const { device } = start('android');
    const goBack = vi.fn();
    const providers = [
      { provide: ElementRef, useValue: new ElementRef(page) },
      { provide: IonRouterOutlet, useValue: {} },
    ];
    const injector = createEnvironmentInjector(providers, TestBed.inject(EnvironmentInjector));
    runInInjectionContext(injector, () => onGoBack(goBack));
    for (const event of ['ionViewDidEnter', 'ionViewWillLeave']) {
      page.dispatchEvent(new Event(event));
      device.pressBack();
    }
    expect(goBack).toHaveBeenCalledOnce();
  });
});
