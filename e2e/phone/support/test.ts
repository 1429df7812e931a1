import { loadYoga } from 'yoga-layout/load';

import { test as base, expect } from '../../support/test';
import { COMMON_DISPLAY, type Display, type Yoga } from '../device/layout';
import { Phone } from './Phone';

export { expect };

interface Fixtures {
  display: Display;
  /** Returns another phone, for a second person. The app is installed but not open yet. */
  newPhone(): Phone;
  phone: Phone;
}

export const test = base.extend<Fixtures, { yoga: Yoga }>({
  yoga: [async ({}, provide) => provide(await loadYoga()), { scope: 'worker' }],

  display: [COMMON_DISPLAY, { option: true }],

  /** Resets the backend's data before each test. */
  newPhone: async ({ backend, display, expectedErrors, locale, timezoneId, yoga }, provide) => {
    await backend.reset();
    // The app's engine takes its time zone from this worker, which runs only phone tests.
    process.env.TZ = timezoneId;
    const phones: Phone[] = [];
    await provide(() => {
      const phone = new Phone({
        backendPort: backend.port,
        locale: locale ?? 'en-US',
        display,
        yoga,
      });
      phones.push(phone);
      return phone;
    });
    for (const { device } of phones) {
      device.killProcess();
      device.network.close();
    }
    const unexpected = [...new Set(phones.flatMap(({ device }) => device.problems))].filter(
      (problem) => !expectedErrors.some((expected) => expected.test(problem)),
    );
    expect(unexpected).toEqual([]);
  },

  phone: async ({ newPhone }, provide) => provide(newPhone()),
});
