import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { EMPTY } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppComponent } from './app.component';
import { DeviceScreen } from './core/device/device-screen';
import { Keyboard } from './core/device/keyboard';
import { provideCore, until } from './testing/core';
import { ScriptedDevice } from './testing/device';

@Component({
  selector: 'first-page',
  template: '',
  providers: [{ provide: IonRouterOutlet, useValue: { canGoBack: () => false } }],
})
class FirstPage {}

it('starts on a device that refuses its native abilities', async () => {
  const refuse = () => Promise.reject(new Error('refused'));
  const hideSplashScreen = vi.fn(async () => undefined);
  const screen = { setLightStatusBar: refuse, lockPortrait: refuse, hideSplashScreen };
  TestBed.configureTestingModule({
    providers: provideCore(
      { platform: 'ios' },
      { provide: DeviceScreen, useValue: screen },
      { provide: Keyboard, useValue: { isOpen: EMPTY, showAccessoryBar: refuse } },
    ),
  });
  TestBed.overrideComponent(AppComponent, { set: { template: '<first-page />', imports: [FirstPage] } });
  await TestBed.compileComponents();
  TestBed.createComponent(AppComponent).detectChanges();
  await until(() => expect(hideSplashScreen).toHaveBeenCalled());
  const device = TestBed.inject(ScriptedDevice);
  device.pressBack();
  expect(device.hasExited).toBe(true);
});
