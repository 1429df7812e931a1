import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import type { TestBackend } from '../support/backend';
import { button, press } from '../support/buttons';
import { cards, LOST_CONNECTION, pathOf, stored, tab, texts } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const LISTS = [
  { side: 'learner', who: people.learner, path: '/api/mobile/orders', words: texts.list },
  { side: 'coach', who: people.coach, path: '/api/mobile/coach/orders', words: texts.coachList },
];

const searchField = (page: Page) => page.getByRole('textbox', { name: 'Search order number' });
const banner = (page: Page) => button(page, /Couldn’t get the latest status/);

/** The pages of one tab that were asked for, in their order. */
function watchPages(page: Page, path: string, name: string): number[] {
  const asked: number[] = [];
  page.on('request', (request) => {
    const { pathname, searchParams: query } = new URL(request.url());
    if (pathname === path && query.get('tab') === name) asked.push(Number(query.get('page')));
  });
  return asked;
}

async function scrollUntil(page: Page, reached: () => boolean | Promise<boolean>) {
  await expect(async () => {
    await page.getByTestId('orders-list').evaluate((list) => list.scrollBy(0, 2_000));
    expect(await reached()).toBe(true);
  }).toPass({ intervals: [100], timeout: 20_000 });
}

/** Lets time pass without a scroll; a list that kept asking would show in it. */
async function expectNoMoreRequests(page: Page, asked: number[]) {
  const count = asked.length;
  await page.clock.runFor(1_500);
  expect(asked).toHaveLength(count);
}

const groupOrder = (backend: TestBackend) =>
  stored(backend, { id: sampleOrderId('confirmedGroup') });

for (const { side, who, path, words } of LISTS) {
  test(`the ${side}'s list pages, searches and filters`, async ({ page, backend, picture }) => {
    const asked = watchPages(page, path, 'completed');
    await openSignedIn(page, who, '/orders');
    await expect(tab(page, 'To do')).toHaveAttribute('aria-selected', 'true');
    await expect(cards(page).first()).toBeVisible();
    await picture('to do');
    await tab(page, 'Completed').click();
    await scrollUntil(page, () => asked.includes(3));
    expect(asked).toEqual([1, 2, 3]);

    await tab(page, 'All orders').click();
    const { number } = await groupOrder(backend);
    await searchField(page).fill(` ${number.replace('TN', 'ＴＮ')} `);
    await searchField(page).press('Enter');
    await expect(cards(page)).toHaveCount(1);
    await picture('found');

    // Only a coach's search goes along to another tab.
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

    test(`a lost connection in the ${side}'s list gives the banner`, async ({
      page,
      backend,
      picture,
    }) => {
      const asked = watchPages(page, path, 'completed');
      await page.clock.install();
      await openSignedIn(page, who, '/orders');
      await expect(cards(page).first()).toBeVisible();
      await tab(page, 'Completed').click();
      await expect(cards(page).first()).toContainText('Completed');
      await backend.plan({ path, lose: 'request', times: 2 });
      await scrollUntil(page, () => asked.includes(2));
      await expect(banner(page)).toBeVisible();
      await expectNoMoreRequests(page, asked);
      await picture('banner');

      // The app leaves a failing service alone for half a minute, and then asks by itself.
      await page.clock.fastForward(31_000);
      await expect(banner(page)).toBeHidden();
      await cards(page).first().scrollIntoViewIfNeeded();
      await scrollUntil(page, () => asked.includes(3));
    });
  });
}

test('a new order in mid-list gives the banner, and the list begins anew', async ({
  page,
  backend,
}) => {
  const asked = watchPages(page, '/api/mobile/orders', 'all');
  await page.clock.install();
  await openSignedIn(page, people.learner, '/orders');
  await tab(page, 'All orders').click();
  await expect(cards(page).first()).toContainText('Awaiting payment');
  await backend.placeOrder({ upTo: 'accepted' });
  await scrollUntil(page, () => asked.includes(2));
  await expect(banner(page)).toBeVisible();
  await expectNoMoreRequests(page, asked);
  await banner(page).click();
  await expect(cards(page).first()).toContainText('Confirmed');
});

test('another learner finds neither the order nor any in the list', async ({ page, picture }) => {
  await openSignedIn(page, people.secondLearner, pathOf({ id: sampleOrderId('confirmed') }));
  await expect(page.getByText('Order not found.')).toBeVisible();
  await page.getByRole('button', { name: /back/i }).click();
  await expect(tab(page, 'In progress')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText(texts.list.emptyTitle)).toBeVisible();
  await picture('empty');
  await press(page, 'Find a coach');
  await expect(page.getByRole('heading', { name: /Where would you like/ })).toBeVisible();
});
