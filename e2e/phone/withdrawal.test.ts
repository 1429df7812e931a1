import type { Plan } from '../../local-backend/control/PlannedResponses';
import { people, type Person } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import type { TestBackend } from '../support/TestBackend';
import { newWithdrawals, WITHDRAWALS } from '../support/WalletPage';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const WALLET = 'tarnova://app/coach/wallet';
const LEDGER = '/api/mobile/coach/wallet/ledger';
const texts = enCatalog.coachWallet;

async function openWallet(phone: Phone, coach: Person): Promise<void> {
  await phone.open('tarnova://orders');
  await signIn(phone, coach);
  await phone.control(new RegExp(enCatalog.tabs.workspace));
  await phone.open(WALLET);
}

/** Returns while the server is still processing the request. */
async function submitSlowly(
  phone: Phone,
  backend: TestBackend,
  plan?: Partial<Plan>,
): Promise<void> {
  await openWallet(phone, people.coach);
  await phone.tap(texts.withdraw);
  expect(phone.isInSight(await phone.type(texts.withdrawAmount, '9000'))).toBe(true);
  await phone.tap(texts.reviewWithdrawal);
  await backend.plan({ path: WITHDRAWALS, method: 'POST', delayMs: 700, ...plan });
  await phone.tap(texts.submit);
  const { requests } = phone.device.network;
  await phone.until('the request', () => requests.includes(`POST ${WITHDRAWALS}`));
}

const expectOneWithdrawal = (backend: TestBackend) =>
  expect.poll(() => newWithdrawals(backend, people.coach)).toHaveLength(1);

test('a withdrawal is made once although the app is in the background meanwhile', async ({
  phone,
  backend,
}) => {
  await submitSlowly(phone, backend);
  await phone.back();
  await phone.background();
  await expectOneWithdrawal(backend);
  await phone.open();
  // The app drops the response and looks the withdrawal up. The return can interrupt that request, too.
  await phone.see(new RegExp(`${texts.submitted}|${texts.checkWithdrawalStatus}`));
  if (!phone.texts().includes(texts.submitted)) await phone.tap(texts.checkWithdrawalStatus);
  await phone.see(texts.submitted);
  await expectOneWithdrawal(backend);
});

test('a withdrawal is found again after the app was closed meanwhile', async ({
  phone,
  backend,
}) => {
  await submitSlowly(phone, backend);
  await phone.restart(WALLET);
  await phone.see(texts.withdrawalRecovered);
  await expectOneWithdrawal(backend);
});

test('a rejection that arrives in the background is shown on the form, and again after a restart', async ({
  phone,
  backend,
}) => {
  const refusal = { ok: false, error: 'INSUFFICIENT_BALANCE' };
  await submitSlowly(phone, backend, { respond: { status: 409, body: refusal } });
  await phone.background();
  await new Promise((resolve) => setTimeout(resolve, 1500));
  await phone.open();
  await phone.see(texts.errors.INSUFFICIENT_BALANCE);
  await phone.restart(WALLET);
  await phone.see(texts.recoveryRefused.replace('{amount}', '¥9,000'));
  expect(await newWithdrawals(backend, people.coach)).toHaveLength(0);
});

test('the wallet loads once when the app returns after a while', async ({ phone }) => {
  await openWallet(phone, people.coach);
  await phone.see(texts.ledgerWithdrawalProcessing);
  await phone.background();
  await phone.skipTime(40_000);
  const { requests } = phone.device.network;
  const ledgerLoads = () => requests.filter((request) => request === `GET ${LEDGER}`).length;
  const before = ledgerLoads();
  await phone.open();
  await phone.until('the reload', () => ledgerLoads() > before);
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect(ledgerLoads() - before).toBe(1);
});

test("the last field of an account's form stays above the keyboard", async ({ phone }) => {
  await openWallet(phone, people.coachAbroad);
  await phone.tap(texts.addAccount);
  const field = await phone.type(`${texts.holderKana} *`, 'クレア');
  await phone.until('the field to be visible', () => phone.isInSight(field));
});
