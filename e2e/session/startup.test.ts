/*
 * Drives the app in a browser through the ways it can start: as a guest, with a stored session,
 * after a release policy arrives, with a late language file, and without a connection. Tests that
 * need a server failure or a special response register it through `backend.plan` before the load
 * that triggers the call. They then judge the outcome by which tab is selected or which heading,
 * dialog or alert appears.
 */
import type { Page } from '@playwright/test';

import { people, type Person } from '../../local-backend/data/people';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';

const IDENTITY = '/rest/v1/rpc/release112_get_mobile_account_identity';
const LATER = 2 * 60 * 60 * 1000;

/**
 * `selected` is part of the query, so a visible match proves the tab is current, and a hidden one
 * means it is unselected or gone.
 */
const openTab = (page: Page, name: string) => page.getByRole('tab', { name, selected: true });

async function expectTabs(page: Page, names: string[]) {
  const tabs = page.getByRole('tablist').last().getByRole('tab');
  // With a list, `toContainText` accepts extra elements between or after the matches, so a sixth
  // tab would pass here. The count below rules that out.
  await expect(tabs).toContainText(names);
  await expect(tabs).toHaveCount(names.length);
}

/**
 * Entering through Bookings as a guest brings up the sign-in form. It also makes Bookings the page
 * a learner returns to, which later reloads can tell apart from the default Search.
 */
async function signInFromBookings(page: Page, person: Person) {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Bookings' }).click();
  await signIn(page, person);
}

/** Opens the app without a stored page to return to. */
async function openWithoutStoredPage(page: Page) {
  // An init script runs before the page's own scripts on every later load, so the entry is gone
  // before the app can read it.
  await page.addInitScript(() => localStorage.removeItem('tarnova:navigation-restore:v1'));
  await page.goto('/');
}

test('a guest who asks for bookings signs in and gets there', async ({ page, picture }) => {
  await page.goto('/');
  await expect(openTab(page, 'Search')).toBeVisible();
  await picture('search as a guest');

  await page.getByRole('tab', { name: 'Bookings' }).click();
  await expect(page.getByRole('heading', { name: 'Sign in or register' })).toBeVisible();
  await picture('sign-in');

  await signIn(page, people.learner);
  await expect(openTab(page, 'Bookings')).toBeVisible();
  await picture('bookings');
});

const LEARNER_TABS = ['Search', 'Saved', 'Bookings', 'Messages', 'Profile'];
const STARTS = [
  { person: people.learner, names: LEARNER_TABS },
  { person: people.admin, names: LEARNER_TABS },
  { person: people.coach, names: ['Workspace', 'Schedule', 'Orders', 'Messages', 'Profile'] },
];

for (const { person, names } of STARTS) {
  // Playwright rejects duplicate titles within a file, so each person in `STARTS` needs a distinct
  // `note`.
  test(`${person.note} starts on the first of their own tabs`, async ({ page, picture }) => {
    await signInFromBookings(page, person);
    await expectTabs(page, names);
    // Sign-in began at Bookings, and a stored page could reopen there. Dropping it shows the
    // default, such as Workspace for the coach.
    await openWithoutStoredPage(page);
    await expectTabs(page, names);
    await expect(openTab(page, names[0] ?? '')).toBeVisible();
    await picture('start');
  });
}

test('a returning learner can use the app although the server does not return the role', async ({
  page,
  backend,
}) => {
  await signInFromBookings(page, people.learner);
  await expect(openTab(page, 'Bookings')).toBeVisible();
  // Planned only after the first sign-in, so that one still receives the role. The failures hit
  // the calls made after the reload.
  await backend.plan({ path: IDENTITY, times: 3, respond: { status: 500, body: {} } });
  await page.reload();
  await expect(openTab(page, 'Bookings')).toBeVisible();
});

test('an account without a role can try again and sign out', async ({ page, picture }) => {
  await signInFromBookings(page, people.withoutRole);
  const alert = page.getByRole('alert');
  await expect(alert).toContainText('This account can’t be used');
  await picture('no role');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(alert).toContainText('This account can’t be used');
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(openTab(page, 'Search')).toBeVisible();
  // The reload shows that signing out also ended the stored session, not just the current view.
  await page.reload();
  await expect(openTab(page, 'Search')).toBeVisible();
});

test('an expired session is refreshed, or ends when the server rejects it', async ({
  page,
  backend,
}) => {
  // The clock must be installed before the first load, so that the page uses the controlled time
  // from the start.
  await page.clock.install();
  await signInFromBookings(page, people.learner);
  await expect(openTab(page, 'Bookings')).toBeVisible();

  // `setSystemTime` changes the date without firing timers, so the reload is what confronts the
  // app with the two-hour jump.
  await page.clock.setSystemTime(Date.now() + LATER);
  await page.reload();
  await expect(openTab(page, 'Bookings')).toBeVisible();

  const body = { code: 'refresh_token_not_found', message: 'Invalid Refresh Token' };
  // Registered after the first refresh has succeeded, so only the second expiry meets the
  // rejection.
  await backend.plan({ path: '/auth/v1/token', times: 9, respond: { status: 400, body } });
  // `Date.now()` is the test process's real time, unaffected by the page's clock. The page
  // therefore moves from two to about four hours ahead, past the session just refreshed.
  await page.clock.setSystemTime(Date.now() + 2 * LATER);
  await page.goto('/');
  await expect(openTab(page, 'Search')).toBeVisible();
});

test.describe('with a newer version released', () => {
  // Only `minimumVersion` decides between the two outcomes: 9.0.0 blocks the tested build, while
  // 1.0.0 leaves it usable and merely recommends 9.0.0.
  const released = (minimumVersion: string, delayMs = 0) => ({
    path: '/api/mobile/app-version',
    delayMs,
    respond: {
      status: 200,
      body: {
        enforce: true,
        releaseStage: 'released',
        releaseNotes: { en: 'Faster search.' },
        android: {
          storeUrl: 'https://play.google.com/store/apps/details?id=com.tarnova.app',
          minimumVersion,
          latestVersion: '9.0.0',
        },
      },
    },
  });

  test('an outdated version must be updated', async ({ page, backend, picture }) => {
    await backend.plan(released('9.0.0'));
    await page.goto('/');
    await expect(page.getByRole('heading', { name: 'Update required' })).toBeVisible();
    await expect(page.getByText('Tarnova 9.0.0 or later is required to continue.')).toBeVisible();
    await picture('required');
  });

  test('on a slow line, the app starts before it learns that it must be updated', async ({
    page,
    backend,
  }) => {
    await page.goto('/');
    await expect(openTab(page, 'Search')).toBeVisible();
    // The delay of 4.5 seconds keeps the policy pending while Search is checked after the reload;
    // the update screen must then replace the tabs.
    await backend.plan(released('9.0.0', 4_500));
    await page.reload();
    await expect(openTab(page, 'Search')).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Update required' })).toBeVisible();
    await expect(openTab(page, 'Search')).toBeHidden();
  });

  test('a newer version is recommended once', async ({ page, backend, picture }) => {
    await backend.plan(released('1.0.0'));
    await page.goto('/');
    await expect(page.getByRole('dialog')).toContainText('Faster search.');
    await picture('recommended');
    await page.getByRole('button', { name: 'Later' }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
    await expect(openTab(page, 'Search')).toBeVisible();
  });
});

test('a start without a release policy can be retried', async ({ page, backend, picture }) => {
  // The plan covers two calls. Later ones get the backend's normal response, which lets the retry
  // succeed.
  await backend.plan({
    path: '/api/mobile/app-version',
    times: 2,
    respond: { status: 500, body: {} },
  });
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Version check unavailable' })).toBeVisible();
  await picture('unavailable');
  await page.getByRole('button', { name: 'Retry version check' }).click();
  await expect(openTab(page, 'Search')).toBeVisible();
});

test('the app starts by itself once a slow language file has loaded', async ({ page, picture }) => {
  let arrive = () => {};
  // The executor runs at once, so `arrive` already holds `resolve` when the route handler starts
  // waiting.
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route(/\/en-\w+\.js$/, async (route) => {
    await arrival;
    await route.continue();
  });
  await page.goto('/');
  await expect(page.getByRole('alert')).toContainText('Language could not be loaded');
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();
  await picture('language');
  // Releases the held file without pressing "Try again", so the start that follows is the app's
  // own doing.
  arrive();
  await expect(openTab(page, 'Search')).toBeVisible();
});

test.describe('without a connection', () => {
  test.use({ expectedErrors: [/ERR_INTERNET_DISCONNECTED/] });

  test('the app says that it is offline, and when the connection is back', async ({
    page,
    context,
    picture,
  }) => {
    await page.goto('/');
    // The app must have loaded before the connection is cut, or the page itself could fail to
    // load.
    await expect(page.getByRole('tablist')).toBeVisible();
    await context.setOffline(true);
    await expect(page.getByRole('alert')).toContainText('You are offline');
    await picture('offline');
    await context.setOffline(false);
    await expect(page.getByRole('alert')).toContainText('Connection restored');
  });
});
