// `npm run bench:search`: how the results of a search through 5,000 coaches scroll on a slow phone.
import type { CDPSession, Page } from '@playwright/test';

import { ORIGIN } from '../../e2e/support/browser';
import { giveUp } from '../support/run.mjs';
import { buildApp } from './buildApp';
import { openSite, openSlowPage, SLOWDOWN } from './slowPhone';

const COACHES = 300;
const PAGE_SIZE = 10;
const LONGEST_PAUSE_MS = 20_000;

/** Notes how long each frame takes from now on that takes over 50 ms. */
function watchLongFrames(page: Page) {
  return page.evaluateHandle(() => {
    const frames: number[] = [];
    new PerformanceObserver((list) => {
      frames.push(...list.getEntries().map(({ duration }) => duration));
    }).observe({ type: 'long-animation-frame' });
    return frames;
  });
}

async function megabytesUsed(devTools: CDPSession): Promise<string> {
  await devTools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devTools.send('Runtime.getHeapUsage');
  return `${(usedSize / 1e6).toFixed(1)} MB`;
}

async function main(): Promise<void> {
  const { backend, browser, close } = await openSite(await buildApp('web', 'app'));
  await backend.reset('crowd');
  const page = await openSlowPage(browser);
  await page.goto(`${ORIGIN}/search`);
  await page.getByRole('button', { name: 'Save coach' }).first().waitFor();
  await page.waitForLoadState('networkidle');

  let requests = 0;
  let coaches = PAGE_SIZE;
  let lastPageAt = Date.now();
  page.on('request', (request) => {
    // A picture that the page keeps itself is drawn from a "blob:" address.
    if (request.url().startsWith(ORIGIN)) requests += 1;
    // Only a further page of the list names the place where it goes on.
    if (!request.postData()?.includes('"p_cursor":"')) return;
    coaches += PAGE_SIZE;
    lastPageAt = Date.now();
  });
  const devTools = await page.context().newCDPSession(page);
  const memoryBefore = await megabytesUsed(devTools);
  const watched = await watchLongFrames(page);
  await page.mouse.move(200, 400);
  // The last of them have been seen when the page after them is asked for.
  while (coaches <= COACHES) {
    if (Date.now() - lastPageAt > LONGEST_PAUSE_MS) {
      throw new Error(`The list asks for no more pages after ${coaches} coaches.`);
    }
    await page.mouse.wheel(0, 600);
    await page.waitForTimeout(100);
  }
  await page.waitForLoadState('networkidle');
  const frames = await watched.jsonValue();
  const memoryAfter = await megabytesUsed(devTools);
  await close();

  console.log(`Through ${COACHES} results, on a processor slowed ${SLOWDOWN} times:`);
  console.log(
    `  ${frames.length} frames over 50 ms, the longest ${Math.round(Math.max(0, ...frames))} ms`,
  );
  console.log(`  memory: ${memoryBefore} before, ${memoryAfter} after`);
  console.log(`  ${requests} requests`);
}

main().catch((error: unknown) => giveUp(String(error)));
