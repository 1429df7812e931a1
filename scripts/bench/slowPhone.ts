import { type Browser, type BrowserContextOptions, chromium, type Page } from '@playwright/test';

import { browserFor } from '../../e2e/support/browser';
import { TestBackend } from '../../e2e/support/TestBackend';

export const SLOWDOWN = 4;

export interface OpenSite {
  backend: TestBackend;
  browser: Browser;
  close: () => Promise<void>;
}

/** Serves a built app, and starts a browser for it. */
export async function openSite(site: string): Promise<OpenSite> {
  const backend = await TestBackend.start(site);
  const browser = await chromium.launch(browserFor(backend));
  const close = async () => {
    await browser.close();
    await backend.stop();
  };
  return { backend, browser, close };
}

/** Opens a page in a new browser context with the processor speed of a phone. */
export async function openSlowPage(
  browser: Browser,
  stored?: BrowserContextOptions['storageState'],
): Promise<Page> {
  const page = await browser.newPage({
    locale: 'en-US',
    viewport: { width: 390, height: 844 },
    ...(stored && { storageState: stored }),
  });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}
