/*
 * Checks where the app leads when it is opened by an address instead of from its start page. A
 * linked page must have a sensible page beneath it for the Back button, an order must ask a guest
 * to sign in first, and a later visit must resume at the last tab.
 */
import { people } from '../local-backend/data/people';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const ORDER = '/orders/11111111-1111-4111-8111-111111111111';

test('a linked page has the first page of its tab beneath it', async ({ page, picture }) => {
  await page.goto('/coaches/11111111-1111-4111-8111-111111111111');
  await expect(page.getByRole('heading', { name: 'Coach profile' })).toBeVisible();
  await picture('coach');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Tarnova' })).toBeVisible();
  await expect(page).toHaveURL('/');
});

test('a guest signs in for a linked order and finds it above the others', async ({ page }) => {
  await page.goto(ORDER);
  await expect(page.getByRole('heading', { name: 'Sign in or register' })).toBeVisible();
  await signIn(page, people.learner);
  // The order that was asked for opens directly after the sign-in, and Back then leads to the list
  // of orders.
  await expect(page.getByRole('heading', { name: 'Order details' })).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page).toHaveURL('/app/orders');
});

test('a guest who does not want to sign in can go on searching', async ({ page }) => {
  await page.goto(ORDER);
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page.getByRole('tab', { name: 'Search' })).toHaveAttribute('aria-selected', 'true');
});

test('the app opens again where the user left it', async ({ page }) => {
  await page.goto(ORDER);
  await signIn(page, people.learner);
  await page.getByRole('tab', { name: 'Messages' }).click();
  // Gives an empty string until the app has stored something, so the poll below has text to search
  // from the start.
  const restored = () =>
    page.evaluate(() => localStorage.getItem('tarnova:navigation-restore:v1') ?? '');
  // Waits until the new tab has been written to storage. Loading the page earlier could restore
  // the previous place.
  await expect.poll(restored).toContain('ThreadList');
  await page.goto('/');
  await expect(page).toHaveURL('/app/messages');
});
