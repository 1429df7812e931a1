import type { Page } from '@playwright/test';

/** Sends a link to the running app, as a phone does. `page.goto` would reload the page instead. */
export async function sendLink(page: Page, link: string): Promise<void> {
  await page.evaluate((detail) => dispatchEvent(new CustomEvent('tarnova:link', { detail })), link);
}
