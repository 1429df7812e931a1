/*
 * Pages through long lists on a metered phone, which records the cost of two pages of each. Each
 * list starts from a quit app, so pages opened earlier are not mounted and add nothing to its
 * cost. A page counts as loaded once scrolling or tapping has led to a request and the phone has
 * come to rest.
 */
import type { TestBackend } from '../../../e2e/support/TestBackend';
import type { MeteredPhone } from './MeteredPhone';
import { conversationPath } from './rounds';

const SHORT_WAIT_MS = 70;

/** Measures the third page of a list and a late one, which should cost the same. */
async function pageThrough(
  phone: MeteredPhone,
  name: string,
  pages: number,
  loadMore: () => Promise<void>,
) {
  const { requests } = phone.device.network;
  async function nextPage(): Promise<void> {
    requests.length = 0;
    for (let tries = 0; requests.length === 0; tries += 1) {
      // This allows 51 attempts, because one scroll may stop short while rows are still being
      // added.
      if (tries > 50) throw new Error(`No further page of ${name} is asked for.`);
      await loadMore();
      await phone.rest(SHORT_WAIT_MS);
    }
  }
  for (let page = 2; page <= pages; page += 1) {
    if (page === 3 || page === pages) {
      // After nextPage's short rests, work of the previous page may be pending, and it would be
      // charged to this one.
      await phone.rest();
      await phone.measure(`page ${page} of ${name}`, nextPage);
    } else await nextPage();
  }
}

async function openAlone(phone: MeteredPhone, path: string): Promise<void> {
  phone.quit();
  await phone.open(`tarnova://${path}`);
  await phone.rest();
}

export async function learnerLists(phone: MeteredPhone, backend: TestBackend): Promise<void> {
  const scroll = () => phone.scrollToEnd();
  await openAlone(phone, 'search');
  await pageThrough(phone, 'results', 30, scroll);
  await openAlone(phone, 'orders');
  await phone.tap(/^All orders/);
  await phone.rest();
  await pageThrough(phone, 'bookings', 20, scroll);
  await openAlone(phone, await conversationPath(backend));
  await pageThrough(phone, 'messages', 33, scroll);
}

export async function coachLists(phone: MeteredPhone): Promise<void> {
  await openAlone(phone, 'app/coach/wallet');
  await pageThrough(phone, 'the ledger', 25, async () => {
    await phone.scrollToEnd();
    if (phone.texts().includes('Load more')) await phone.tap('Load more');
  });
}
