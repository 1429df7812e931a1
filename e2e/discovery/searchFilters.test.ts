import type { Page } from '@playwright/test';

import { cardsOf, nameOf, readCards } from '../support/coachCards';
import { expect, test } from '../support/test';

// Prices are in yen here, and the window is high enough for every coach at once.
test.use({ locale: 'en-JP', viewport: { width: 390, height: 14_000 } });

/** Not a number while the coach names no price. */
const priceOf = (card: string) => Number(/¥([\d,]+)/.exec(card)?.[1]?.replaceAll(',', ''));
const ratingOf = (card: string) => Number(/^\d\.\d$/m.exec(card)?.[0] ?? 0);
const says = (pattern: RegExp) => (card: string) => pattern.test(card);
const takesFour = (card: string) =>
  card.includes('Pending') ? undefined : /Group price · [1-4]-[4-9] riders/.test(card);

/** The cards of a search up to its end, which are as many as it says. */
async function allCards(page: Page): Promise<string[]> {
  const end = page.getByText('You have reached the end of the list.');
  const loadMore = page.getByRole('button', { name: 'Load more' });
  // There is nothing to scroll here, and a list may or may not go on by itself.
  await expect(async () => {
    if (!(await end.isVisible())) await loadMore.click({ timeout: 500 });
    await expect(end).toBeVisible({ timeout: 50 });
  }).toPass({ intervals: [50] });
  const summary = await page.getByRole('button', { name: /^Results for/ }).innerText();
  await expect(cardsOf(page)).toHaveCount(Number(/(\d+) coaches/.exec(summary)?.[1]));
  return readCards(page);
}

/** Changes the search with a press, and reads what it finds then. */
async function cardsAfter(page: Page, press: () => Promise<void>): Promise<string[]> {
  const before = await cardsOf(page).first().elementHandle();
  await press();
  await before?.waitForElementState('hidden');
  return allCards(page);
}

const choose = (page: Page, name: string | RegExp) =>
  page.getByRole('radio', { name, exact: true }).click();

/** How a filter is set, and whether a card fits it; no answer where the card does not tell. */
type Filter = [(page: Page) => Promise<void>, (card: string) => boolean | undefined];

const FILTERS: Record<string, Filter> = {
  keyword: [(page) => page.getByRole('textbox').fill('whistler'), says(/Whistler/)],
  riders: [(page) => choose(page, '4'), takesFour],
  sport: [(page) => choose(page, 'Snowboard'), says(/^(Ski & s|S)nowboard$/m)],
  language: [(page) => page.getByRole('checkbox', { name: '繁體中文' }).click(), says(/繁體中文/)],
  level: [(page) => choose(page, 'Level 3'), says(/^Level 3$/m)],
  'lowest price': [(page) => choose(page, '¥15k'), (card) => priceOf(card) >= 15_000],
  'price preset': [
    (page) => choose(page, /Comfort ¥9k-¥12k/),
    (card) => priceOf(card) >= 9_000 && priceOf(card) <= 12_000,
  ],
};

for (const [name, [set, fits]] of Object.entries(FILTERS)) {
  test(`the filter by ${name} leaves the coaches who fit, as many as it promises`, async ({
    page,
  }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'View results' }).click();
    const everybody = await allCards(page);
    await page.getByRole('button', { name: 'Narrow results' }).click();
    await set(page);
    const apply = page.getByRole('button', { name: /^View \d+ coaches/ });
    await expect(apply).not.toHaveText(`View ${everybody.length} coaches`);
    const promise = await apply.innerText();

    const found = await cardsAfter(page, () => apply.click());
    expect(promise).toBe(`View ${found.length} coaches`);
    expect(found.filter((card) => fits(card) === false)).toEqual([]);
    expect(found.map(nameOf)).toEqual(expect.arrayContaining(everybody.filter(fits).map(nameOf)));
  });
}

test('each order holds through all pages, and loses nobody', async ({ page }) => {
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
