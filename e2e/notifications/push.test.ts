import type { Route } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { goBack } from '../support/buttons';
import { leaveTap, pushBrowser, sendTap } from '../support/pushBrowser';
import { openSignedIn, signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { ACCOUNT_API, bell, button, SETTINGS, turnPushOn } from './controls';

const BADGE = `${ACCOUNT_API}/notification-badge`;
const POINTS = { scenario: 'points.ledger_change', title: 'More points' };

test('a push shows and lights the bell; its tap opens its page and reads it', async ({
  page,
  backend,
}) => {
  await backend.reset('empty');
  const browser = await pushBrowser(page);
  await openSignedIn(page, people.learner, SETTINGS);
  await turnPushOn(page);
  await goBack(page);
  await expect(bell(page, { withDot: false })).toBeVisible();

  await backend.notify(people.learner, POINTS);
  await expect(bell(page, { withDot: true })).toBeVisible();
  await browser.click(POINTS.title);
  await expect(page).toHaveURL('/app/account/points');
  await goBack(page);
  await expect(bell(page, { withDot: false })).toBeVisible();
});

test('a tap that waits at the start wins over the restored page, and opens once', async ({
  page,
  backend,
}) => {
  const restored = () => page.evaluate(() => localStorage.getItem('tarnova:navigation-restore:v1'));
  const tap = { id: 'launch', data: { ...POINTS, notificationId: 'some' } };
  await openSignedIn(page, people.learner);
  await page.getByRole('tab', { name: 'Saved' }).click();
  await expect.poll(restored).toContain('SavedList');

  await leaveTap(page, tap);
  await page.goto('/');
  await expect(page).toHaveURL('/app/account/points');
  await page.getByRole('tab', { name: 'Bookings' }).click();
  await sendTap(page, tap);
  await expect.poll(restored).toContain('OrdersList');
  await page.goto('/');
  await expect(page).toHaveURL('/app/orders');
  expect((await backend.calls(BADGE)).filter(({ method }) => method === 'POST')).toHaveLength(1);

  await sendTap(page, { id: 'without data' });
  await expect(page).toHaveURL(/notifications\/detail/);
});

test('after signing out no push comes, and the next account sees nothing of the first', async ({
  page,
  backend,
}) => {
  await backend.reset('empty');
  const browser = await pushBrowser(page);
  await openSignedIn(page, people.learner, SETTINGS);
  await turnPushOn(page);
  await goBack(page);

  // The counts that this push asks for come only when the next account is there.
  const held: Route[] = [];
  await page.route(BADGE, (route) => void held.push(route), { times: 1 });
  await backend.notify(people.learner, POINTS);
  await expect.poll(() => held.length).toBe(1);
  await expect.poll(browser.tray).toEqual([POINTS.title]);
  await button(page, 'Sign out').click();
  await expect(page.getByRole('tab', { name: 'Search', selected: true })).toBeVisible();
  expect(await browser.tray()).toEqual([]);
  await page.getByRole('tab', { name: 'Bookings' }).click();

  await signIn(page, people.secondLearner);
  await page.getByRole('tab').last().click();
  await held[0]?.fulfill({ json: { ok: true, data: { unreadCount: 7, messageUnreadCount: 7 } } });
  await backend.notify(people.learner, POINTS);
  await expect(bell(page, { withDot: false })).toBeVisible();
  await expect(page.getByRole('tab', { name: '7' })).toHaveCount(0);
  expect(await backend.pushes()).toHaveLength(1);
});

test('a guest asks for nothing of all this', async ({ page }) => {
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.goto(SETTINGS);
  await expect(button(page, /^Display currency/)).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Notifications' })).toHaveCount(0);
  expect(asked.filter((path) => /push-|notification|messages/.test(path))).toEqual([]);
});
