/*
 * Tests the way from the search form to the result list and back, in each supported language for
 * the main path and in English for the rest. The list loads further coaches while it is scrolled,
 * so scrollUntil gathers names along the way, and their number is compared with the total in the
 * summary button. Other tests take the connection away, repeat a recent search or use only the
 * keyboard.
 */
import type { Locator, Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { fill } from '../../src/i18n/fill';
import { button } from '../support/buttons';
import { cardsOf, nameOf, readCards } from '../support/coachCards';
import { LANGUAGES } from '../support/languages';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';

const END = 'You have reached the end of the list.';

for (const [locale, catalog] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale });

    test('a guest finds a fitting coach, and keeps the results when signing in', async ({
      page,
      picture,
    }) => {
      const { search: texts } = catalog;
      // Only the start of a name is typed, so the resort has to come from a suggestion: 'nise'
      // must offer Niseko United.
      const [typed, resort] = locale === 'en-US' ? ['nise', 'Niseko United'] : ['二世', '二世谷'];
      const language = '简体中文';
      // Matches the start of a label only, because many buttons continue with a current value or a
      // count.
      const choice = (start: string) => button(page, new RegExp(`^${start}`));
      const choose = (name: string) => page.getByRole('radio', { name, exact: true }).click();
      const cards = cardsOf(page, catalog);
      await page.goto('/');
      await page.getByRole('textbox', { name: texts.keywordLabel }).fill(typed);
      await choice(resort).click();
      await choice(texts.quickRidersTitle).click();
      await choose(`2 ${texts.ridersShort}`);
      await picture('search');
      await choice(texts.viewResults).click();
      await expect(cards.first()).toContainText(resort);
      await picture('results');

      await choice(texts.sortAction).click();
      await choose(texts.sortPriceAsc);
      await choice(texts.filterAction).click();
      await choose(texts.sportDouble);
      await page.getByRole('checkbox', { name: language }).click();
      await picture('filters');
      // The catalog text is a plural, so for a count of 1 the English 'coaches' is turned into
      // 'coach'. Where that word does not occur, the replacement changes nothing.
      await choice(fill(texts.viewCoachCount, { count: 1 }).replace('coaches', 'coach')).click();
      await expect(cards).toHaveCount(1);
      await expect(cards).toContainText(fill(texts.matchReasonLanguageSpecific, { language }));

      await choice(texts.saveCoach).click();
      await signIn(page, people.learner, catalog);
      // The single card is still there after the sign-in, so sport and language were not reset.
      await expect(cards).toHaveCount(1);
      await choice(texts.saveCoach).click();
      await expect(page.getByText(texts.savedToast)).toBeVisible();
      await picture('saved');

      // The coach's page knows that the search was for two riders, and shows the price per person.
      await cards.click();
      await expect(choice(texts.detailBookLesson)).toBeEnabled();
      const unit = page.getByText(texts.pricePerPersonHour.trim(), { exact: true });
      await expect(unit).toBeInViewport();
      await picture('coach');
    });
  });
}

/** Scrolls down until the check passes, and collects the names of all coaches on the way. */
async function scrollUntil(page: Page, seen: Set<string>, check: () => Promise<void> | void) {
  // The set keeps each name once, however often the same card is read between two scroll steps.
  const look = async () => {
    for (const card of await readCards(page)) seen.add(nameOf(card));
  };
  // Wheel events go to whatever lies under the pointer, so it has to rest on the list before the
  // first turn.
  await page.mouse.move(200, 400);
  await expect(async () => {
    await look();
    await page.mouse.wheel(0, 600);
    await check();
  }).toPass({ intervals: [50] });
  // The check can pass right after a turn of the wheel that brought in new cards, so these are
  // read once more.
  await look();
}

/**
 * The short timeout hands control back to the scroll loop quickly. With the default one, each
 * failed look would hold up the next turn of the wheel.
 */
const shows = (goal: Locator) => () => expect(goal).toBeInViewport({ timeout: 50 });

const expectTotal = (page: Page, total: number) =>
  expect(page.getByRole('button', { name: `Results for ${total} coaches` })).toHaveCount(1);

test('the list contains every coach once, and keeps its position while a coach is open', async ({
  page,
}) => {
  const cards = cardsOf(page);
  // Simulates a browser that is too busy to run idle callbacks.
  await page.addInitScript('window.requestIdleCallback = () => 1');
  await page.goto('/search?sort=price_asc');
  await expect(cards.first()).toBeVisible();

  const seen = new Set<string>();
  await scrollUntil(page, seen, shows(page.getByText(END)));
  // A coach who is missing, or whose place is taken by a repeated one, makes the set smaller than
  // the announced total.
  await expectTotal(page, seen.size);

  const last = cards.last();
  const name = nameOf(await last.innerText());
  await last.click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await page.goBack();
  // The locator is evaluated anew after going back, so the list must again reach as far as before
  // and stand at the same place.
  await expect(last).toBeInViewport();
});

test('a search without results offers to clear a filter, or to return to the form', async ({
  page,
  picture,
}) => {
  await page.goto('/search?q=Whistler&minPrice=900000');
  await expect(page.getByRole('heading', { name: 'No coaches found' })).toBeVisible();
  await picture('nobody');
  // Removes only the price limit. The destination stays, so the results must still be in Whistler.
  await page.getByRole('button', { name: 'Clear price range' }).click();
  await expect(cardsOf(page).first()).toContainText('Whistler');

  await page.goto('/search?q=Atlantis');
  await page.getByRole('button', { name: 'Try another destination' }).click();
  await expect(page.getByRole('button', { name: 'View results' })).toBeVisible();
});

test('a coach who is suggested by name is found, and so is everybody after clearing the search', async ({
  page,
}) => {
  // He teaches no piste lessons, which the form suggests.
  const coach = cardsOf(page).filter({ hasText: 'Ben Whitaker' });
  await page.goto('/');
  await page.getByRole('textbox').fill('Ben W');
  await page.getByRole('button', { name: 'Ben Whitaker' }).click();
  await page.getByRole('button', { name: 'View results' }).click();
  await expect(coach).toBeVisible();
  await page.getByRole('button', { name: 'Narrow results' }).click();
  await page.getByRole('button', { name: 'Clear', exact: true }).click();
  // 31 is the number of all sample coaches, so neither the name nor the suggested kind of lesson
  // limits the search any longer.
  await expectTotal(page, 31);
});

test.describe('without a connection', () => {
  test.use({ expectedErrors: [/ERR_INTERNET_DISCONNECTED/] });

  test('a changed search shows an error, and loads once the connection is back', async ({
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
    // A failed request must not look like a search that found nobody.
    await expect(page.getByText('0 coaches')).toHaveCount(0);
    await picture('offline');
    await context.setOffline(false);
    // Nothing is pressed after the connection returns, so the app has to try again by itself.
    await expect(cardsOf(page).first()).toBeVisible();
  });

  test('a list keeps its position, and continues there once the connection is back', async ({
    page,
    context,
    picture,
  }) => {
    const loadMore = page.getByRole('button', { name: 'Load more' });
    const seen = new Set<string>();
    await page.goto('/search');
    await expect(cardsOf(page).first()).toBeVisible();
    // Stops after more than ten names, well before the end of the list, so that there is something
    // left to load once the connection is gone.
    await scrollUntil(page, seen, () => expect(seen.size).toBeGreaterThan(10));

    await context.setOffline(true);
    await scrollUntil(page, seen, shows(loadMore));
    // Scrolling offline reveals only what had already arrived, 20 coaches, and then the button for
    // loading more.
    expect(seen.size).toBe(20);
    // A set keeps the order of insertion, so this is the coach seen last. The locator uses the
    // name because the last card would be a different one as soon as more are loaded.
    const last = page.getByRole('button', { name: [...seen].at(-1) ?? '' });
    await picture('end');

    await context.setOffline(false);
    // Waits for a card that was not seen before, which shows that loading went on without a press
    // on the button.
    await expect
      .poll(async () => (await readCards(page)).some((card) => !seen.has(nameOf(card))))
      .toBe(true);
    await expect(last).toBeInViewport();

    await scrollUntil(page, seen, shows(page.getByText(END)));
    await expectTotal(page, seen.size);
  });
});

test('a recent search is repeated unchanged, whatever the form contains', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: enCatalog.search.viewResults }).click();
  await expect(cardsOf(page).first()).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await page.getByRole('textbox').fill('Hakuba');
  // This is the entry of the recent search, which had no destination. It must not pick up the
  // 'Hakuba' just typed.
  await page.getByRole('button', { name: 'Any destination', exact: true }).click();
  // The dots stand for one character of any kind, so the kind of space inside 'Any date' and '1
  // rider' does not matter.
  await expect(
    page.getByRole('button', { name: /Any destination · Any.date · 1.rider$/ }),
  ).toBeVisible();
});

test('with the keyboard, "Apply" comes right after the last day of a trip', async ({ page }) => {
  // Finds days by the weekday in their label, as in 'Monday, '. Counting starts at 0, so the trip
  // runs from the third day found to the fifth.
  const days = page.getByRole('dialog').getByRole('button', { name: /day, / });
  await page.goto('/');
  await button(page, /^When do you want/).press('Enter');
  await days.nth(2).press('Enter');
  // The first day leaves the focus where it is, so that the last day can be chosen next. Only the
  // second choice moves it on to "Apply".
  await expect(days.nth(2)).toBeFocused();
  await days.nth(4).press('Enter');
  await expect(button(page, 'Apply')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(button(page, /^When do you want/)).not.toContainText('Any date');
});
