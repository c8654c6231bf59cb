import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideCore, until } from '@app/testing/core';
import { expect, it, vi } from 'vitest';
import { loadPart } from './load-part';

it('requests code once it is needed, and again after a failure', async () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  const isNeeded = signal(false);
  const request = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({});
  const part = TestBed.runInInjectionContext(() => loadPart(isNeeded, request));
  TestBed.tick();
  expect(request).not.toHaveBeenCalled();
  isNeeded.set(true);
  await until(() => expect(part.hasFailed()).toBe(true));
  part.reload();
  await until(() => expect(part.value()).toBe(true));
  expect(request).toHaveBeenCalledTimes(2);
});
