import type { LaunchOptions } from '@playwright/test';

import { findChromium } from '../../scripts/support/findChromium';
import type { TestBackend } from './backend';

/** The one origin that the tested build knows. */
export const ORIGIN = 'https://tarnova.example';

/** Options for a browser that finds the given backend at that origin, and no other host at all. */
export function browserFor({ port }: TestBackend): LaunchOptions {
  const executablePath = findChromium();
  const { host } = new URL(ORIGIN);
  return {
    ...(executablePath && { executablePath }),
    args: [
      `--host-resolver-rules=MAP ${host}:443 127.0.0.1:${port}, MAP * ~NOTFOUND`,
      '--ignore-certificate-errors',
      // Lets the headless shell tell a page that its connection was lost or is back.
      '--enable-blink-features=NetInfoDownlinkMax',
    ],
  };
}
