import { expect, it, vi } from 'vitest';
import { openedOnce } from './opened-once';

it('opens once for a double tap, and again for the next one', async () => {
  vi.useFakeTimers();
  const addOverlay = async () => document.body.appendChild(document.createElement('div'));
  const create = vi.fn<(options: { component: string }) => Promise<HTMLElement>>(addOverlay);
  const open = openedOnce(create);
  const [first, second, other] = await Promise.all(['payment', 'payment', 'code'].map((component) => open({ component })));
  expect(second).toBe(first);
  expect(other).not.toBe(first);
  first.remove();
  expect(await open({ component: 'payment' }), 'the first is closed already').not.toBe(first);
  vi.advanceTimersByTime(500);
  await open({ component: 'code' });
  expect(create).toHaveBeenCalledTimes(4);
  vi.useRealTimers();
});
