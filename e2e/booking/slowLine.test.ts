/*
 * Runs a first visit, from the start page to a paid booking, with every backend response held
 * back.
 */
import { people } from '../../local-backend/data/people';
import { bookAndPay } from '../support/booking';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { theOnePaidOrder } from './newOrders';

/**
 * The patterns cover the app's own calls, sign-in and direct data access.
 */
const SERVICES = ['/api/*', '/auth/v1/*', '/rest/v1/*'];

test('with four seconds for each response, somebody opens the app for the first time, signs in, books and pays', async ({
  page,
  backend,
}) => {
  test.setTimeout(180_000);
  // A thousand uses per pattern are meant to outlast the test, so that no later request becomes
  // fast.
  for (const path of SERVICES) await backend.plan({ path, times: 1000, delayMs: 4_000 });

  await page.goto('/');
  await page.getByRole('tab', { name: 'Bookings' }).click();
  await signIn(page, people.learner);
  await expect(page.getByRole('tab', { name: 'Bookings', selected: true })).toBeVisible();
  await page.goto(`/booking/${people.coach.id}`);
  await bookAndPay(page);
  await theOnePaidOrder(backend);
});
