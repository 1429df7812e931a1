import type { Page } from '@playwright/test';

import { readBuildSettings } from '../../config/buildSettings';
import { SAMPLE_PASSWORD, type Person } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';

const BACKEND_KEY = readBuildSettings().TARNOVA_BACKEND_KEY;

/** Fills and submits the sign-in screen, which must be open. */
export async function signIn(page: Page, person: Person, { auth } = enCatalog): Promise<void> {
  await page.getByRole('textbox', { name: auth.emailAddress }).fill(person.email);
  await page.getByRole('textbox', { name: auth.password }).fill(SAMPLE_PASSWORD);
  await page.getByRole('button', { name: auth.emailPasswordContinue, exact: true }).click();
}

/** Opens the app at a path for somebody who is already signed in on this device. */
export async function openSignedIn(page: Page, { email }: Person, path = '/'): Promise<void> {
  // Storage needs a page of the app's origin, and this one does not start the app.
  await page.goto('/metadata.json');
  await page.evaluate(
    async ({ apikey, ...credentials }) => {
      const response = await fetch('/auth/v1/token?grant_type=password', {
        method: 'POST',
        headers: { apikey, 'content-type': 'application/json' },
        body: JSON.stringify(credentials),
      });
      const grant = await response.json();
      if (!response.ok) throw new Error(`${credentials.email} could not sign in: ${grant.msg}`);
      const session = JSON.stringify(grant);
      localStorage.setItem(`sb-${location.hostname.split('.')[0]}-auth-token`, session);
    },
    { apikey: BACKEND_KEY, email, password: SAMPLE_PASSWORD },
  );
  await page.goto(path);
}
