import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { button, press } from '../support/buttons';
import { cards, LOST_CONNECTION, pathOf, stored, tab, texts } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import type { TestBackend } from '../support/TestBackend';

const LISTS = [
  { side: 'learner', who: people.learner, path: '/api/mobile/orders', words: texts.list },
  { side: 'coach', who: people.coach, path: '/api/mobile/coach/orders', words: texts.coachList },
];

const searchField = (page: Page) => page.getByRole('textbox', { name: 'Search order number' });
const banner = (page: Page) => button(page, /Couldn’t get the latest status/);

/** Collects the page numbers that the app requests for one tab. */
function watchPages(page: Page, path: string, name: string): number[] {
  const requested: number[] = [];
  page.on('request', (request) => {
    const { pathname, searchParams: query } = new URL(request.url());
    if (pathname === path && query.get('tab') === name) requested.push(Number(query.get('page')));
  });
  return requested;
}

async function scrollUntil(page: Page, reached: () => boolean | Promise<boolean>) {
  await expect(async () => {
    await page.getByTestId('orders-list').evaluate((list) => list.scrollBy(0, 2_000));
    expect(await reached()).toBe(true);
  }).toPass({ intervals: [100], timeout: 20_000 });
}

/** Checks that the list requests nothing while nobody scrolls. */
async function expectNoMoreRequests(page: Page, requested: number[]) {
  const count = requested.length;
  await page.clock.runFor(1_500);
  expect(requested).toHaveLength(count);
}

const groupOrder = (backend: TestBackend) =>
  stored(backend, { id: sampleOrderId('confirmedGroup') });

for (const { side, who, path, words } of LISTS) {
  test(`the ${side}'s list pages, searches and filters`, async ({ page, backend, picture }) => {
    const requested = watchPages(page, path, 'completed');
    await openSignedIn(page, who, '/orders');
    await expect(tab(page, 'To do')).toHaveAttribute('aria-selected', 'true');
    await expect(cards(page).first()).toBeVisible();
    await picture('to do');
    await tab(page, 'Completed').click();
    await scrollUntil(page, () => requested.includes(3));
    expect(requested).toEqual([1, 2, 3]);

    await tab(page, 'All orders').click();
    const { number } = await groupOrder(backend);
    await searchField(page).fill(` ${number.replace('TN', 'ＴＮ')} `);
    await searchField(page).press('Enter');
    await expect(cards(page)).toHaveCount(1);
    await picture('found');

    // Only a coach's search stays active when the tab changes.
    await tab(page, 'Closed').click();
    if (side === 'coach') {
      await expect(page.getByText(words.emptyTitle)).toBeVisible();
      await press(page, 'Clear search');
    }
    await expect(searchField(page)).toBeEmpty();
    await expect(cards(page).first()).toBeVisible();
    await picture('closed');

    await tab(page, 'Upcoming').click();
    await press(page, 'Filter');
    await page.getByRole('radio', { name: 'Group lessons' }).click();
    await expect(cards(page)).toHaveCount(1);
    await cards(page).click();
    await expect(page.getByText('Group lesson', { exact: true })).toBeVisible();
  });

  test.describe(() => {
    test.use({ expectedErrors: LOST_CONNECTION });

    test(`a lost connection in the ${side}'s list shows the banner`, async ({
      page,
      backend,
      picture,
    }) => {
      const requested = watchPages(page, path, 'completed');
      await page.clock.install();
      await openSignedIn(page, who, '/orders');
      await expect(cards(page).first()).toBeVisible();
      await tab(page, 'Completed').click();
      await expect(cards(page).first()).toContainText('Completed');
      await backend.plan({ path, lose: 'request', times: 2 });
      await scrollUntil(page, () => requested.includes(2));
      await expect(banner(page)).toBeVisible();
      await expectNoMoreRequests(page, requested);
      await picture('banner');

      // The app sends no requests to a failing service for half a minute, and then retries by itself.
      await page.clock.fastForward(31_000);
      await expect(banner(page)).toBeHidden();
      await cards(page).first().scrollIntoViewIfNeeded();
      await scrollUntil(page, () => requested.includes(3));
    });
  });
}

test('a new order while the list is paging begins the list again', async ({ page, backend }) => {
  const requested = watchPages(page, '/api/mobile/orders', 'all');
  await page.clock.install();
  await openSignedIn(page, people.learner, '/orders');
  await expect(cards(page).first()).toBeVisible();
  await tab(page, 'All orders').click();
  await expect(cards(page).first()).toContainText('Awaiting payment');
  await backend.placeOrder({ upTo: 'accepted' });
  await scrollUntil(page, () => requested.includes(2));
  await expect(cards(page).first()).toContainText('Confirmed');
  await expect(banner(page)).toBeHidden();
});

test('another learner cannot open the order, and has an empty list', async ({ page, picture }) => {
  await openSignedIn(page, people.secondLearner, pathOf({ id: sampleOrderId('confirmed') }));
  await expect(page.getByText('Order not found.')).toBeVisible();
  await page.getByRole('button', { name: /back/i }).click();
  await expect(tab(page, 'In progress')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText(texts.list.emptyTitle)).toBeVisible();
  await picture('empty');
  await press(page, 'Find a coach');
  await expect(page.getByRole('heading', { name: /Where would you like/ })).toBeVisible();
});
