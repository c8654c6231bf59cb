import { until } from '@app/testing/core';
import { afterEach, expect, it, vi } from 'vitest';
import { startAnalyticsApp } from './analytics-app';

const config = {
  apiKey: 'key',
  authDomain: 'domain',
  projectId: 'project',
  storageBucket: 'bucket',
  messagingSenderId: '1',
  appId: '1:2:web:3',
  measurementId: 'G-1',
};

afterEach(() => void vi.unstubAllGlobals());

it('tells the service of each page without the signature of its link', async () => {
  vi.stubGlobal('fetch', async () => Response.json(config));
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(document, 'referrer', 'get').mockReturnValue('https://app.test/7/booking-qrs?signature=secret');
  const told = () => JSON.stringify((window as { dataLayer?: unknown }).dataLayer ?? []);

  history.replaceState(null, '', '/7/guest-tickets-details/5?signature=secret');
  const logEvent = startAnalyticsApp(config, 'Talvo');
  logEvent('begin_checkout', { value: 9 });
  // As a mail program may write it.
  history.replaceState(null, '', '/7/guest-tickets-details/6%3Fsignature=secret');
  logEvent('purchase', {});
  await until(() => expect(told()).toContain('purchase'));
  for (const id of [5, 6]) expect(told()).toContain(`${location.origin}/7/guest-tickets-details/${id}"`);
  expect(told()).not.toContain('secret');
});
