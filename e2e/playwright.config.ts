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
  // A worker keeps more than one core busy: its browser, its backend and itself.
  workers: '75%',
  // Generous, for slow machines; a test that passes does not wait for them.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    // Each worker's browser finds its own backend there.
    baseURL: ORIGIN,
    viewport: { width: 390, height: 844 },
    locale: 'en-US',
    timezoneId: 'Asia/Tokyo',
    contextOptions: { reducedMotion: 'reduce' },
    // Filming every test would slow all of them; a trace shows the page at each step without it.
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
});
