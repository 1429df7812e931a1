import type { LaunchOptions } from '@playwright/test';

import { findChromium } from '../../scripts/support/findChromium';
import type { TestBackend } from './TestBackend';

/** The origin that the tested build sends all requests to. */
export const ORIGIN = 'https://tarnova.example';

/** Makes a browser resolve that origin to the given backend, and no other host at all. */
export function browserFor({ port }: TestBackend): LaunchOptions {
  const executablePath = findChromium();
  const { host } = new URL(ORIGIN);
  return {
    ...(executablePath && { executablePath }),
    args: [
      `--host-resolver-rules=MAP ${host}:443 127.0.0.1:${port}, MAP * ~NOTFOUND`,
      '--ignore-certificate-errors',
      // Without this feature, the headless shell does not report a lost connection to the page.
      '--enable-blink-features=NetInfoDownlinkMax',
    ],
  };
}
