// `npm run bench:search`: measures how smoothly the results of a search through 5,000 coaches
// scroll on a slow phone.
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

/** Records the duration of each frame from now on that takes longer than 50 ms. */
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
    // Pictures that the page has cached load from "blob:" addresses, so they are not counted.
    if (request.url().startsWith(ORIGIN)) requests += 1;
    // Only requests for further pages of the list contain a cursor.
    if (!request.postData()?.includes('"p_cursor":"')) return;
    coaches += PAGE_SIZE;
    lastPageAt = Date.now();
  });
  const devTools = await page.context().newCDPSession(page);
  const memoryBefore = await megabytesUsed(devTools);
  const watched = await watchLongFrames(page);
  await page.mouse.move(200, 400);
  // The next page is requested when the last loaded results are reached.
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
  // The number of long frames varies by chance. Their total delay is what people notice.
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
