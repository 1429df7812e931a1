import { people } from '../../local-backend/data/people';
import { cardsOf } from '../support/coachCards';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const TWO_HOURS_MS = 2 * 60 * 60 * 1000;

test.use({
  expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch|AsyncRequireError|code of a page/],
});

test('a page that is first opened offline shows an error, and loads once the connection is back', async ({
  page,
  context,
  picture,
}) => {
  await openSignedIn(page, people.learner);
  await expect(page.getByRole('button', { name: '1 rider' })).toBeVisible();
  await context.setOffline(true);
  await page.getByRole('tab', { name: 'Saved' }).click();
  await expect(page.getByText('This page could not be loaded')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('This page could not be loaded')).toBeVisible();
  await expect(page.getByRole('tablist')).toBeVisible();
  await picture('missing page');
  await context.setOffline(false);
  await expect(cardsOf(page).first()).toBeVisible();
});

test('a token that expires offline is renewed as the connection returns', async ({
  page,
  context,
}) => {
  await page.clock.install();
  await openSignedIn(page, people.learner, `/coaches/${people.coach.id}`);
  await expect(page.getByRole('heading', { name: people.coach.name })).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  const recentCoach = page.getByRole('button', { name: people.coach.name });
  await expect(recentCoach).toBeVisible();

  await context.setOffline(true);
  await expect(page.getByRole('alert')).toContainText('You are offline');
  // Makes the session two hours older. The clock must not move, because the next token has the
  // server's real time.
  await page.evaluate((ms) => {
    const key = 'sb-tarnova-auth-token';
    const session = JSON.parse(localStorage.getItem(key) ?? '');
    session.expires_at -= ms / 1000;
    localStorage.setItem(key, JSON.stringify(session));
  }, TWO_HOURS_MS);
  const refresh = page.waitForEvent('requestfailed', (request) =>
    request.url().includes('/auth/v1/token'),
  );
  await recentCoach.click();
  await expect(page.getByText('Could not load coach')).toBeVisible();
  await refresh;
  // The client has stopped retrying, and would not refresh the token for another minute.
  await page.clock.fastForward(31_000);
  await context.setOffline(false);
  await expect(page.getByRole('heading', { name: people.coach.name })).toBeVisible();
});

test('terms that failed to load offline offer a retry, and load once the connection is back', async ({
  page,
  context,
}) => {
  await page.goto('/saved');
  await page.getByRole('button', { name: 'Create account' }).click();
  await context.setOffline(true);
  await page.getByRole('button', { name: /: Terms of Service$/ }).click();
  await expect(page.getByRole('dialog').getByRole('button', { name: 'Try again' })).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('Please scroll to the bottom')).toBeVisible();
});

test('each request has its own id, including the first one', async ({ page }) => {
  const ids: (string | undefined)[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/api/')) ids.push(request.headers()['x-alpinix-request-id']);
  });
  await page.goto(`/coaches/${people.coach.id}`);
  await expect(page.getByRole('heading', { name: people.coach.name })).toBeVisible();
  const sent = ids.filter(Boolean);
  expect(sent.length).toBeGreaterThan(1);
  expect(new Set(sent).size).toBe(sent.length);
});
