import type { Page } from '@playwright/test';

import { people } from '../local-backend/data/people';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const cardsOf = (page: Page) => page.getByRole('button', { name: /Details$/ });

test('a guest finds a fitting coach, and keeps the results when signing in', async ({
  page,
  picture,
}) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const cards = cardsOf(page);
  await page.goto('/');
  await page.getByRole('textbox', { name: 'Keyword or resort' }).fill('nise');
  await button(/^Niseko United/).click();
  await button(/^How many riders/).click();
  await page.getByRole('radio', { name: '2 riders' }).click();
  await picture('search');
  await button('View results').click();
  await expect(cards.first()).toContainText('Niseko United');
  await picture('results');

  await button(/^Sort/).click();
  await page.getByRole('radio', { name: 'Lowest price' }).click();
  await button('Narrow results').click();
  await page.getByRole('radio', { name: 'Ski', exact: true }).click();
  await page.getByRole('checkbox', { name: '简体中文' }).click();
  await picture('filters');
  await button(/^View 1 coaches/).click();
  await expect(cards).toHaveCount(1);
  await expect(cards).toContainText('Supports 简体中文 lessons');

  await button('Save coach').click();
  await signIn(page, people.learner);
  await expect(cards).toHaveCount(1);
  await button('Save coach').click();
  await expect(page.getByText('Coach saved.')).toBeVisible();
  await picture('saved');
});

test('the list gives every coach once, and keeps its place while a coach is looked at', async ({
  page,
}) => {
  const cards = cardsOf(page);
  const nameOf = (text: string) => text.split('\n')[0] ?? '';
  // As in a browser that is too busy to ever find a quiet moment.
  await page.addInitScript('window.requestIdleCallback = () => 1');
  await page.goto('/search?sort=price_asc');
  await expect(cards.first()).toBeVisible();

  const seen = new Set<string>();
  const look = async () => {
    // A card that leaves the list meanwhile tells its text without line breaks.
    const texts = await cards.evaluateAll((shown) =>
      shown.flatMap((card) => (card.isConnected ? (card as HTMLElement).innerText : [])),
    );
    for (const text of texts) seen.add(nameOf(text));
  };
  await page.mouse.move(200, 400);
  await expect(async () => {
    await look();
    await page.mouse.wheel(0, 600);
    await expect(page.getByText('You have reached the end of the list.')).toBeInViewport({
      timeout: 50,
    });
  }).toPass({ intervals: [50] });
  await look();
  await expect(page.getByRole('button', { name: `Results for ${seen.size} coaches` })).toHaveCount(
    1,
  );

  const last = cards.last();
  const name = nameOf(await last.innerText());
  await last.click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await page.goBack();
  await expect(last).toBeInViewport();
});

test('a search that finds nobody leads on to coaches, and back to the form', async ({
  page,
  picture,
}) => {
  await page.goto('/search?q=Whistler&minPrice=900000');
  await expect(page.getByRole('heading', { name: 'No coaches found' })).toBeVisible();
  await picture('nobody');
  await page.getByRole('button', { name: 'Clear price range' }).click();
  await expect(cardsOf(page).first()).toContainText('Whistler');

  await page.goto('/search?q=Atlantis');
  await page.getByRole('button', { name: 'Try another destination' }).click();
  await expect(page.getByRole('button', { name: 'View results' })).toBeVisible();
});

test.describe('without a connection', () => {
  test.use({ expectedErrors: [/ERR_INTERNET_DISCONNECTED/] });

  test('a changed search says so, and finds its coaches when it is back', async ({
    page,
    context,
    picture,
  }) => {
    await page.goto('/search');
    await expect(cardsOf(page).first()).toBeVisible();
    await context.setOffline(true);
    await page.getByRole('button', { name: /^Sort/ }).click();
    await page.getByRole('radio', { name: 'Top rated' }).click();
    await expect(page.getByText('Could not load coaches')).toBeVisible();
    await expect(page.getByText('0 coaches')).toHaveCount(0);
    await picture('offline');
    await context.setOffline(false);
    await expect(cardsOf(page).first()).toBeVisible();
  });
});
