/*
 * Runs payout accounts of several countries through the same steps: add, save, reopen and make
 * default. What differs between them lies in a table, whose entries supply the values and a
 * function that fills in the country's own fields. Two of these functions first enter a wrong
 * number to see it refused. A last test covers deleting accounts and typing the name of a bank
 * that is not listed.
 */
import type { Page } from '@playwright/test';

import { people } from '../../../local-backend/data/people';
import { LANGUAGES } from '../../support/languages';
import { beginAccount, fillAccountAbroad, IBAN } from '../../support/payoutAccountForms';
import { expect, test } from '../../support/test';
import { WalletPage } from '../../support/WalletPage';

/**
 * One row of the table below. The bank names the saved row in the list, and the number is used to
 * find its button, to check the reopened form and to search the browser's storage.
 */
interface Account {
  locale: keyof typeof LANGUAGES;
  flag: string;
  bank: string;
  number: string;
  /** The label of the field for the account number. */
  label: 'accountNumber' | 'fpsId' | 'intlAccountIdentifier';
  /**
   * Starts after the country is chosen and must leave a form that can be saved, as the shared test
   * next expects the message that the details are valid.
   */
  fill: (page: Page, wallet: WalletPage, account: Account) => Promise<void>;
}

/**
 * Tries several spellings of one bank. Each search replaces the one before, and each has to narrow
 * the list to this bank alone.
 */
async function pickBank(page: Page, wallet: WalletPage, searches: string[], bank: string) {
  await wallet.button(wallet.texts.chooseBank).click();
  const banks = page.getByRole('radiogroup', { name: wallet.texts.chooseBank }).getByRole('radio');
  for (const search of searches) {
    await wallet.field(wallet.texts.bankSearchPlaceholder).fill(search);
    // A list with one pattern passes only when exactly one radio button is left. The click after
    // the loop depends on that, since Playwright refuses to click a locator with several matches.
    await expect(banks).toHaveText([new RegExp(bank)]);
  }
  await banks.click();
}

/**
 * Checks the message and the button together: a wrong number has to be explained and must also be
 * impossible to save.
 */
async function expectRefused(wallet: WalletPage, page: Page): Promise<void> {
  await expect(page.getByText(wallet.texts.validationAccountDetails)).toBeVisible();
  await expect(wallet.button(wallet.texts.save)).toBeDisabled();
}

const ACCOUNTS: Record<string, Account> = {
  Japanese: {
    locale: 'zh-CN',
    flag: '🇯🇵',
    bank: 'みずほ銀行',
    number: '7654321',
    label: 'accountNumber',
    async fill(page, wallet, { bank, number }) {
      // Full-width Latin letters and the Chinese name both have to lead to the bank's Japanese
      // name.
      await pickBank(page, wallet, ['ＭＩＺＵＨＯ', '瑞穗'], bank);
      await wallet.field(wallet.texts.branch).fill('札幌支店');
      await wallet.field(wallet.texts.accountNumber).fill(number);
      await wallet.field(wallet.texts.holderKana).fill('モリ ケンジ');
    },
  },
  'Hong Kong FPS': {
    locale: 'zh-TW',
    flag: '🇭🇰',
    bank: '滙豐銀行',
    number: '163492857',
    label: 'fpsId',
    async fill(page, wallet, { bank, number }) {
      await page.getByRole('radio', { name: wallet.texts.fps, exact: true }).click();
      // The simplified and the traditional spelling are tried. Neither equals the stored name,
      // which is written with the variant 滙.
      await pickBank(page, wallet, ['汇丰', '匯豐'], bank);
      await wallet.field(wallet.texts.fpsId).fill(number);
    },
  },
  German: {
    locale: 'en-US',
    flag: '🇩🇪',
    bank: 'Commerzbank',
    number: IBAN,
    label: 'intlAccountIdentifier',
    async fill(page, wallet, { bank }) {
      // Changing 89 to 88 alters the check digits of the IBAN, so its length and form stay right
      // while the checksum fails.
      await fillAccountAbroad(wallet, {
        bank,
        swift: 'COBADEFF',
        number: IBAN.replace('89', '88'),
      });
      await expectRefused(wallet, page);
      // Typed in lower case and with spaces. The shared test later expects the reopened field to
      // hold the constant instead of this spelling.
      await wallet.field(wallet.texts.intlAccountIdentifier).fill('de89 3704 0044 0532 0130 00');
    },
  },
  US: {
    locale: 'en-US',
    flag: '🇺🇸',
    bank: 'Chase',
    number: '4400123987',
    label: 'intlAccountIdentifier',
    async fill(page, wallet, { bank, number }) {
      await fillAccountAbroad(wallet, { bank, swift: 'CHASUS33', number });
      // Fails the checksum of routing numbers, which weights the digits 3, 7, 1 in turn and needs
      // a multiple of 10: 14 + 1 + 14 + 2 = 31. With a final 1 the sum is 30, and the number is
      // accepted.
      await wallet.field(wallet.texts.abaRoutingNumber).fill('021000022');
      await expectRefused(wallet, page);
      await wallet.field(wallet.texts.abaRoutingNumber).fill('021000021');
    },
  },
};

for (const [kind, account] of Object.entries(ACCOUNTS)) {
  test.describe(`in ${account.locale}`, () => {
    test.use({ locale: account.locale });
    test(`a ${kind} account is saved, opened again and made the default`, async ({
      page,
      picture,
    }) => {
      const wallet = new WalletPage(page, LANGUAGES[account.locale]);
      const { texts } = wallet;
      await wallet.open(people.coach);
      await wallet.openTab('accounts');
      await page.getByRole('button', { name: texts.addAccount }).click();
      // The holder's name is filled in by the app. Waiting for it keeps a late value from
      // interfering with the steps that follow.
      await expect(wallet.field(texts.accountHolderBankRecord)).not.toHaveValue('');
      await picture('form');
      await beginAccount(page, wallet, account.flag);
      await account.fill(page, wallet, account);
      await expect(wallet.text(texts.validationReady)).toBeVisible();
      await picture('details');
      await wallet.button(texts.save).click();

      const row = page.getByRole('group', { name: account.bank });
      // The list shows just the last four digits, so 7654321 appears as "•••• 4321". The opened
      // form has to show the whole number.
      await row.getByRole('button', { name: `•••• ${account.number.slice(-4)}` }).click();
      await expect(wallet.field(texts[account.label])).toHaveValue(account.number);
      await wallet.button(texts.save).click();
      await wallet.button(texts.makeDefault, row).click();
      await expect(row.getByText(texts.defaultAccount, { exact: true })).toBeVisible();
      await picture('accounts');
      // Covers both kinds of browser storage after the number was typed, saved and reopened: the
      // full number must not be left in either.
      const stored = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]));
      expect(stored).not.toContain(account.number);
    });
  });
}

test('an account in use cannot be deleted, another can, and a bank name can be typed', async ({
  page,
  picture,
}) => {
  const wallet = new WalletPage(page);
  const { texts } = wallet;
  const row = (name: string) => page.getByRole('group', { name });
  await wallet.open(people.coach);
  await wallet.openTab('accounts');
  // This account is refused because it is in use; the DBS one below takes the same two clicks and
  // does disappear.
  await wallet.button(texts.deleteAccount, row('北洋銀行')).click();
  await wallet.button(texts.delete).click();
  await expect(wallet.text(texts.accountInUse)).toBeVisible();
  await wallet.button(texts.deleteAccount, row('DBS Bank')).click();
  await wallet.button(texts.delete).click();
  await expect(row('DBS Bank')).toBeHidden();

  await row('北洋銀行').getByRole('button').first().click();
  await page.getByRole('dialog').getByRole('button', { name: '北洋銀行' }).click();
  await expect(page.getByRole('radio', { name: '北洋銀行' })).toBeChecked();
  // The list opens with the current bank checked and the cursor in the search field, ready for
  // typing.
  await expect(wallet.field(texts.bankSearchPlaceholder)).toBeFocused();
  await picture('banks');
  await wallet.field(texts.bankSearchPlaceholder).fill('Powder');
  await expect(wallet.text(texts.noBankResults)).toBeVisible();
  await wallet.button(texts.useManualBank).last().click();
  await wallet.field(texts.bankName).fill('Powder Bank');
  await wallet.button(texts.save).click();
  // The row carries the new name, so editing can replace a listed bank with a typed one.
  await expect(row('Powder Bank')).toBeVisible();
});
