// `npm run bench:start`: measures the time until the app reacts to a tap. For comparison, it
// measures a minimal app with the same libraries, which shows how much of the time they need
// themselves.
import { statSync } from 'node:fs';
import { join } from 'node:path';

import type { Browser } from '@playwright/test';

import { ORIGIN } from '../../e2e/support/browser';
import { signIn } from '../../e2e/support/signIn';
import { people } from '../../local-backend/data/people';
import { compileForPhone } from '../support/phoneBundle.mjs';
import { giveUp, ROOT } from '../support/run.mjs';
import { buildApp } from './buildApp';
import { measureStart, type Start, type Stored } from './firstTap';
import { median } from './median';
import { openSite, SLOWDOWN } from './slowPhone';

const STARTS = 9;
const MAIN_CONTROL = 'View results';
/** The duration of the start-up screen's fade, which is intended and therefore subtracted. */
const FADE_MS = 320;

/** The browser storage of a signed-in learner, without the last visited page. */
async function learnerStorage(browser: Browser): Promise<Stored> {
  const page = await browser.newPage({ locale: 'en-US' });
  await page.goto(ORIGIN);
  await page.getByRole('tab', { name: 'Bookings' }).click();
  await signIn(page, people.learner);
  await page.getByRole('tab', { name: 'Bookings', selected: true }).waitFor();
  const { cookies, origins } = await page.context().storageState();
  await page.close();
  for (const site of origins) {
    site.localStorage = site.localStorage.filter(({ name }) => !name.includes('restore'));
  }
  return { cookies, origins };
}

const middle = (starts: Start[], figure: keyof Start) =>
  median(starts.map((start) => start[figure]));

async function measureFirstTaps(): Promise<void> {
  const bare = await openSite(await buildApp('web', 'bareApp'));
  const app = await openSite(await buildApp('web', 'app'));
  const stored = await learnerStorage(app.browser);
  const cases = [
    { who: 'bare app', start: () => measureStart(bare.browser, 'A bare app'), fade: 0 },
    { who: 'guest', start: () => measureStart(app.browser, MAIN_CONTROL), fade: FADE_MS },
    { who: 'learner', start: () => measureStart(app.browser, MAIN_CONTROL, stored), fade: FADE_MS },
  ].map((testCase) => ({ ...testCase, starts: [] as Start[] }));

  // Alternate between the cases, so that other work on this machine slows all of them equally.
  for (let count = 0; count < STARTS; count += 1) {
    for (const { start, starts } of cases) starts.push(await start());
  }
  await Promise.all([bare.close(), app.close()]);

  console.log(
    `Until the first tap, on a processor slowed ${SLOWDOWN} times (median of ${STARTS}):`,
  );
  let bareTime: number | undefined;
  for (const { who, starts, fade } of cases) {
    const time = middle(starts, 'milliseconds') - fade;
    bareTime ??= time;
    const figures = [
      `${Math.round(time)} ms`,
      `${(time / bareTime).toFixed(2)} ×`,
      `${Math.round(middle(starts, 'scriptBytes') / 1000)} kB of scripts`,
      `${middle(starts, 'requests')} requests`,
    ];
    console.log(`  ${who.padEnd(10)}${figures.map((figure) => figure.padStart(12)).join('  ')}`);
  }
}

async function bytecodeSize(name: 'app' | 'bareApp'): Promise<number> {
  const folder = await buildApp('android', name);
  const { ok, output } = await compileForPhone(folder, { asRelease: true });
  if (!ok) giveUp(output);
  return statSync(join(ROOT, folder, 'index.android.bundle.hbc')).size;
}

async function measureBytecode(): Promise<void> {
  const [bare, app] = await Promise.all([bytecodeSize('bareApp'), bytecodeSize('app')]);
  const [bareText, appText] = [bare, app].map((size) => `${(size / 1e6).toFixed(1)} MB`);
  console.log(
    `A release's bytecode: ${appText}, beside ${bareText} (${(app / bare).toFixed(2)} ×)`,
  );
}

async function main(): Promise<void> {
  await measureFirstTaps();
  await measureBytecode();
}

main().catch((error: unknown) => giveUp(String(error)));
