import { defineConfig } from '@playwright/test';

import { ORIGIN } from './support/browser';

export default defineConfig({
  testDir: '.',
  projects: [
    { name: 'browser', testIgnore: '**/e2e/phone/**', outputDir: '../test-results/browser' },
    { name: 'phone', testDir: 'phone', outputDir: '../test-results/phone', use: { trace: 'off' } },
  ],
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list']],
  workers: 4,
  // Generous, because builds and unit tests may run at the same time.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    // Each worker's browser finds its own backend there.
    baseURL: ORIGIN,
    viewport: { width: 390, height: 844 },
    locale: 'en-US',
    timezoneId: 'Asia/Tokyo',
    contextOptions: { reducedMotion: 'reduce' },
    trace: 'retain-on-failure',
  },
});
