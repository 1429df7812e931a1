import type { Browser, BrowserContextOptions } from '@playwright/test';

import { ORIGIN } from '../../e2e/support/browser';
import { openSlowPage } from './slowPhone';

export type Stored = Exclude<BrowserContextOptions['storageState'], string | undefined>;

export interface Start {
  milliseconds: number;
  scriptBytes: number;
  requests: number;
}

/** Opens the app without a cache, and measures the time until a tap on this text would work. */
export async function measureStart(
  browser: Browser,
  text: string,
  stored?: Stored,
): Promise<Start> {
  const page = await openSlowPage(browser, stored);
  await page.goto(ORIGIN, { waitUntil: 'commit' });
  const start = await page.waitForFunction(
    (wanted) => {
      const control = document.evaluate(`//*[text()='${wanted}']`, document).iterateNext();
      if (!(control instanceof Element)) return undefined;
      const { x, y, width, height } = control.getBoundingClientRect();
      const tapped = document.elementFromPoint(x + width / 2, y + height / 2);
      if (!control.contains(tapped)) return undefined;

      const milliseconds = performance.now();
      const loaded = performance
        .getEntriesByType('resource')
        .filter((entry) => entry instanceof PerformanceResourceTiming);
      const scriptBytes = loaded
        .filter(({ name }) => name.endsWith('.js'))
        .reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0);
      return { milliseconds, scriptBytes, requests: 1 + loaded.length };
    },
    text,
    // Polling in every frame would make the browser render more frames, and so change the result.
    { polling: 10 },
  );
  const measured = await start.jsonValue();
  await page.close();
  if (!measured) throw new Error(`Nothing says "${text}".`);
  return measured;
}
