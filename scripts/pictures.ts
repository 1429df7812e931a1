// `npm run pictures`: takes the screenshots for the README.
import { join } from 'node:path';

import type { Browser, Page } from '@playwright/test';

import { chooseTime, leaveDetails, turnMonths } from '../e2e/support/booking';
import { ORIGIN } from '../e2e/support/browser';
import { openSignedIn } from '../e2e/support/signIn';
import { people, type Person } from '../local-backend/data/people';
import { sampleOrderId } from '../local-backend/data/sampleOrderIds';
import { buildApp } from './bench/buildApp';
import { openSite } from './bench/slowPhone';
import { installChromium } from './support/chromium.mjs';
import { giveUp } from './support/run.mjs';

const STRIP = join(__dirname, '..', 'docs', 'screens.jpg');
const PHONE = { width: 390, height: 844 };
/**
 * Each picture is scaled to 234/390 = 0.6 of the phone's width, so its 844 pixels of height become
 * about 506.
 */
const SHOWN_WIDTH = 234;

const { learner, coach } = people;

/**
 * The text that `SCREENS` expects for the booking page is awaited only after these steps.
 */
async function chooseLesson(page: Page): Promise<void> {
  await leaveDetails(page);
  await turnMonths(page, 1);
  await chooseTime(page, 0);
}

/**
 * The account, the page that it opens, a text that appears when the page is complete, and steps to
 * do first.
 */
type Screen = [who: Person, path: string, sign: RegExp, prepare?: (page: Page) => Promise<void>];

/**
 * The order here is the order from left to right in the strip.
 */
const SCREENS: Screen[] = [
  [learner, '/', /Where would you like/],
  [learner, `/coaches/${coach.id}`, /Book lesson/],
  [learner, `/booking/${coach.id}`, /45,000/, chooseLesson],
  [learner, `/orders/${sampleOrderId('confirmed')}`, /Niseko/],
  [coach, '/coach/schedule', /Mia Carter/],
  [coach, '/account/coach/wallet', /¥\d/],
];

async function pictureOf(browser: Browser, [who, path, sign, prepare]: Screen) {
  const device = { viewport: PHONE, locale: 'en-JP', reducedMotion: 'reduce' } as const;
  const page = await browser.newPage({ ...device, baseURL: ORIGIN });
  await openSignedIn(page, who, path);
  await prepare?.(page);
  // `first` takes the first match in the page, so without the filter it could pick a hidden one
  // and wait until the time limit.
  await page.getByText(sign).filter({ visible: true }).first().waitFor();
  // There is no event for the last picture of a page, so wait a moment.
  await page.waitForTimeout(2000);
  // Without options a screenshot is a PNG, which the data address in `main` relies on.
  return (await page.screenshot()).toString('base64');
}

async function main(): Promise<void> {
  const { ok, output } = await installChromium();
  if (!ok) giveUp(output);
  const { browser, close } = await openSite(await buildApp('web', 'app'));
  let images = '';
  for (const screen of SCREENS) {
    images += `<img src="data:image/png;base64,${await pictureOf(browser, screen)}">`;
  }
  // Six pictures need 6 × 234 + 5 × 14 + 2 × 18 = 1510 pixels across and about 542 down, so the
  // strip fits this window. Check this sum again when adding a screen.
  const strip = await browser.newPage({ viewport: { width: 1600, height: 600 } });
  await strip.setContent(`<style>
    body { margin: 0 }
    main { display: inline-flex; gap: 14px; padding: 18px; background: #1e3a8a }
    img { width: ${SHOWN_WIDTH}px; border-radius: 14px }
  </style><main>${images}</main>`);
  // Playwright takes the format from the `.jpg` ending, and `quality` applies to JPEG but not to
  // PNG.
  await strip.locator('main').screenshot({ path: STRIP, quality: 85 });
  await close();
}

void main();
