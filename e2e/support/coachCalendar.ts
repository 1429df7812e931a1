import type { Page } from '@playwright/test';

import { addDaysToDateKey } from '../../src/domain/dateKeys';
import { dateKeyInTimezone } from '../../src/domain/zonedTime';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { button } from './buttons';
import type { TestBackend } from './TestBackend';

export const PRICING = '/account/coach/pricing';
export const EDITOR = '/account/coach/availability';
export const SCHEDULE = '/coach/schedule';
export const BATCH = '/api/mobile/coach/availability/batch';

export const dayInJapan = (daysAhead: number) =>
  addDaysToDateKey(dateKeyInTimezone(Date.now(), 'Asia/Tokyo'), daysAhead);

export const statusesOf = async (backend: TestBackend, path: string) =>
  (await backend.calls(path)).map(({ status }) => status);

/** Publishes the given price or, without one, the editor's. The price editor must be open. */
export async function publishPrice(page: Page, price?: string, { coachLaunch } = enCatalog) {
  if (price) await page.getByRole('textbox', { name: coachLaunch.hourlyPrice }).fill(price);
  await button(page, coachLaunch.savePricing).click();
  await page.getByText(coachLaunch.pricingSaved).waitFor();
}
