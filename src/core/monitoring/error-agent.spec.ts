import { until } from '@app/testing/core';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { ErrorAgent, type ErrorReport } from './error-agent';

const errorAgent = new ErrorAgent();
const sent: string[] = [];
const filter = vi.fn<(report: ErrorReport) => boolean>(() => true);

beforeAll(() => {
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    if (!url.startsWith('https://monitor.test')) return new Response('{}', { status: 400 });
    sent.push(String(init?.body));
    return new Response('{}');
  });
  errorAgent.track('Nobody listens yet');
  errorAgent.install({ token: 'https://key@monitor.test/1', enabled: true, application: 'members', version: '5.09.20', filter });
});

afterAll(() => void vi.unstubAllGlobals());

it('reports with its metadata, and cuts every address at its query', async () => {
  errorAgent.addMetadata('idUser', '7');
  errorAgent.track(new Error('Http failure response for https://site.test/api/users/getUser.php?u=app&p=secret: 400 Bad'));
  await until(() => expect(sent).toHaveLength(1));
  expect(sent[0]).toContain('https://site.test/api/users/getUser.php 400 Bad');
  expect(sent[0]).toContain('"idUser":"7"');
  expect(sent[0]).not.toContain('secret');
});

it('asks the filter about a failed request when its caller has read the reply', async () => {
  sent.length = 0;
  filter.mockImplementationOnce(({ metadata }) => !metadata.some(({ key }) => key === '400'));
  await fetch('https://site.test/tesklink/secure/user/changePassword?token=secret');
  errorAgent.addMetadata('400', '2');
  await until(() => expect(filter).toHaveLastReturnedWith(false));
  expect(filter.mock.lastCall?.[0].message).toMatch(/400 https:\/\/site.test\/tesklink\/secure\/user\/changePassword$/);
  expect(sent).toEqual([]);
});

it("doesn't tell what was tapped: labels hold names and entry codes", async () => {
  sent.length = 0;
  const button = document.createElement('button');
  button.ariaLabel = 'QR: DC59-DB08';
  document.body.append(button);
  button.click();
  errorAgent.track('Something else');
  await until(() => expect(sent).toHaveLength(1));
  expect(sent[0]).toContain('"breadcrumbs"');
  expect(sent[0]).not.toContain('DC59');
});
