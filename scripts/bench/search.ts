// `npm run bench:search`: how the results of a search through 5,000 coaches scroll on a slow phone.
import type { Browser, CDPSession, Page } from '@playwright/test';

import { ORIGIN } from '../../e2e/support/browser';
import { giveUp } from '../support/run.mjs';
import { buildApp } from './buildApp';
import { median } from './median';
import { openSite, openSlowPage, SLOWDOWN } from './slowPhone';

const COACHES = 300;
const RUNS = 3;
const LONG_FRAME_MS = 50;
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

async function megabytesUsed(devTools: CDPSession): Promise<number> {
  await devTools.send('HeapProfiler.collectGarbage');
  const { usedSize } = await devTools.send('Runtime.getHeapUsage');
  return usedSize / 1e6;
}

async function scrollThrough(browser: Browser) {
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
  await page.close();
  // How many frames pass the mark is chance; how far they pass it in all is what people feel.
  const lateMs = frames.reduce((sum, duration) => sum + duration - LONG_FRAME_MS, 0);
  return { lateMs, longestMs: Math.max(0, ...frames), memoryBefore, memoryAfter, requests };
}

type Run = Awaited<ReturnType<typeof scrollThrough>>;

async function main(): Promise<void> {
  const { backend, browser, close } = await openSite(await buildApp('web', 'app'));
  await backend.reset('crowd');
  const runs: Run[] = [];
  while (runs.length < RUNS) runs.push(await scrollThrough(browser));
  await close();

  const middle = (figure: keyof Run, digits = 0) =>
    median(runs.map((run) => run[figure])).toFixed(digits);
  const each = runs.map(({ lateMs }) => Math.round(lateMs)).join(', ');
  console.log(
    `Through ${COACHES} results, on a processor slowed ${SLOWDOWN} times (median of ${RUNS}):`,
  );
  console.log(`  frames' time above ${LONG_FRAME_MS} ms: ${middle('lateMs')} ms in all (${each})`);
  console.log(`  the longest frame: ${middle('longestMs')} ms`);
  console.log(
    `  memory: ${middle('memoryBefore', 1)} MB before, ${middle('memoryAfter', 1)} MB after`,
  );
  console.log(`  ${middle('requests')} requests`);
}

main().catch((error: unknown) => giveUp(String(error)));
