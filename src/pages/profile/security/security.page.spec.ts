import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { BIOMETRIC_CANCEL_CODE, BiometryKind, IdentityCheckFailure } from '@app/core/device/biometrics';
import { DialogService } from '@app/core/feedback/dialog.service';
import { BiometricsService } from '@app/services/sign-in/biometrics.service';
import { provideCore, settle, signIn } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { beforeEach, expect, it, vi } from 'vitest';
import { SecurityPage } from './security.page';

const own = { usernameOrEmail: 'marta', password: 'secret' };
const old = { usernameOrEmail: 'marta', password: 'former' };

let device: ScriptedDevice;
let biometrics: BiometricsService;
let fixture: ComponentFixture<SecurityPage>;
const ask = vi.fn();
const tell = vi.fn();

const toggle = () => (fixture.nativeElement as HTMLElement).querySelector<HTMLIonToggleElement>('ion-toggle')!;

async function open(): Promise<void> {
  fixture = TestBed.createComponent(SecurityPage);
  await settle();
  await fixture.whenStable();
}

async function turn(checked: boolean): Promise<void> {
  toggle().dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
  await settle();
  await fixture.whenStable();
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: provideCore({ platform: 'android' }) });
  signIn();
  device = TestBed.inject(ScriptedDevice);
  device.biometry = { isAvailable: true, kind: BiometryKind.FINGERPRINT };
  biometrics = TestBed.inject(BiometricsService);
  const dialogService = TestBed.inject(DialogService);
  vi.spyOn(dialogService, 'showConfirmationMessage').mockImplementation(ask.mockReset().mockResolvedValue(true));
  vi.spyOn(dialogService, 'showErrorMessage').mockImplementation(tell.mockReset().mockResolvedValue(undefined));
});

it('saves the credentials of the session and removes them', async () => {
  await open();
  expect(toggle().checked).toBe(false);
  await turn(true);
  expect(toggle().checked).toBe(true);
  expect(await biometrics.getSavedCredentials()).toEqual(own);
  await open();
  expect(toggle().checked).toBe(true);
  await turn(false);
  expect(await biometrics.getSavedCredentials()).toBeNull();
  expect(ask).not.toHaveBeenCalled();
});

it.each([
  ['refuses', false, null, old],
  ['does not prove who it is', true, new IdentityCheckFailure('Cancelled', BIOMETRIC_CANCEL_CODE), old],
  ['agrees', true, null, own],
])('replaces other credentials only when the member %s', async (_, answer, failure, expected) => {
  await biometrics.saveCredentials(old);
  ask.mockResolvedValue(answer);
  device.identityFailure = failure;
  await open();
  expect(toggle().checked).toBe(false);
  await turn(true);
  expect(ask).toHaveBeenCalledTimes(1);
  expect(await biometrics.getSavedCredentials()).toEqual(expected);
  expect(toggle().checked).toBe(expected === own);
});

it('says so where the device has no biometrics, and keeps what is saved', async () => {
  await biometrics.saveCredentials(own);
  device.biometry = { isAvailable: false, kind: BiometryKind.NONE };
  await open();
  await turn(true);
  expect(tell).toHaveBeenCalledTimes(1);
  expect(toggle().checked).toBe(false);
  expect(await biometrics.getSavedCredentials()).toEqual(own);
});
