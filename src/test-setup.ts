import { afterEach, beforeEach, vi } from 'vitest';
import { center } from '@app/core/session/center-record';

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  history.replaceState(null, '', '/');
  center.set(null);
  document.body.replaceChildren();
});

/** The files of a run share one environment: nothing of a test may reach the next. */
afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await vi.dynamicImportSettled();
});

// The tests' browser lays nothing out, so nothing comes near the screen or changes its size.
class NoObserver {
  observe = () => undefined;
  disconnect = () => undefined;
}
globalThis.IntersectionObserver ??= NoObserver as never;
globalThis.ResizeObserver ??= NoObserver as never;
