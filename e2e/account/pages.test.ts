import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { en as c } from '../../src/account/copy/en';
import { en as d } from '../../src/account/deletion/copy/en';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const button = (page: Page, name: string) => page.getByRole('button', { name });

test('a learner changes name and e-mail, and is asked before leaving unsaved', async ({
  page,
  backend,
  picture,
}) => {
  await openSignedIn(page, people.learner, '/app/account');
  await expect(page.getByText(people.learner.name)).toBeVisible();
  await picture('home');
  await button(page, 'Edit profile').click();
  await page.getByRole('textbox', { name: c.displayName }).fill('Mia Snow');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await button(page, c.stay).last().click();
  await picture('profile');
  await button(page, c.save).click();
  await expect(page.getByText(c.saved)).toBeVisible();

  await button(page, `${c.email} ${c.verified}`).click();
  await page.getByRole('textbox', { name: c.newEmail }).fill('snow@example.com');
  await button(page, c.sendCode).click();
  const field = page.getByRole('textbox', { name: c.verificationCode });
  await expect(field).toBeVisible();
  const [sent] = await backend.outbox('snow@example.com');
  await field.fill(sent?.code ?? '');
  await picture('code');
  await button(page, c.verifyAndSave).click();
  await expect(page.getByText(c.contactUpdated)).toBeVisible();
  await expect(button(page, `${c.email} ${c.verified}`)).toContainText('snow@example.com');
});

test('points and invites show, and open orders stand in the way of deletion', async ({
  page,
  picture,
}) => {
  await openSignedIn(page, people.learner, '/app/account/points');
  await expect(page.getByText(c.earnTitle)).toBeVisible();
  await picture('points');
  await page.goto('/app/invite');
  await expect(page.getByText('Hannah Vogel')).toBeVisible();
  await picture('invites');
  await page.goto('/account/settings');
  await button(page, 'Delete account').click();
  await button(page, d.activeOrders).click();
  await expect(page.getByRole('tab', { name: 'Bookings', selected: true })).toBeVisible();
});

test('a learner with nothing to settle deletes the account with a code', async ({
  page,
  backend,
  picture,
}) => {
  await backend.reset('empty');
  await openSignedIn(page, people.learner, '/account/settings');
  await button(page, 'Delete account').click();
  await button(page, d.continue).click();
  const field = page.getByRole('textbox', { name: d.code });
  await expect(field).toBeVisible();
  const [sent] = await backend.outbox(people.learner.email);
  await field.fill(sent?.code ?? '');
  await picture('code');
  await button(page, d.delete).click();
  await button(page, d.confirm).click();
  await expect(page.getByRole('tab', { name: 'Search', selected: true })).toBeVisible();
});
