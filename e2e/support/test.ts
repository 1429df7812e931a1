import { join } from 'node:path';

import { expect, test as base, type ConsoleMessage, type Page } from '@playwright/test';

import { TestBackend } from './backend';
import { browserFor } from './browser';

export { expect };

const PICTURES = join(__dirname, '..', 'pictures');

interface Fixtures {
  /** Errors of the page that a test brings about on purpose, such as a lost connection. */
  expectedErrors: RegExp[];
  /** Saves a picture of the screen, to be looked at. */
  picture(name: string): Promise<void>;
}

export const test = base.extend<Fixtures, { backend: TestBackend }>({
  backend: [
    async ({}, provide) => {
      const backend = await TestBackend.start();
      await provide(backend);
      await backend.stop();
    },
    { scope: 'worker' },
  ],

  launchOptions: [
    async ({ backend }, provide) => provide(browserFor(backend)),
    { scope: 'worker' },
  ],

  expectedErrors: async ({}, provide) => provide([]),

  /** Each test begins with fresh data, and fails on errors of the page and on calls to strangers. */
  page: async ({ page, backend, baseURL, expectedErrors }, provide) => {
    await backend.reset();
    const problems = watch(page, baseURL ?? '');
    await provide(page);
    const unexpected = problems.filter(
      (problem) => !expectedErrors.some((expected) => expected.test(problem)),
    );
    expect(unexpected).toEqual([]);
  },

  picture: async ({ page }, provide, { titlePath }) => {
    const [file = '', ...titles] = titlePath;
    let count = 0;
    await provide(async (name) => {
      count += 1;
      const test = [file.replace('.test.ts', ''), ...titles].join(' - ');
      await page.screenshot({ path: join(PICTURES, `${test} - ${count} ${name}.png`) });
    });
  },
});

function watch(page: Page, origin: string): string[] {
  const problems: string[] = [];
  page.on('pageerror', (error) => problems.push(`Uncaught: ${error.stack ?? error.message}`));
  page.on('console', (message) => {
    if (message.type() === 'error' && !isRefusedCall(message)) {
      problems.push(`Console: ${message.text()}`);
    }
  });
  page.context().on('request', (request) => {
    const url = new URL(request.url());
    if (/^(https?|wss?):$/.test(url.protocol) && url.origin !== origin) {
      problems.push(`Call to another host: ${request.url()}`);
    }
  });
  return problems;
}

/** The browser itself notes every refused call as an error; the app may well have expected it. */
function isRefusedCall(message: ConsoleMessage): boolean {
  const isStatus = message.text().startsWith('Failed to load resource: the server responded');
  return isStatus && /^\/(api|auth|rest|storage)\//.test(new URL(message.location().url).pathname);
}
