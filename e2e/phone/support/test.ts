import { loadYoga } from 'yoga-layout/load';

import { test as base, expect } from '../../support/test';
import type { Display, Yoga } from '../device/layout';
import { Phone } from './Phone';

export { expect };

/** A common phone, with three buttons in its bottom bar. */
const DISPLAY: Display = { width: 393, height: 851, statusBar: 32, navigationBar: 48 };

export const test = base.extend<{ display: Display; phone: Phone }, { yoga: Yoga }>({
  yoga: [async ({}, provide) => provide(await loadYoga()), { scope: 'worker' }],

  display: [DISPLAY, { option: true }],

  /** A new phone with the app installed and not yet opened, and fresh data in the backend. */
  phone: async ({ backend, display, expectedErrors, locale, timezoneId, yoga }, provide) => {
    await backend.reset();
    // The app's engine shares its time zone with this worker, which runs phone tests only.
    process.env.TZ = timezoneId;
    const phone = new Phone({
      backendPort: backend.port,
      locale: locale ?? 'en-US',
      display,
      yoga,
    });
    await provide(phone);
    phone.device.killProcess();
    phone.device.network.close();
    const unexpected = [...new Set(phone.device.problems)].filter(
      (problem) => !expectedErrors.some((expected) => expected.test(problem)),
    );
    expect(unexpected).toEqual([]);
  },
});
