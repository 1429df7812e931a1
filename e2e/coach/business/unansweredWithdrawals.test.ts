/*
 * Checks that a withdrawal is made once, and that the coach learns its outcome, when the answer to
 * the request goes missing. Faults are planned for creating a withdrawal and for looking one up by
 * its idempotency key, and the result is read both from the screen and from the backend's list of
 * new withdrawals. The attempt has to outlive a closed sheet, a reload, a restart and a change of
 * coach. The last test adds refusals and a full browser storage.
 */
import type { Plan } from '../../../local-backend/control/PlannedResponses';
import { people } from '../../../local-backend/data/people';
import { LANGUAGES } from '../../support/languages';
import { expect, test } from '../../support/test';
import {
  decide,
  newWithdrawals,
  WALLET_LINK,
  WalletPage,
  WITHDRAWALS,
} from '../../support/WalletPage';

const { coach, coachAbroad } = people;
const LOOK_AGAIN_MS = 31_000;
/**
 * Base of the plans that disturb the creation of a withdrawal. The method keeps look-ups on the
 * same path out of them.
 */
const create = { path: WITHDRAWALS, method: 'POST' };
/** The app tries a read twice. */
const FAILED_LOOK_UP: Plan = {
  path: WITHDRAWALS,
  parameter: 'idempotencyKey',
  times: 2,
  respond: { status: 503, body: { ok: false } },
};

// The tests here cut connections on purpose. "void" keeps the hook from returning the number that
// push gives back.
test.beforeEach(({ expectedErrors }) => void expectedErrors.push(/net::ERR_/));

/**
 * Each row names the mishap, picks a language and gives the part of the plan that is laid over the
 * base.
 */
const MISHAPS: [string, keyof typeof LANGUAGES, Partial<Plan>][] = [
  ['a double tap', 'en-US', { delayMs: 300 }],
  ['a lost request', 'zh-CN', { lose: 'request' }],
  ['a lost response', 'zh-TW', { lose: 'response' }],
  [
    'an error although it was made',
    'en-US',
    { respondAfter: { status: 500, body: { ok: false } } },
  ],
  ['an error page', 'en-US', { respond: { status: 502, body: '<h1>Bad Gateway</h1>' } }],
];

for (const [mishap, locale, plan] of MISHAPS) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale });
    test(`there is one withdrawal after ${mishap}`, async ({ page, backend }) => {
      const wallet = new WalletPage(page, LANGUAGES[locale]);
      await wallet.open(coach);
      // Planned once the wallet is open and before anything is submitted, so the fault meets the
      // first attempt to create a withdrawal.
      await backend.plan({ ...create, ...plan });
      await wallet.fillWithdrawal('9000');
      await wallet.button(wallet.texts.reviewWithdrawal).click();
      // Both clicks happen in one frame, before the button can become disabled.
      await wallet.button(wallet.texts.submit).evaluate((button: HTMLElement) => {
        button.click();
        button.click();
      });
      await expect(wallet.text(wallet.texts.submitted)).toBeVisible();
      // Exactly one, whichever side failed. After a lost request the app has to send it again;
      // after a lost response the withdrawal exists already and must not be doubled.
      expect(await newWithdrawals(backend, coach)).toHaveLength(1);
    });
  });
}

test('an attempt whose status is unknown is found later, and updated until it is paid', async ({
  page,
  backend,
  picture,
}) => {
  // Installed before the app loads, so that its timers run on the clock that is moved forward at
  // the end.
  await page.clock.install();
  const wallet = new WalletPage(page);
  const { texts, catalog } = wallet;
  await wallet.open(coach);
  const { available, frozen } = await wallet.balances();
  await backend.plan({ ...create, lose: 'response' });
  // The later value replaces the two failures of the shared plan. At two tries per look-up, six
  // failures last for three look-ups, and the retry in the reopened sheet is the one that
  // succeeds.
  await backend.plan({ ...FAILED_LOOK_UP, times: 6 });
  await wallet.withdraw('9000');
  await wallet.button(texts.checkWithdrawalStatus).click();
  await expect(wallet.button(texts.checkWithdrawalStatus)).toBeEnabled();
  await expect(wallet.text(texts.recoveryBody)).toBeVisible();
  // While the outcome is unknown, the coach may not go back and change the form, as the first
  // request may have gone through.
  await expect(wallet.button(catalog.common.back, page.getByRole('dialog'))).toBeDisabled();
  await picture('unknown');

  await wallet.closeSheet();
  await expect(wallet.text(texts.recoveryTitle)).toBeVisible();
  await picture('still unknown');
  await wallet.button(texts.withdraw).click();
  await wallet.button(catalog.common.retry, page.getByRole('dialog')).click();
  await expect(wallet.text(texts.withdrawalRecovered)).toBeVisible();
  // The amount moves from one balance to the other: with 50,000 available and 1,000 frozen, the
  // wallet would now show 41,000 and 10,000.
  await wallet.expectBalances({ available: available - 9000, frozen: frozen + 9000 });
  expect(await newWithdrawals(backend, coach)).toHaveLength(1);

  await decide(backend, coach, 'paid');
  await page.clock.fastForward(LOOK_AGAIN_MS);
  // Payment releases the frozen part while the available balance stays reduced. No button is
  // pressed, so the open wallet has to notice the change by itself.
  await wallet.expectBalances({ available: available - 9000, frozen });
});

test('a coach is told when a withdrawal that is sent again is rejected', async ({
  page,
  backend,
  picture,
}) => {
  const wallet = new WalletPage(page);
  const { texts, catalog } = wallet;
  const refused = wallet.text('Your withdrawal of ¥9,000 was not made');
  await wallet.open(coach);
  // The request never arrives, so no withdrawal exists yet, and the failed look-up keeps the app
  // from finding that out.
  await backend.plan({ ...create, lose: 'request' });
  await backend.plan(FAILED_LOOK_UP);
  await wallet.withdraw('9000', 'cash');
  await expect(wallet.button(texts.checkWithdrawalStatus)).toBeEnabled();
  // Must come between the lost request and the reload: the time was free when the coach chose it
  // and is full when the app sends the attempt again.
  await backend.post('fill-first-pickup-time');
  await page.reload();
  await expect(refused).toBeVisible();
  await expect(wallet.text(texts.errors.CASH_PICKUP_SLOT_FULL)).toBeVisible();
  await picture('refused');
  await wallet.button(catalog.common.close).click();
  await expect(refused).toBeHidden();
  await wallet.withdraw('9000');
  await expect(wallet.text(texts.submitted)).toBeVisible();
  // Both attempts were for 9000, so a single entry shows that the refused one left nothing behind.
  expect(await newWithdrawals(backend, coach)).toMatchObject([{ amountMinor: 9000 }]);
});

test('an attempt is found after a restart, although another coach was signed in meanwhile', async ({
  page,
  backend,
  watch,
}) => {
  // The second coach needs an account to be paid to before withdrawing later in this test.
  await backend.post('payout-accounts', coachAbroad);
  const before = new WalletPage(page);
  await before.open(coach);
  // Blocks all requests for withdrawals until the app is closed.
  await page.route(`**${WITHDRAWALS}*`, () => undefined);
  // Listening has to start before the button is pressed. Matching the end of the address leaves
  // out look-ups, which carry a query.
  const sent = page.waitForRequest((request) => request.url().endsWith(WITHDRAWALS));
  await before.withdraw('9000');
  const key = (await sent).headers()['idempotency-key'] ?? 'none';
  // A page of the same context shares its local storage, as a restarted app would. It is opened
  // before the first one closes, and watch is called for it separately.
  const reopened = await page.context().newPage();
  watch(reopened);
  await page.close();

  const wallet = new WalletPage(reopened);
  await wallet.open(coachAbroad);
  await wallet.withdraw('40');
  await expect(wallet.text(wallet.texts.submitted)).toBeVisible();
  // The 40 typed in is stored as 4000 minor units, unlike the yen amounts, where 9000 stays 9000.
  expect(await newWithdrawals(backend, coachAbroad)).toMatchObject([{ amountMinor: 4000 }]);
  // The first coach's unfinished attempt must not be looked up or sent while the other coach is
  // signed in.
  expect(JSON.stringify(await backend.calls(WITHDRAWALS))).not.toContain(key);

  await wallet.open(coach);
  await expect(wallet.text(wallet.texts.withdrawalRecovered)).toBeVisible();
  // The same key shows that this is the original attempt carried through and not a new withdrawal.
  expect(await newWithdrawals(backend, coach)).toMatchObject([{ idempotencyKey: key }]);
});

test('a coach can continue after too high an amount, a full storage and a full pickup time', async ({
  page,
  backend,
  secondPerson,
}) => {
  const wallet = new WalletPage(page);
  const { texts, catalog } = wallet;
  const back = wallet.button(catalog.common.back, page.getByRole('dialog'));
  // Makes one attempt to store a pending withdrawal fail. Other keys are written as usual, and the
  // original method is put back before the error is thrown, so the next attempt succeeds. It has
  // to be called again for a second failure.
  const fillStoreOnce = () =>
    page.evaluate(() => {
      const { setItem } = Storage.prototype;
      Storage.prototype.setItem = function (key, value) {
        if (!key.includes('pending-withdrawal')) return setItem.call(this, key, value);
        Storage.prototype.setItem = setItem;
        throw new DOMException('Full', 'QuotaExceededError');
      };
    });
  await wallet.open(coach);
  // One yen above the limit, the smallest amount that has to be refused.
  await wallet.fillWithdrawal('3000001');
  await expect(wallet.text('You can withdraw up to ¥3,000,000 at a time.')).toBeVisible();
  await expect(wallet.button(texts.reviewWithdrawal)).toBeDisabled();
  await wallet.closeSheet();
  const { available } = await wallet.balances();
  const other = new WalletPage(await secondPerson(coach, { path: WALLET_LINK }));
  // Filled in before the other session withdraws 8000, so this form is submitted on the strength
  // of an outdated balance.
  await wallet.fillWithdrawal(undefined, 'cash');
  await other.withdraw('8000', 'cash');
  await expect(other.text(texts.cashScheduled)).toBeVisible();
  await wallet.submit();
  await expect(wallet.text(texts.errors.INSUFFICIENT_BALANCE)).toBeVisible();
  await back.click();
  // Follows the refusal: with 50,000 at first, the form has to offer "¥42,000" without being
  // reopened.
  const left = `¥${(available - 8000).toLocaleString('en')}`;
  await expect(wallet.text(`You have ${left} available.`)).toBeVisible();

  const times = page.getByRole('radiogroup', { name: texts.choosePickupTime });
  // Kept as plain text, because the locator would later point to whichever time is checked by
  // then.
  const fullTime = await times.getByRole('radio', { checked: true }).innerText();
  await wallet.field(texts.withdrawAmount).fill('9000');
  await fillStoreOnce();
  await wallet.submit();
  await expect(wallet.text(texts.recoveryStorageFailed)).toBeVisible();

  // Planned after the storage error, for the next press of the button, which is the one meant to
  // lose its request.
  await backend.plan({ ...create, lose: 'request' });
  await backend.plan(FAILED_LOOK_UP);
  await wallet.button(texts.submit).click();
  await expect(wallet.text(texts.recoveryBody)).toBeVisible();
  await backend.post('fill-first-pickup-time');
  // The storage fails a second time, now while an attempt is pending. The message must leave the
  // check button usable, as the next press has to get through to the refusal.
  await fillStoreOnce();
  await wallet.button(texts.checkWithdrawalStatus).click();
  await expect(wallet.text(texts.recoveryStorageFailed)).toBeVisible();
  await wallet.button(texts.checkWithdrawalStatus).click();
  await expect(wallet.text(texts.errors.CASH_PICKUP_SLOT_FULL)).toBeVisible();

  await back.click();
  await expect(times.getByRole('radio').first()).not.toHaveText(fullTime);
  // The full time is gone, and no other is chosen on the coach's behalf; the button stays disabled
  // until one is picked.
  await expect(wallet.button(texts.reviewWithdrawal)).toBeDisabled();
  await times.getByRole('radio').first().click();
  await wallet.submit();
  await expect(wallet.text(texts.cashScheduled)).toBeVisible();
  // One is the 8000 from the other session, the other the final submission here; the refused and
  // interrupted attempts add none.
  expect(await newWithdrawals(backend, coach)).toHaveLength(2);
});
