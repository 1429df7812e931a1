import type { Page } from '@playwright/test';

import { cardsOf, nameOf, readCards } from '../support/coachCards';
import { expect, test } from '../support/test';

// This locale shows prices in yen, and the window is tall enough for all coaches at once.
test.use({ locale: 'en-JP', viewport: { width: 390, height: 14_000 } });

/** NaN if the coach has not published a price. */
const priceOf = (card: string) => Number(/¥([\d,]+)/.exec(card)?.[1]?.replaceAll(',', ''));
const ratingOf = (card: string) => Number(/^\d\.\d$/m.exec(card)?.[0] ?? 0);
const matches = (pattern: RegExp) => (card: string) => pattern.test(card);
const takesFour = (card: string) =>
  card.includes('Pending') ? undefined : /Group price · [1-4]-[4-9] riders/.test(card);

/** Loads all results, checks their number against the summary, and returns the texts of their cards. */
async function allCards(page: Page): Promise<string[]> {
  const end = page.getByText('You have reached the end of the list.');
  const loadMore = page.getByRole('button', { name: 'Load more' });
  // The window is too tall to scroll, so the list may need this button to load its next page.
  await expect(async () => {
    if (!(await end.isVisible())) await loadMore.click({ timeout: 500 });
    await expect(end).toBeVisible({ timeout: 50 });
  }).toPass({ intervals: [50] });
  const summary = await page.getByRole('button', { name: /^Results for/ }).innerText();
  await expect(cardsOf(page)).toHaveCount(Number(/(\d+) coaches/.exec(summary)?.[1]));
  return readCards(page);
}

/** Changes the search, and returns the new results. */
async function cardsAfter(page: Page, press: () => Promise<void>): Promise<string[]> {
  const before = await cardsOf(page).first().elementHandle();
  await press();
  await before?.waitForElementState('hidden');
  return allCards(page);
}

const choose = (page: Page, name: string | RegExp) =>
  page.getByRole('radio', { name, exact: true }).click();

/** Sets a filter, and checks whether a card fits it: undefined if the card does not show that. */
type Filter = [(page: Page) => Promise<void>, (card: string) => boolean | undefined];

const FILTERS: Record<string, Filter> = {
  keyword: [(page) => page.getByRole('textbox').fill('whistler'), matches(/Whistler/)],
  riders: [(page) => choose(page, '4'), takesFour],
  sport: [(page) => choose(page, 'Snowboard'), matches(/^(Ski & s|S)nowboard$/m)],
  language: [
    (page) => page.getByRole('checkbox', { name: '繁體中文' }).click(),
    matches(/繁體中文/),
  ],
  level: [(page) => choose(page, 'Level 3'), matches(/^Level 3$/m)],
  'lowest price': [(page) => choose(page, '¥15k'), (card) => priceOf(card) >= 15_000],
  'price preset': [
    (page) => choose(page, /Comfort ¥9k-¥12k/),
    (card) => priceOf(card) >= 9_000 && priceOf(card) <= 12_000,
  ],
};

for (const [name, [set, fits]] of Object.entries(FILTERS)) {
  test(`the filter by ${name} returns only coaches who fit, as many as its button announces`, async ({
    page,
  }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'View results' }).click();
    const everybody = await allCards(page);
    await page.getByRole('button', { name: 'Narrow results' }).click();
    await set(page);
    const apply = page.getByRole('button', { name: /^View \d+ coaches/ });
    await expect(apply).not.toHaveText(`View ${everybody.length} coaches`);
    const announced = await apply.innerText();

    const found = await cardsAfter(page, () => apply.click());
    expect(announced).toBe(`View ${found.length} coaches`);
    expect(found.filter((card) => fits(card) === false)).toEqual([]);
    expect(found.map(nameOf)).toEqual(expect.arrayContaining(everybody.filter(fits).map(nameOf)));
  });
}

test('each sort order applies to all pages, and leaves nobody out', async ({ page }) => {
  await page.goto('/search');
  const everybody = (await allCards(page)).map(nameOf).sort();
  const orders = {
    'Lowest price': (card: string) => priceOf(card) || Number.MAX_SAFE_INTEGER,
    'Highest price': (card: string) => -priceOf(card) || 0,
    'Top rated': (card: string) => -ratingOf(card),
  };
  for (const [order, rankOf] of Object.entries(orders)) {
    await page.getByRole('button', { name: /^Sort/ }).click();
    const found = await cardsAfter(page, () => choose(page, order));
    const ranks = found.map(rankOf);
    expect(new Set(ranks).size).toBeGreaterThan(5);
    expect(ranks).toEqual(ranks.toSorted((one, other) => one - other));
    expect(found.map(nameOf).sort()).toEqual(everybody);
  }
});
