import type { Route } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { buttonWith, goBack } from '../support/buttons';
import { leaveTap, pushBrowser, sendTap } from '../support/pushBrowser';
import { openSignedIn, signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { ACCOUNT_API, bell, SETTINGS, turnPushOn } from './controls';

const BADGE = `${ACCOUNT_API}/notification-badge`;
const POINTS = { scenario: 'points.ledger_change', title: 'More points' };

test('a push marks the bell, and a tap on it opens its page and marks it as read', async ({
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

test('a tap that starts the app opens its page once, instead of the restored one', async ({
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

test('after a sign-out no push arrives, and the next user sees no data of the first', async ({
  page,
  backend,
}) => {
  await backend.reset('empty');
  const browser = await pushBrowser(page);
  await openSignedIn(page, people.learner, SETTINGS);
  await turnPushOn(page);
  await goBack(page);

  // The response with the counts for this push is delayed until the next user is signed in.
  const delayed: Route[] = [];
  await page.route(BADGE, (route) => void delayed.push(route), { times: 1 });
  await backend.notify(people.learner, POINTS);
  await expect.poll(() => delayed.length).toBe(1);
  await expect.poll(browser.tray).toEqual([POINTS.title]);
  await buttonWith(page, 'Sign out').click();
  await expect(page.getByRole('tab', { name: 'Search', selected: true })).toBeVisible();
  expect(await browser.tray()).toEqual([]);
  await page.getByRole('tab', { name: 'Bookings' }).click();

  await signIn(page, people.secondLearner);
  await page.getByRole('tab').last().click();
  await delayed[0]?.fulfill({
    json: { ok: true, data: { unreadCount: 7, messageUnreadCount: 7 } },
  });
  await backend.notify(people.learner, POINTS);
  await expect(bell(page, { withDot: false })).toBeVisible();
  await expect(page.getByRole('tab', { name: '7' })).toHaveCount(0);
  expect(await backend.pushes()).toHaveLength(1);
});

test('the app sends no requests about notifications for a guest', async ({ page }) => {
  const requested: string[] = [];
  page.on('request', (request) => requested.push(new URL(request.url()).pathname));
  await page.goto(SETTINGS);
  await expect(buttonWith(page, /^Display currency/)).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Notifications' })).toHaveCount(0);
  expect(requested.filter((path) => /push-|notification|messages/.test(path))).toEqual([]);
});
