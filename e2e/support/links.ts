import type { Page } from '@playwright/test';

/** Hands a link to the running app, as a phone does; going to its address would load the page anew. */
export async function sendLink(page: Page, link: string): Promise<void> {
  await page.evaluate((detail) => dispatchEvent(new CustomEvent('tarnova:link', { detail })), link);
}
