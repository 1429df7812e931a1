import type { Page } from '@playwright/test';

import { SAMPLE_PASSWORD, type Person } from '../../local-backend/data/people';

/** Fills the sign-in screen, which must be showing, and sends it. */
export async function signIn(page: Page, person: Person): Promise<void> {
  await page.getByRole('textbox', { name: 'Email address' }).fill(person.email);
  await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
}
