import { defineConfig } from 'vitest/config';

/** For all unit tests. A machine may be ten times slower than the one on which a test was written: no test ends by its clock. */
export default defineConfig({
  test: {
    // Each worker loads the whole app first: more of them would take longer.
    maxWorkers: '50%',
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000, interval: 10 } },
  },
});
