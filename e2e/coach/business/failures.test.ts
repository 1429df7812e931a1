/*
 * Checks that a failed load or save is shown as a failure and loses nothing. Faults are planned on
 * the local backend for particular paths, and the screens are then used until the fault is spent
 * and a retry succeeds. The cases cover responses without content, lists that must not pass for
 * empty ones, an account that must not be stored twice, and a reply whose draft must survive.
 */
import { people } from '../../../local-backend/data/people';
import { beginAccount, fillAccountAbroad, IBAN } from '../../support/payoutAccountForms';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';
import { WALLET_LINK, WalletPage } from '../../support/WalletPage';

const API = '/api/mobile/coach';
/**
 * Reports success with status 200 but carries none of the expected fields, so a check of the
 * status or of "ok" alone would let it through.
 */
const WITHOUT_CONTENT = { status: 200, body: { ok: true, data: {} } };

// Each row holds the call to spoil, the page that depends on it and a text that appears once its
// content has arrived.
for (const [call, link, shown] of [
  ['operations/bootstrap', '/', 'Hello, Kenji Mori'],
  ['wallet', WALLET_LINK, 'Available to withdraw'],
  ['reviews', '/account/coach/reviews', 'Edit response'],
] as const) {
  test(`a response of ${call} without its content is shown as an error, until the connection is back`, async ({
    page,
    context,
    backend,
    expectedErrors,
  }) => {
    expectedErrors.push(/net::ERR_/);
    const wallet = new WalletPage(page);
    // Planned before signing in, because the page makes this call as it opens.
    await backend.plan({ path: `${API}/${call}`, respond: WITHOUT_CONTENT });
    await openSignedIn(page, people.coach, link);
    await expect(page.getByText(wallet.catalog.state.errorBody)).toBeVisible();
    // Nothing is pressed here: going offline and back online has to be enough to make the page
    // load again.
    await context.setOffline(true);
    await context.setOffline(false);
    await expect(wallet.text(shown)).toBeVisible();
  });
}

test('accounts and pickup times that failed to load are not shown as empty', async ({
  page,
  backend,
  picture,
}) => {
  const wallet = new WalletPage(page);
  const { texts } = wallet;
  const sheet = page.getByRole('dialog');
  const retry = wallet.button(wallet.catalog.common.retry, sheet);
  // Two empty answers keep the accounts missing beyond the first load, so that the withdrawal
  // sheet meets the failure as well.
  await backend.plan({ path: `${API}/payout-accounts`, times: 2, respond: WITHOUT_CONTENT });
  await backend.plan({ path: `${API}/cash-withdrawals/options`, respond: WITHOUT_CONTENT });
  await backend.plan({ path: `${API}/wallet/ledger`, respond: WITHOUT_CONTENT });
  await wallet.open(people.coach);
  await expect(wallet.text(texts.partialError)).toBeVisible();
  await expect(wallet.text(texts.emptyLedger)).toBeHidden();
  await wallet.openTab('accounts');
  await expect(page.getByRole('button', { name: texts.addAccount })).toBeVisible();
  // "No accounts" would be a false statement here, as the list is unknown rather than empty.
  await expect(wallet.text(texts.noAccounts)).toBeHidden();

  await wallet.fillWithdrawal('9000');
  await expect(retry).toBeVisible();
  await picture('no accounts');
  await retry.click();
  await expect(wallet.button(texts.reviewWithdrawal)).toBeEnabled();
  await sheet.getByRole('radio', { name: texts.cashPickup }).click();
  // The same locator now finds another button: the first retry fetched the accounts, this one
  // fetches the pickup times.
  await retry.click();
  await wallet.submit();
  await expect(wallet.text(texts.cashScheduled)).toBeVisible();
});

test('an account whose response was lost is stored once', async ({
  page,
  backend,
  expectedErrors,
  picture,
}) => {
  expectedErrors.push(/net::ERR_/);
  const wallet = new WalletPage(page);
  const { texts } = wallet;
  const { common } = wallet.catalog;
  const retry = wallet.button(common.retry, page.getByRole('dialog'));
  await wallet.open(people.coach);
  await wallet.openTab('accounts');
  // Both faults are planned after the tab is opened, to leave them for the form. It needs two
  // retries: one before the holder's name is filled in and one in the list of banks.
  await backend.plan({ path: `${API}/payout-accounts`, respond: WITHOUT_CONTENT });
  await backend.plan({ path: `${API}/profile`, respond: { status: 400, body: { ok: false } } });
  await page.getByRole('button', { name: texts.addAccount }).click();
  await retry.click();
  await expect(wallet.field(texts.accountHolderBankRecord)).not.toHaveValue('');
  await wallet.button(texts.chooseBank).click();
  await expect(retry).toBeVisible();
  await picture('no banks');
  await retry.click();
  await page.getByRole('radio', { name: 'みずほ銀行' }).click();

  await beginAccount(page, wallet, '🇩🇪');
  await fillAccountAbroad(wallet, { bank: 'Commerzbank', swift: 'COBADEFF', number: IBAN });
  // Limited to POST, so the reads of the same path still work. The account is stored although the
  // page gets no answer, and sending it again must not add a second one.
  await backend.plan({ path: `${API}/payout-accounts`, method: 'POST', lose: 'response' });
  await wallet.button(texts.save).click();
  await expect(page.getByRole('group', { name: 'Commerzbank' })).toHaveCount(1);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a reply is kept when its sheet is closed or the server rejects it', async ({
  page,
  backend,
}) => {
  const wallet = new WalletPage(page);
  const texts = wallet.catalog.orders.coachReviews;
  await openSignedIn(page, people.coach, '/account/coach/reviews');
  await wallet.button(texts.editReply).first().click();
  const field = page.getByRole('textbox');
  // Waits for the existing reply to be in the field, so that it cannot overwrite the text typed
  // next.
  await expect(field).not.toHaveValue('');
  // Three characters long, but one without the spaces around it, which is too short to publish.
  await field.fill(' a ');
  await expect(wallet.button(texts.publishReply)).toBeDisabled();

  await field.fill(' See you soon ');
  // A tap beside the sheet.
  await page.mouse.click(200, 80);
  await expect(field).toBeHidden();
  await wallet.button(texts.editReply).first().click();
  // The draft comes back exactly as typed, including its outer spaces.
  await expect(field).toHaveValue(' See you soon ');
  const refusal = { status: 400, body: { ok: false, error: 'REPLY_BLOCKED' } };
  await backend.plan({ path: `${API}/reviews`, method: 'POST', respond: refusal });
  await wallet.button(texts.publishReply).click();
  await expect(wallet.text('Please try again in a moment. (REPLY_BLOCKED)')).toBeVisible();
  // Pressed again without typing, so the reply can only appear below if the rejection left the
  // text in the field.
  await wallet.button(texts.publishReply).click();
  await expect(page.getByRole('article').filter({ hasText: 'See you soon' })).toBeVisible();
});
