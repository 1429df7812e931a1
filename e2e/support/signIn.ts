import type { Page } from '@playwright/test';

import { readBuildSettings } from '../../config/buildSettings';
import { SAMPLE_PASSWORD, type Person } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';

const BACKEND_KEY = readBuildSettings().TARNOVA_BACKEND_KEY;

/** Fills the sign-in screen, which must be showing, and sends it. */
export async function signIn(page: Page, person: Person, { auth } = enCatalog): Promise<void> {
  await page.getByRole('textbox', { name: auth.emailAddress }).fill(person.email);
  await page.getByRole('textbox', { name: auth.password }).fill(SAMPLE_PASSWORD);
  await page.getByRole('button', { name: auth.emailPasswordContinue, exact: true }).click();
}

/** Opens the app at a path as somebody does who signed in on this device some time ago. */
export async function openSignedIn(page: Page, { email }: Person, path = '/'): Promise<void> {
  // A file of the app's origin that does not start the app.
  await page.goto('/metadata.json');
  await page.evaluate(
    async ({ apikey, ...credentials }) => {
      const answer = await fetch('/auth/v1/token?grant_type=password', {
        method: 'POST',
        headers: { apikey, 'content-type': 'application/json' },
        body: JSON.stringify(credentials),
      });
      const grant = await answer.json();
      if (!answer.ok) throw new Error(`${credentials.email} could not sign in: ${grant.msg}`);
      const session = JSON.stringify(grant);
      localStorage.setItem(`sb-${location.hostname.split('.')[0]}-auth-token`, session);
    },
    { apikey: BACKEND_KEY, email, password: SAMPLE_PASSWORD },
  );
  await page.goto(path);
}
