import { people } from '../../../local-backend/data/people';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';
import { WALLET_LINK, WalletPage } from '../../support/walletPage';

const API = '/api/mobile/coach';
const HOLLOW = { status: 200, body: { ok: true, data: {} } };

for (const [call, link, shown] of [
  ['operations/bootstrap', '/', 'Hello, Kenji Mori'],
  ['wallet', WALLET_LINK, 'Available to withdraw'],
  ['reviews', '/account/coach/reviews', 'Edit response'],
] as const) {
  test(`an answer of ${call} that lacks its content is a failed load`, async ({
    page,
    backend,
  }) => {
    const wallet = new WalletPage(page);
    await backend.plan({ path: `${API}/${call}`, answer: HOLLOW });
    await openSignedIn(page, people.coach, link);
    await expect(page.getByText(wallet.catalog.state.errorBody)).toBeVisible();
    await wallet.button(wallet.catalog.common.retry).click();
    await expect(wallet.text(shown)).toBeVisible();
  });
}

test('a reply that is refused stays in its sheet', async ({ page, backend }) => {
  const wallet = new WalletPage(page);
  const texts = wallet.catalog.orders.coachReviews;
  await openSignedIn(page, people.coach, '/account/coach/reviews');
  await wallet.button(texts.editReply).first().click();
  const field = page.getByRole('textbox');
  await expect(field).not.toHaveValue('');
  await field.fill(' a ');
  await expect(wallet.button(texts.publishReply)).toBeDisabled();

  await field.fill(' See you soon ');
  const refusal = { status: 400, body: { ok: false, error: 'REPLY_BLOCKED' } };
  await backend.plan({ path: `${API}/reviews`, method: 'POST', answer: refusal });
  await wallet.button(texts.publishReply).click();
  await expect(wallet.text('Please try again in a moment. (REPLY_BLOCKED)')).toBeVisible();
  await wallet.button(texts.publishReply).click();
  await expect(page.getByRole('article').filter({ hasText: 'See you soon' })).toBeVisible();
});
