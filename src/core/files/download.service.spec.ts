import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideScriptedDevice, ScriptedDevice } from '@app/testing/device';
import { TranslateService } from '@ngx-translate/core';
import { until } from '@app/testing/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DeviceFiles } from '../device/device-files';
import { DialogService } from '../feedback/dialog.service';
import { ToasterService } from '../feedback/toaster.service';
import { provideTexts } from '../language/provide-texts';
import { DownloadService } from './download.service';

describe('DownloadService', () => {
  const toaster = { showErrorMessage: vi.fn(), showSuccessMessage: vi.fn() };
  const dialogs = { showConfirmationMessage: vi.fn() };

  beforeEach(() => vi.clearAllMocks());
  afterEach(() => void vi.restoreAllMocks());

  function start(state: Partial<ScriptedDevice> = { platform: 'android' }) {
    TestBed.configureTestingModule({
      providers: [
        provideScriptedDevice(state),
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTexts(),
        { provide: ToasterService, useValue: toaster },
        { provide: DialogService, useValue: dialogs },
      ],
    });
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', { download_again: '%filename%?' });
    translateService.use('en');
    return { service: TestBed.inject(DownloadService), device: TestBed.inject(ScriptedDevice) };
  }

  const save = async (service: DownloadService, blob = new Blob(['hello']), name = 'receipt') => {
    service.downloadFileByBlob(blob, name, '.pdf');
    await until(() => {
      const { showErrorMessage, showSuccessMessage } = toaster;
      expect(showErrorMessage.mock.calls.length + showSuccessMessage.mock.calls.length).toBeGreaterThan(0);
    });
  };

  it('saves a file, shows a notification and opens the file on a tap', async () => {
    const { service, device } = start();
    await save(service, new Blob(['x'.repeat(1536)]), 'receipt 3/2027');
    expect(device.files.has('receipt 3-2027.pdf')).toBe(true);
    const uri = 'file:///documents/receipt 3-2027.pdf';
    expect(device.notices).toEqual([{ id: 0, title: 'receipt 3-2027.pdf', body: 'download_completed • 1.5 kB', uri }]);
    expect(toaster.showSuccessMessage).toHaveBeenCalledExactlyOnceWith('file_downloaded');

    device.noticeTapped.next(device.notices[0]);
    expect(device.openedFiles).toEqual([{ address: uri, contentType: 'application/pdf' }]);
  });

  it('never overwrites an existing file', async () => {
    const { service, device } = start();
    device.files.set('receipt.pdf', 'old').set('receipt(1).pdf', 'old');
    dialogs.showConfirmationMessage.mockResolvedValueOnce(true);
    await save(service);
    expect(dialogs.showConfirmationMessage).toHaveBeenCalledExactlyOnceWith('receipt.pdf?', '', 'download');
    expect([...device.files]).toEqual([
      ['receipt.pdf', 'old'],
      ['receipt(1).pdf', 'old'],
      ['receipt(2).pdf', btoa('hello')],
    ]);
  });

  it('saves two simultaneous downloads with the same name as two files', async () => {
    const { service, device } = start();
    service.downloadFileByBlob(new Blob(['one']), 'receipt', '.pdf');
    service.downloadFileByBlob(new Blob(['two']), 'receipt', '.pdf');
    await until(() => expect(toaster.showSuccessMessage).toHaveBeenCalledTimes(2));
    expect(dialogs.showConfirmationMessage).not.toHaveBeenCalled();
    expect(Object.fromEntries(device.files)).toEqual({ 'receipt.pdf': btoa('one'), 'receipt(1).pdf': btoa('two') });
  });

  it('converts names to valid file names', async () => {
    const { service, device } = start();
    await save(service, undefined, `Bono\r\nde ${'ñ'.repeat(300)}`);
    const [name] = device.files.keys();
    expect(name).toMatch(/^Bono de ñ+\.pdf$/);
    expect(new TextEncoder().encode(name).length).toBe(244);
  });

  it('asks before it downloads a file again, and stops silently on cancel', async () => {
    const { service, device } = start();
    device.files.set('receipt.pdf', 'old');
    dialogs.showConfirmationMessage.mockResolvedValueOnce(false);
    await service.downloadFileByUrl('https://site.test/receipt', 'receipt', '.pdf');
    TestBed.inject(HttpTestingController).verify();
    expect(device.files.size).toBe(1);
    expect(toaster.showErrorMessage).not.toHaveBeenCalled();
  });

  it.each<[string, string | undefined, Partial<ScriptedDevice>]>([
    ['no permission', 'download_no_permissions', { areFilesAllowed: false }],
    [
      'a full device',
      'save_file_error',
      {
        files: {
          has: () => false,
          set: () => {
            throw new Error('full');
          },
        } as never,
      },
    ],
  ])('tells of %s', async (_, message, state) => {
    const { service } = start({ platform: 'ios', ...state });
    await save(service);
    expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith(message);
    expect(toaster.showSuccessMessage).not.toHaveBeenCalled();
  });

  it('tells of no permission when it cannot even be asked for', async () => {
    const { service } = start();
    vi.spyOn(TestBed.inject(DeviceFiles), 'requestPermission').mockRejectedValue(new Error('Missing in the manifest'));
    await save(service);
    expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith('download_no_permissions');
  });

  it("uses the browser's download, unless the file cannot be loaded", async () => {
    const { service, device } = start({ platform: 'web' });
    const saved: string[] = [];
    vi.stubGlobal('URL', Object.assign(URL, { createObjectURL: () => 'blob:1', revokeObjectURL: vi.fn() }));
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
      saved.push(`${this.download} ${this.href}`);
    });
    const http = TestBed.inject(HttpTestingController);
    const download = service.downloadFileByUrl('https://site.test/receipt', 'receipt', '.pdf');
    http.expectOne('https://site.test/receipt').flush(new Blob(['hello']));
    await download;
    const failed = service.downloadFileByUrl('https://site.test/gone', 'gone', '.pdf');
    http.expectOne('https://site.test/gone').flush(new Blob(), { status: 404, statusText: 'Gone' });
    await failed;
    expect(saved).toEqual(['receipt.pdf blob:1']);
    expect(toaster.showErrorMessage).toHaveBeenCalledExactlyOnceWith();
    expect(device.notices).toEqual([]);
    vi.unstubAllGlobals();
  });
});
