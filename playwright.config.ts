import { defineConfig } from '@playwright/test';

import { ORIGIN } from './e2e/support/browser';

export default defineConfig({
  testDir: 'e2e',
  projects: [
    { name: 'browser build', testMatch: 'support/build.ts', metadata: { target: 'browser' } },
    {
      name: 'browser',
      testIgnore: '**/e2e/phone/**',
      outputDir: 'test-results/browser',
      dependencies: ['browser build'],
    },
    { name: 'phone build', testMatch: 'support/build.ts', metadata: { target: 'phone' } },
    {
      name: 'phone',
      testDir: 'e2e/phone',
      outputDir: 'test-results/phone',
      use: { trace: 'off' },
      dependencies: ['phone build'],
    },
  ],
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list']],
  // A worker uses more than one core while it computes, but waits some of the time.
  workers: '100%',
  // These limits suit slow machines. Tests that pass do not wait for them.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    // Each worker's browser resolves this origin to its own backend.
    baseURL: ORIGIN,
    viewport: { width: 390, height: 844 },
    locale: 'en-US',
    timezoneId: 'Asia/Tokyo',
    contextOptions: { reducedMotion: 'reduce' },
    // Screenshots would slow every test, and a trace shows the page at each step without them.
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
});
