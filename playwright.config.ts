import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/browser.ts';

/** The journeys run on the production build against the stand-in back office, at the size of a phone. */
export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  forbidOnly: Boolean(process.env['CI']),
  reporter: 'list',
  // They share one stand-in.
  workers: 1,
  use: {
    baseURL: 'http://localhost:4200',
    launchOptions: { executablePath: findBrowser() },
    locale: 'es-ES',
    viewport: { width: 390, height: 844 },
    trace: 'retain-on-failure',
  },
  webServer: {
    command: 'node tools/preview.ts --built',
    url: 'http://localhost:4200',
    reuseExistingServer: !process.env['CI'],
  },
});
