import { people } from '../../../local-backend/data/people';
import { DAY_MS } from '../../../src/domain/durations';
import { LANGUAGES } from '../../support/languages';
import { beginAccount, fillAccountAbroad, IBAN } from '../../support/payoutAccountForms';
import { expect, test } from '../../support/test';
import { decide, newWithdrawals, WalletPage } from '../../support/WalletPage';

for (const [locale, catalog] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: locale === 'zh-CN' ? 390 : 320, height: 844 } });
    const texts = catalog.coachWallet;

    test('a coach adds an account, and euros are frozen, returned after a rejection, and paid', async ({
      page,
      backend,
      picture,
    }) => {
      const [wallet, coach] = [new WalletPage(page, catalog), people.coachAbroad];
      await wallet.open(coach);
      const { available } = await wallet.balances();
      await picture('no account');
      await wallet.button(texts.addAccount).click();
      await beginAccount(page, wallet, '🇩🇪');
      await fillAccountAbroad(wallet, { bank: 'Commerzbank', swift: 'cobadeff', number: IBAN });
      await wallet.button(texts.save).click();

      await wallet.withdraw('100,55');
      await expect(wallet.text(texts.submitted)).toBeVisible();
      await picture('result');
      await wallet.closeSheet();
      await wallet.expectBalances({ available: available - 10_055, frozen: 10_055 });
      await decide(backend, coach, 'rejected');
      await wallet.refresh();
      await wallet.expectBalances({ available, frozen: 0 });

      await wallet.fillWithdrawal();
      await picture('form');
      await wallet.submit();
      await wallet.button(texts.done).click();
      await wallet.expectBalances({ available: 0, frozen: available });
      await expect(wallet.text(texts.disabled.no_available_balance)).toBeVisible();
      await decide(backend, coach, 'paid');
      await wallet.refresh();
      await wallet.expectBalances({ available: 0, frozen: 0 });
      await wallet.openTab('ledger');
      await expect(wallet.text(texts.ledgerWithdrawalReturned)).toBeVisible();
      await wallet.text(texts.ledgerWithdrawalPaid).click();
      await expect(page.getByRole('dialog')).toContainText((available / 100).toFixed(2).slice(-6));
      await picture('details');
    });

    test('yen are withdrawn as cash, handed over and confirmed', async ({
      page,
      backend,
      picture,
    }) => {
      const wallet = new WalletPage(page, catalog);
      await wallet.open(people.coach);
      const { available, frozen } = await wallet.balances();
      await picture('wallet');
      await wallet.fillWithdrawal('12000', 'cash');
      await page.getByRole('radio', { name: /Hakuba|八方/ }).click();
      await picture('cash');
      await wallet.button(texts.reviewWithdrawal).click();
      await expect(page.getByRole('dialog')).toContainText('11,700');
      await picture('confirmation');
      await wallet.button(texts.submit).click();
      await expect(wallet.text(texts.cashScheduled)).toBeVisible();
      await wallet.button(texts.done).click();
      await wallet.expectBalances({ available: available - 12_000, frozen: frozen + 12_000 });

      await decide(backend, people.coach, 'handed_over');
      await wallet.refresh();
      const receiptOf = (amount: string) =>
        page.getByRole('button', {
          name: new RegExp(`^${texts.confirmCashReceived.replace('{amount}', `\\S*${amount}`)}$`),
        });
      await receiptOf('11,700').click();
      await wallet.button(texts.confirmReceivedAction).click();
      await wallet.expectBalances({ available: available - 12_000, frozen });
      expect(await newWithdrawals(backend, people.coach)).toMatchObject([{ status: 'paid' }]);
      // A withdrawal of the sample data also waits for its confirmation.
      await expect(receiptOf('19,500')).toBeVisible();

      await wallet.openTab('withdrawals');
      await wallet.text(texts.status.payment_failed).scrollIntoViewIfNeeded();
      await picture('withdrawals');
      await wallet.openTab('ledger');
      await wallet.text(texts.ledger.order_income).first().scrollIntoViewIfNeeded();
      await picture('activity');
    });
  });
}

test('a coach who could only fetch cash can add an account instead', async ({ page, backend }) => {
  const [wallet, coach] = [new WalletPage(page), people.secondCoach];
  const { texts } = wallet;
  await backend.placeOrder({ coachId: coach.id, times: [[3, 'morning']], upTo: 'accepted' });
  await backend.moveClock({ aheadMs: 7 * DAY_MS });
  await wallet.open(coach);
  await wallet.fillWithdrawal();
  await expect(page.getByRole('radio', { name: texts.cashPickup })).toBeChecked();
  await wallet.button(texts.addAccount, page.getByRole('dialog')).click();
  await expect(wallet.field(texts.accountHolderBankRecord)).toBeVisible();
});
