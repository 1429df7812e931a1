import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { expect, type Locator, type Page } from '@playwright/test';

import type { Application } from '../../local-backend/data/coaches/applications';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { button } from './buttons';
import { signInScreen } from './signInScreen';
import type { TestBackend } from './TestBackend';

export const APPLICATION = '/account/coach/onboarding';
export const DRAFT_CALL = '/api/mobile/coach/onboarding/draft';
export const PRESIGN_CALL = '/api/mobile/coach/onboarding/assets/presign';

export const photo = (number: number) => ({
  name: `photo-${number}.png`,
  mimeType: 'image/png',
  buffer: readFileSync(join(__dirname, `../../assets/avatars/skier-0${number}.png`)),
});

export const applicationOf = (backend: TestBackend, { email }: { email: string }) =>
  backend.get<Application>(`applications/${email}`);

/** Approves the submitted application or, with a note, rejects it. */
export const review = (backend: TestBackend, { email }: { email: string }, note?: string) =>
  backend.post(`applications/${email}`, { note });

/** Registers a coach by e-mail, confirms the link, and opens the workspace. */
export async function registerAsCoach(
  page: Page,
  backend: TestBackend,
  { email }: { email: string },
  catalog = enCatalog,
) {
  const { texts, open, press, field, chooseRoleAndAgree } = signInScreen(page, catalog);
  await open(texts.loginByEmail);
  await press(texts.registerNow);
  await field(texts.emailAddress).fill(email);
  await field(texts.emailAddress).press('Enter');
  await field(texts.password).fill('fresh snow');
  await chooseRoleAndAgree(texts.roleCoach);
  await press(texts.completeRegistration);
  await expect(page.getByText(texts.registrationEmailSent)).toBeVisible();
  const site = await page.context().newPage();
  await site.goto((await backend.outbox(email)).at(-1)?.link ?? '');
  await site.close();
  await field(texts.password).fill('fresh snow');
  await field(texts.password).press('Enter');
  await page.getByRole('tab', { name: catalog.tabs.workspace }).click();
}

/** The controls of the workspace by their names, in the coach's language. */
export function workspace(page: Page, { coachLaunch: texts, agreement } = enCatalog) {
  const field = (name: string) => page.getByRole('textbox', { name, exact: true });
  const choice = (role: 'radio' | 'checkbox', name: string) =>
    page.getByRole(role, { name: new RegExp(`^${name}(?! &)`) }).first();
  const see = (text: string) => expect(page.getByText(text).last()).toBeVisible();
  const seeHeading = (name: string) =>
    expect(page.getByRole('heading', { name, exact: true }).first()).toBeVisible();
  const row = (name: string) => page.getByRole('group', { name, exact: true });

  async function pick(opener: Locator, ...photos: ReturnType<typeof photo>[]) {
    const chooser = page.waitForEvent('filechooser');
    await opener.click();
    await (await chooser).setFiles(photos);
  }

  return {
    texts,
    button: (name: string) => button(page, name),
    field,
    choice,
    see,
    seeHeading,
    row,
    pick,
    certificate: (number: number) => row(`${texts.certificate} ${number}`),
    addCertificate: (file: ReturnType<typeof photo>) =>
      pick(button(page, texts.addCertificate), file),

    async fillIdentity() {
      await field(texts.realName).fill('  Noah   Berg ');
      await button(page, texts.selectNationality).click();
      await field(texts.countrySearchPlaceholder).fill('swed');
      await page.getByRole('dialog').getByRole('checkbox').click();
      await choice('radio', texts.documentTypeName.passport).click();
      await field(texts.documentNumber).fill('ab  123');
      await choice('checkbox', texts.accuracyConfirmation).click();
    },

    /** Saves the current step, and waits for the next. */
    async goOnTo(step: '2' | '3') {
      await button(page, step === '2' ? texts.identityContinue : texts.next).click();
      await seeHeading(texts.stepTitle[step]);
    },

    async agree() {
      for (const name of [texts.agreement, agreement.privacyTitle, texts.riskAcceptance]) {
        await page.getByRole('checkbox', { name }).click();
      }
    },
  };
}
