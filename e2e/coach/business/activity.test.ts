/*
 * Checks the coach's list of wallet entries under hurried use and without a connection. A ledger
 * request is held back while "Load more" is pressed, so refreshing and paging overlap, and the
 * rows are then counted against the learner's completed orders with this coach. Afterwards the
 * network is cut, and the rows and balances already loaded have to remain.
 */
import type { Route } from '@playwright/test';

import { people } from '../../../local-backend/data/people';
import { expect, test } from '../../support/test';
import { WalletPage } from '../../support/WalletPage';

const LEDGER = '/api/mobile/coach/wallet/ledger';

// Tall enough for the list to render all its rows.
test.use({ viewport: { width: 390, height: 2000 } });

test('each row is shown once, however often "Load more" is pressed, and stays visible offline', async ({
  page,
  backend,
  context,
  expectedErrors,
}) => {
  expectedErrors.push(/net::ERR_/);
  const wallet = new WalletPage(page);
  const { texts } = wallet;
  const loadMore = wallet.button(texts.loadMore);
  // Both clicks run inside one call in the page, so no response can arrive between them.
  const pressTwice = () =>
    loadMore.evaluate((button: HTMLElement) => {
      button.click();
      button.click();
    });
  const incomes = page.getByText(texts.ledger.order_income, { exact: true });
  const orders = await backend.ordersOf(people.learner);
  const settled = orders.filter(
    ({ coachId, status }) => coachId === people.coach.id && status === 'completed',
  );
  await wallet.open(people.coach);
  const onFirstPage = await incomes.count();

  // Must be registered before the refresh. The promise yields the held request, which stays
  // unanswered until continue() is called; times: 1 lets later ledger requests through.
  const delayed = new Promise<Route>(
    (resolve) => void page.route(`**${LEDGER}?*`, resolve, { times: 1 }),
  );
  await wallet.refresh();
  const refreshing = await delayed;
  await pressTwice();
  await refreshing.continue();
  await expect(wallet.button('Refresh')).toHaveAttribute('aria-busy', 'false');
  await expect.poll(() => incomes.count()).toBeGreaterThan(onFirstPage);
  await expect(loadMore).toBeEnabled();
  await pressTwice();
  await expect(loadMore).toBeHidden();
  await expect(incomes).toHaveCount(settled.length);
  await expect(page.getByText(texts.ledgerWithdrawalPaid)).toHaveCount(1);
  // Four clicks may lead to no more than two requests with a cursor, one for each pair.
  expect((await backend.calls(LEDGER)).filter(({ query }) => /cursor/.test(query))).toHaveLength(2);

  const balances = await wallet.balances();
  await context.setOffline(true);
  await wallet.refresh();
  await expect(wallet.text(texts.offlineError)).toBeVisible();
  await expect(incomes).toHaveCount(settled.length);
  await wallet.expectBalances(balances);
  await context.setOffline(false);
  await expect(wallet.text(texts.offlineError)).toBeHidden();
  await expect(incomes).toHaveCount(settled.length);
});
