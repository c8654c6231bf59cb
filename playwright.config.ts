import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/browser.ts';

/** The journeys run on the production build against the stand-in back office, at the size of a phone. */
export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  forbidOnly: Boolean(process.env['CI']),
  reporter: 'list',
  fullyParallel: true,
  maxFailures: 10,
  // For a machine ten times slower than the one on which a journey was written.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  use: {
    baseURL: 'http://localhost:4200',
    launchOptions: { executablePath: findBrowser() },
    locale: 'es-ES',
    viewport: { width: 390, height: 844 },
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
  webServer: {
    command: `"${process.execPath}" tools/preview.ts --built`,
    url: 'http://localhost:4200',
    reuseExistingServer: !process.env['CI'],
    timeout: 180_000,
  },
});
