import { people } from '../../local-backend/data/people';
import { cardsOf } from '../support/coachCards';
import { openSignedIn, signIn } from '../support/signIn';
import { expect, test } from '../support/test';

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
  const restored = () =>
    page.evaluate(() => localStorage.getItem('tarnova:navigation-restore:v1') ?? '');
  await expect.poll(restored).toContain('ThreadList');
  await page.goto('/');
  await expect(page).toHaveURL('/app/messages');
});

test('a link to the search can set nothing but its filters', async ({ page }) => {
  await page.goto('/search?valueOf=1&pageSize=100');
  await expect(cardsOf(page).first()).toBeVisible();
});

test("a saved coach's page opens again after a reload", async ({ page }) => {
  await openSignedIn(page, people.learner, '/saved');
  await cardsOf(page).first().click();
  await expect(page).toHaveURL(/\/saved\/coaches\//);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Coach profile' })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Saved', selected: true })).toBeVisible();
});

test('a guest who signs in from a found coach keeps the results beneath', async ({ page }) => {
  await page.goto('/search?q=Hakuba');
  await cardsOf(page).first().click();
  await page.getByRole('button', { name: 'Contact coach' }).click();
  await signIn(page, people.learner);
  await expect(page.getByRole('heading', { name: 'Coach profile' })).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page).toHaveURL('/search?q=Hakuba');
});
