import { TestBed } from '@angular/core/testing';
import { until } from '@app/testing/core';
import { expect, it, vi } from 'vitest';
import { BrowserDeviceApp } from './browser-device-app';

it('closes what is open above the page where the browser tells only after it has gone back', async () => {
  expect('navigation' in window).toBe(false);
  TestBed.runInInjectionContext(() => new BrowserDeviceApp());
  const [goBack, close] = [vi.fn(), vi.fn()];
  window.addEventListener('popstate', goBack);
  document.addEventListener('backbutton', close);
  for (const page of ['/list', '/form']) history.pushState(null, '', page);

  const modal = document.body.appendChild(Object.assign(document.createElement('ion-modal'), { presented: true }));
  history.back();
  await until(() => expect(close).toHaveBeenCalledOnce());
  await until(() => expect(location.pathname).toBe('/form'));
  expect(goBack).not.toHaveBeenCalled();

  modal.remove();
  history.back();
  await until(() => expect(goBack).toHaveBeenCalledOnce());
  expect([location.pathname, close.mock.calls.length]).toEqual(['/list', 1]);
  window.removeEventListener('popstate', goBack);
});
