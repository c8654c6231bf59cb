import { TestBed } from '@angular/core/testing';
import { provideScriptedDevice, ScriptedDevice } from '@app/testing/device';
import { until } from '@app/testing/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ToasterService } from '../feedback/toaster.service';
import { ScannerService } from './scanner.service';

describe('ScannerService', () => {
  const toaster = { showErrorMessage: vi.fn() };

  beforeEach(() => vi.clearAllMocks());

  function start(state: Partial<ScriptedDevice> = { platform: 'ios' }) {
    TestBed.configureTestingModule({
      providers: [provideScriptedDevice(state), { provide: ToasterService, useValue: toaster }],
    });
    return { scanner: TestBed.inject(ScannerService), device: TestBed.inject(ScriptedDevice) };
  }

  const isOverlayShown = () => [ScannerService.scannerViewIsOpen, document.body.classList.contains('barcode-scanner-active')];

  it('returns the first code and closes the camera', async () => {
    const { scanner, device } = start();
    const text = scanner.scanSingleBarcode();
    expect(isOverlayShown()).toEqual([true, true]);
    await until(() => expect(device.isScanning).toBe(true));
    device.scanned.next('first');
    device.scanned.next('second');
    expect(await text).toBe('first');
    expect(isOverlayShown()).toEqual([false, false]);
    expect(device.isScanning).toBe(false);
  });

  it('returns an empty text when the member cancels, even before the camera is open', async () => {
    const { scanner, device } = start();
    const text = scanner.scanSingleBarcode();
    await scanner.stopScan();
    expect(await text).toBe('');
    await until(() => expect(device.isScanning).toBe(false));
    expect(isOverlayShown()).toEqual([false, false]);
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it.each<[string, Partial<ScriptedDevice>, string[]]>([
    ['a browser', { platform: 'web' }, ['notAvailable']],
    ['a refused camera', { platform: 'ios', isCameraAllowed: false }, []],
  ])('shows an error for %s', async (_, state, toast) => {
    const { scanner } = start(state);
    expect(await scanner.scanSingleBarcode()).toBe('');
    expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith(...toast);
    expect(isOverlayShown()).toEqual([false, false]);
  });

  const encode = (payload: string) =>
    btoa(String.fromCharCode(...new TextEncoder().encode(payload)))
      .replaceAll('+', '-')
      .replaceAll('/', '_')
      .replaceAll('=', '');

  it.each([
    ['a token', `x.${encode('{"userId":5,"name":"Íñigo ÿ~~?"}')}.y`, { userId: 5, name: 'Íñigo ÿ~~?' }],
    ['a plain word', 'hello', null],
    ['a list', `x.${encode('null')}.y`, null],
    ['no JSON', 'x.aGVsbG8.y', null],
  ])('reads %s', async (_, code, payload) => {
    const { scanner, device } = start();
    const answer = scanner.startScanAndDecodeToken();
    await until(() => expect(device.isScanning).toBe(true));
    device.scanned.next(code);
    expect(await answer).toEqual(payload);
    expect(toaster.showErrorMessage.mock.calls).toEqual(payload ? [] : [['invalid_qr_code']]);
  });
});
