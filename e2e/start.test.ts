/*
 * Checks two basic paths through the app: a guest who reaches Bookings by signing in, and the
 * alerts shown when the connection is lost and restored.
 */
import { people } from '../local-backend/data/people';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

test('a guest who asks for bookings signs in and gets there', async ({ page, picture }) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Search' })).toHaveAttribute('aria-selected', 'true');
  await picture('search as a guest');

  await page.getByRole('tab', { name: 'Bookings' }).click();
  await expect(page.getByRole('heading', { name: 'Sign in or register' })).toBeVisible();
  await picture('sign-in');

  await signIn(page, people.learner);
  // Sign-in must lead to the requested tab, not back to Search where the visit began. The
  // assertion retries until the selection changes.
  await expect(page.getByRole('tab', { name: 'Bookings' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  await picture('bookings');
});

test.describe('without a connection', () => {
  test.use({ expectedErrors: [/ERR_INTERNET_DISCONNECTED/] });

  test('the app says so, and says when it is back', async ({ page, context, picture }) => {
    await page.goto('/');
    // Waiting for the tabs ensures that going offline interrupts a running app, not its first
    // load.
    await expect(page.getByRole('tablist')).toBeVisible();
    await context.setOffline(true);
    await expect(page.getByRole('alert')).toContainText('You are offline');
    await picture('offline');
    await context.setOffline(false);
    await expect(page.getByRole('alert')).toContainText('Connection restored');
  });
});
