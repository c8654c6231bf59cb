import { TestBed } from '@angular/core/testing';
import { BIOMETRIC_CANCEL_CODE, BiometryKind, IdentityCheckFailure } from '@app/core/device/biometrics';
import { errorAgent } from '@app/core/monitoring/error-agent';
import { SessionRecords } from '@app/core/session/session-records.service';
import { BiometricButtonComponent, type BiometricResult } from '@app/pages/accounts/biometrics/biometric-button.component';
import { provideCore, settle, signIn } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { ModalController } from '@app/core/overlays/modal-controller';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { BiometricError, BiometricsService } from './biometrics.service';

const MARTA = { usernameOrEmail: 'marta', password: 'marta-1' };

describe('BiometricsService', () => {
  const create = vi.fn(async () => ({ present: async () => undefined, onDidDismiss: async () => ({}) }));

  function start(device: Partial<ScriptedDevice> = {}) {
    create.mockClear();
    const biometry = { isAvailable: true, kind: BiometryKind.MULTIPLE };
    TestBed.configureTestingModule({
      providers: provideCore({ platform: 'android', biometry, ...device }, { provide: ModalController, useValue: { create } }),
    });
    return TestBed.inject(BiometricsService);
  }

  afterEach(() => vi.restoreAllMocks());

  async function tap(): Promise<BiometricResult> {
    const fixture = TestBed.createComponent(BiometricButtonComponent);
    const results: BiometricResult[] = [];
    fixture.componentInstance.biometricResult.subscribe((result) => results.push(result));
    await fixture.whenStable();
    expect(fixture.nativeElement.querySelectorAll('i, svg')).toHaveLength(3);
    fixture.nativeElement.querySelector('button').click();
    await settle();
    return results[0];
  }

  it('returns the saved credentials only after the identity check', async () => {
    const service = start();
    const { NOT_SAVED, IDENTITY_CANCELLED, IDENTITY_ERROR, NO_ERROR } = BiometricError;
    expect(await tap()).toEqual({ biometricError: NOT_SAVED, credential: null });

    await service.saveCredentials(MARTA);
    expect(await tap()).toEqual({ biometricError: NO_ERROR, credential: MARTA });

    const track = vi.spyOn(errorAgent, 'track');
    const device = TestBed.inject(ScriptedDevice);
    device.identityFailure = new IdentityCheckFailure('Cancelled', BIOMETRIC_CANCEL_CODE);
    expect(await tap()).toEqual({ biometricError: IDENTITY_CANCELLED, credential: null });
    expect(track).not.toHaveBeenCalled();
    device.identityFailure = new IdentityCheckFailure('Locked', 'biometryLockout');
    expect(await tap()).toEqual({ biometricError: IDENTITY_ERROR, credential: null });
    expect(track).toHaveBeenCalledOnce();

    await service.deleteCredentials();
    expect(await service.hasBiometricSaved()).toBe(false);
  });

  it.each([
    { name: 'the name', saved: MARTA, isKept: false },
    { name: 'the e-mail address', saved: { ...MARTA, usernameOrEmail: 'Marta@home.test' }, isKept: false },
    { name: 'another name', saved: { ...MARTA, usernameOrEmail: 'leo' }, isKept: true },
    { name: 'an address that others share', saved: { usernameOrEmail: 'marta@home.test', password: 'leo-1' }, isKept: true },
  ])('forgets only what is saved of the own account: by $name', async ({ saved, isKept }) => {
    const service = start();
    signIn({ email: 'marta@home.test' });
    TestBed.inject(SessionRecords).setMyCredentials(MARTA);
    await service.saveCredentials(saved);
    await service.forgetAccount();
    expect(await service.hasBiometricSaved()).toBe(isKept);
  });

  it.each([
    { name: 'is offered once', isAvailable: true, offers: 1 },
    { name: 'is not offered for a default password', hasDefaultPassword: true, isAvailable: true, offers: 0 },
    { name: 'is not offered where there is none', isAvailable: false, offers: 0 },
    { name: 'is offered again once the password has changed', isAvailable: true, password: 'marta-2', offers: 2 },
  ])('$name', async ({ hasDefaultPassword = false, isAvailable, password = MARTA.password, offers }) => {
    const service = start({ biometry: { isAvailable, kind: BiometryKind.FACE } });
    signIn({ hasDefaultPassword });
    TestBed.inject(SessionRecords).setMyCredentials({ ...MARTA, password });
    await service.openBiometricModal();
    await service.saveCredentials(MARTA);
    await service.openBiometricModal();
    expect(create).toHaveBeenCalledTimes(offers);
  });
});
