import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LONGEST_WAIT } from '@app/core/api/api.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { ResponseStatus } from '@app/models/common/enumerations';
import { provideCore, settle, signIn, toaster } from '@app/testing/core';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { beforeEach, expect, it, vi } from 'vitest';
import { saveOnLeaving } from './save-on-leaving';

const save = vi.fn<(settings: { isOn: boolean }) => Promise<UseCaseResult>>();
const goBack = vi.fn();
const dialog = { showErrorMessage: vi.fn() };

@Component({ selector: 'test-page', template: '' })
class TestPage {
  readonly chosen = signal({ isOn: false });
  readonly leave = saveOnLeaving({ isReady: () => true, value: signal({ isOn: true }) } as never, this.chosen, save, goBack);
}

function open() {
  const { componentInstance, nativeElement } = TestBed.createComponent(TestPage);
  const tell = (name: string) => (nativeElement as HTMLElement).dispatchEvent(new Event(name));
  const closeApp = async (isOn: boolean) => {
    componentInstance.chosen.set({ isOn });
    for (const state of ['hidden', 'visible'] as const) {
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
      document.dispatchEvent(new Event('visibilitychange'));
    }
    await settle();
    return save.mock.calls.map(([settings]) => settings.isOn);
  };
  return { page: componentInstance, tell, closeApp };
}

beforeEach(() => {
  vi.clearAllMocks();
  save.mockResolvedValue({ success: ResponseStatus.SUCCESS, message: 'Saved' });
  TestBed.configureTestingModule({ providers: provideCore({}, { provide: DialogService, useValue: dialog }) });
  signIn();
});

it('saves once on the way back, and again after the next visit', async () => {
  const { page, tell } = open();
  await Promise.all([page.leave(), page.leave()]);
  tell('ionViewWillLeave');
  await settle();
  expect([save, goBack].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(toaster.showSuccessMessage.mock.calls).toEqual([['Saved', false]]);

  tell('ionViewWillEnter');
  page.chosen.set({ isOn: true });
  tell('ionViewWillLeave');
  await settle();
  expect([save, goBack].map(({ mock }) => mock.calls.length)).toEqual([2, 1]);
});

it('does not go back a second time when the page was left while it saved', async () => {
  const { page, tell } = open();
  const leaving = page.leave();
  tell('ionViewWillLeave');
  await leaving;
  expect([save, goBack].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});

it('says that it failed before it goes back', async () => {
  save.mockResolvedValue({ success: ResponseStatus.API_ERROR, message: 'Not saved' });
  dialog.showErrorMessage.mockImplementation(async () => expect(goBack).not.toHaveBeenCalled());
  await open().page.leave();
  expect(dialog.showErrorMessage.mock.calls).toEqual([['Not saved']]);
  expect(goBack).toHaveBeenCalledTimes(1);
});

it('goes back without a connection for the dialog, and counts nothing as saved', async () => {
  save.mockRejectedValueOnce(new Error('Importing a module script failed.'));
  const { closeApp, page } = open();
  await expect(page.leave()).rejects.toThrow();
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(await closeApp(false)).toEqual([false, false]);
});

it('goes back in the end when no answer comes', async () => {
  vi.useFakeTimers();
  save.mockReturnValue(new Promise(() => undefined));
  void open().page.leave();
  await vi.advanceTimersByTimeAsync(LONGEST_WAIT - 1);
  expect(goBack).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(goBack).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});

it('saves only what has changed when the app is closed, and what is changed after the return', async () => {
  const { closeApp, page, tell } = open();
  expect(await closeApp(true)).toEqual([]);
  expect(await closeApp(false)).toEqual([false]);
  expect(await closeApp(false)).toEqual([false]);
  save.mockResolvedValueOnce({ success: ResponseStatus.API_ERROR, message: 'Not saved' });
  expect(await closeApp(true)).toEqual([false, true]);
  expect(await closeApp(true)).toEqual([false, true, true]);
  await page.leave();
  expect(save).toHaveBeenCalledTimes(3);
  tell('ionViewWillLeave');
  expect(await closeApp(false)).toHaveLength(3);
});

it('saves nothing for a session that has ended', async () => {
  const { tell } = open();
  LocalStorageService.clearStorageWithoutRemoveStorageAccount();
  tell('ionViewWillLeave');
  await settle();
  expect(save).not.toHaveBeenCalled();
});
