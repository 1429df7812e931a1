import { readFile } from 'node:fs/promises';

import type { Page } from '@playwright/test';

import type { Person } from '../../local-backend/data/people';
import { DAY_MS } from '../../src/domain/durations';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { doubleTap, button } from '../support/buttons';
import { cardsOf } from '../support/coachCards';
import { expectStatus, pathOf, sentTo, stored } from '../support/orderPage';
import { openSignedIn, signIn } from '../support/signIn';
import { signInScreen } from '../support/signInScreen';
import { expect, test } from '../support/test';
import type { TestBackend } from '../support/TestBackend';
import {
  coach,
  d,
  expectText,
  field,
  lastCode,
  learner,
  otherThan,
  placeOrder,
  row,
  SETTINGS,
} from './accountPages';

const CONFIRM = '/api/account-deletion/confirm';

const openDeletion = (page: Page) => row(page, 'Delete account').click();
const blocker = (page: Page) => page.getByRole('button', { name: d.activeOrders });
const expectSignedOut = (page: Page) =>
  expect(page.getByRole('tab', { name: 'Search', selected: true })).toBeVisible();

async function enterCode(page: Page, backend: TestBackend, { email }: Person): Promise<string> {
  await doubleTap(button(page, d.continue));
  const code = await lastCode(backend, email);
  await field(page, d.code).fill(code);
  return code;
}

async function confirm(page: Page): Promise<void> {
  await doubleTap(button(page, d.delete));
  await doubleTap(button(page, d.confirm));
}

async function searchNiseko(page: Page): Promise<void> {
  await field(page, enCatalog.search.keywordLabel).fill('nise');
  await row(page, 'Niseko United').click();
  await row(page, enCatalog.search.viewResults).click();
  await expect(cardsOf(page).first()).toBeVisible();
}

/** The coach does not respond in time, so the order is cancelled and refunded. */
async function settle(backend: TestBackend, order: { id: string }): Promise<void> {
  await backend.moveClock({ aheadMs: 12 * DAY_MS });
  await backend.moveClock({ aheadMs: DAY_MS });
  expect((await stored(backend, order, learner)).status).toBe('refunded');
}

test.use({ expectedErrors: [/net::ERR_|Failed to fetch/] });

test('nobody with an open order can delete their account; afterwards the learner exports and deletes', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  test.slow();
  const order = await placeOrder(backend);
  await openSignedIn(page, learner, SETTINGS);
  const other = await secondPerson(coach, { path: SETTINGS });
  for (const side of [page, other]) {
    await openDeletion(side);
    await blocker(side).scrollIntoViewIfNeeded();
    await expect(button(side, d.continue)).toBeHidden();
    await picture('blocked', side);
    await blocker(side).click();
    await expectText(side, side === page ? coach.name : learner.name);
  }

  await settle(backend, order);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await row(page, 'Settings').click();
  await openDeletion(page);
  await expectText(page, d.ready);
  const download = page.waitForEvent('download');
  await doubleTap(button(page, d.exportData));
  const exported = JSON.parse(await readFile(await (await download).path(), 'utf8'));
  expect(exported.orders).toMatchObject([{ number: order.number }]);
  await expect(button(page, d.shareAgain)).toBeVisible();
  await picture('exported');

  await page.getByRole('radio', { name: 'Privacy' }).click();
  const code = await enterCode(page, backend, learner);
  await field(page, d.code).fill(otherThan(code));
  await confirm(page);
  await expectText(page, d.otpError);
  await picture('wrong code');
  await field(page, d.code).fill(code);
  await confirm(page);
  await expectSignedOut(page);
  expect(await sentTo(backend, '/api/mobile/account/deletion/export-link')).toBe(1);
  expect(await sentTo(backend, '/api/account-deletion/otp')).toBe(1);
  expect(await sentTo(backend, CONFIRM)).toBe(2);

  await signInScreen(page).openFromProfile();
  await signIn(page, learner);
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(field(page, enCatalog.auth.password)).toBeVisible();
  await other.goto(pathOf(order));
  await expectStatus(other, 'Refunded');
});

test('an order placed between code and confirmation blocks the deletion', async ({
  page,
  backend,
}) => {
  await openSignedIn(page, coach, SETTINGS);
  await openDeletion(page);
  await enterCode(page, backend, coach);
  await placeOrder(backend);
  await confirm(page);
  await expect(blocker(page)).toBeInViewport();
  await expect(page.getByText(d.genericError)).toBeHidden();
});

test('after a lost response a coach is signed out only if the account and its search result are gone', async ({
  page,
  backend,
  secondPerson,
}) => {
  const order = await placeOrder(backend);
  await settle(backend, order);
  const other = await secondPerson(learner);
  await searchNiseko(other);
  await expect(cardsOf(other).filter({ hasText: coach.name })).toBeVisible();
  await openSignedIn(page, coach, SETTINGS);
  await openDeletion(page);
  await backend.plan({ path: '/api/account-deletion/otp', lose: 'response' });
  await button(page, d.continue).click();
  await expectText(page, d.sendError);
  await enterCode(page, backend, coach);

  await backend.plan({ path: CONFIRM, lose: 'request' });
  await confirm(page);
  await expectText(page, d.genericError);
  await backend.plan({ path: CONFIRM, lose: 'response' });
  await confirm(page);
  await expectSignedOut(page);

  await searchNiseko(page);
  await expect(cardsOf(page).filter({ hasText: coach.name })).toBeHidden();
  await other.goto(pathOf(order));
  await expectStatus(other, 'Refunded');
  await expectText(other, coach.name);
});
