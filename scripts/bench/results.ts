// `npm run bench:results`: how the results of a search through 5,000 coaches scroll on a slow phone.
import type { CDPSession, Page } from '@playwright/test';

import { ORIGIN } from '../../e2e/support/browser';
import { giveUp } from '../support/run.mjs';
import { buildApp } from './buildApp';
import { openSite, openSlowPage, SLOWDOWN } from './slowPhone';

const COACHES = 300;
const PAGE_SIZE = 10;
const SEARCH = '/rest/v1/rpc/release069_search_coaches_cursor';

/** Notes how long each frame takes from now on that takes over 50 ms. */
function watchLongFrames(page: Page) {
  // The handle refers to the array inside the page, so frames recorded later are included when its
  // value is read.
  return page.evaluateHandle(() => {
    const frames: number[] = [];
    new PerformanceObserver((list) => {
      frames.push(...list.getEntries().map(({ duration }) => duration));
    }).observe({ type: 'long-animation-frame' });
    return frames;
  });
}

async function megabytesUsed(devTools: CDPSession): Promise<string> {
  // Collecting garbage first keeps objects that are no longer in use out of the figure.
  await devTools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devTools.send('Runtime.getHeapUsage');
  return `${(usedSize / 1e6).toFixed(1)} MB`;
}

async function main(): Promise<void> {
  const { backend, browser, close } = await openSite(await buildApp('web', 'app'));
  await backend.reset('crowd');
  const page = await openSlowPage(browser);
  await page.goto(`${ORIGIN}/search`);
  await page
    .getByRole('button', { name: /Details$/ })
    .first()
    .waitFor();

  // Measuring starts after the first results have appeared, so that loading the page is left out
  // of the figures.
  const devTools = await page.context().newCDPSession(page);
  const memoryBefore = await megabytesUsed(devTools);
  const callsBefore = (await backend.calls()).length;
  const watched = await watchLongFrames(page);
  // Wheel events go to whatever is under the pointer, so it has to be over the page's content.
  await page.mouse.move(200, 400);
  // 300 results at 10 a page make 30 search calls. Unlike the request count below, this one has no
  // earlier calls subtracted.
  while ((await backend.calls(SEARCH)).length < COACHES / PAGE_SIZE) {
    await page.mouse.wheel(0, 600);
    await page.waitForTimeout(100);
  }
  // The frames and the memory belong to the page, so both are read before the browser closes.
  const frames = await watched.jsonValue();
  const calls = (await backend.calls()).length - callsBefore;
  const memoryAfter = await megabytesUsed(devTools);
  await close();

  console.log(`Through ${COACHES} results, on a processor slowed ${SLOWDOWN} times:`);
  // The extra 0 covers a run without long frames, for which Math.max would return -Infinity.
  console.log(
    `  ${frames.length} frames over 50 ms, the longest ${Math.round(Math.max(0, ...frames))} ms`,
  );
  console.log(`  memory: ${memoryBefore} before, ${memoryAfter} after`);
  console.log(`  ${calls} requests`);
}

main().catch((error: unknown) => giveUp(String(error)));
