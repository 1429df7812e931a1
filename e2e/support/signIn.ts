import type { Page } from '@playwright/test';

import { SAMPLE_PASSWORD, type Person } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';

/** Fills the sign-in screen, which must be showing, and sends it. */
export async function signIn(page: Page, person: Person, { auth } = enCatalog): Promise<void> {
  await page.getByRole('textbox', { name: auth.emailAddress }).fill(person.email);
  await page.getByRole('textbox', { name: auth.password }).fill(SAMPLE_PASSWORD);
  await page.getByRole('button', { name: auth.emailPasswordContinue, exact: true }).click();
}
