/*
 * Checks the coach's side of the money: wallet balances, withdrawals to a bank account or in cash,
 * and who may see them. Most tests sign in as a sample coach and use the API as the app does, with
 * `read` for data and `withdraw` for requests. The last test works on a backend's state directly,
 * because it has to move the clock and run the due tasks itself. Amounts are in minor units, and
 * the figures rely on the balances in the sample data.
 */
import { randomUUID } from 'node:crypto';

import type { SupabaseClient } from '@supabase/supabase-js';

import { createBackend } from '../../../backend';
import { backendForTests } from '../../../backendForTests';
import { people } from '../../../data/people';
import { sampleOrderId } from '../../../data/sampleOrderIds';
import { payoutAccountsOf } from '../../../data/wallet/payoutAccounts';
import { runDueTasks } from '../../../rules/due';
import { requestWithdrawal } from '../../../rules/wallet/withdrawalRequests';

const { address, call, control, signIn } = backendForTests();

const read = async (client: SupabaseClient, path: string) =>
  (await call(`GET /api/mobile/coach/${path}`, undefined, client)).body.data;

/**
 * Returns the new withdrawal's id or, if it is refused, the error, so a test can compare either
 * with one `expect`. Each call gets a new key by default and so counts as a separate withdrawal;
 * pass a key to repeat one. `details` can replace the amount of 9000.
 */
async function withdraw(client: SupabaseClient, details: object, idempotencyKey = randomUUID()) {
  // This request is built by hand to send the idempotency key as a header, so it also has to add
  // the access token itself.
  const { session } = (await client.auth.getSession()).data;
  const response = await fetch(address('/api/mobile/coach/withdrawals'), {
    method: 'POST',
    headers: {
      authorization: `Bearer ${session?.access_token}`,
      'idempotency-key': idempotencyKey,
    },
    body: JSON.stringify({ amountMinor: 9000, ...details, idempotencyKey }),
  });
  const { data, error } = await response.json();
  return error ?? data.id;
}

async function coachWithAccount() {
  const coach = await signIn(people.coach.email);
  const [account] = (await read(coach, 'payout-accounts')).items;
  // `transfer` holds just the account, so that tests can spread it and add their own amount.
  return { coach, account, transfer: { payoutAccountId: account.id } };
}

test.each([people.coach, people.coachAbroad])(
  "$name's balances are the sum of the ledger entries",
  async ({ email }) => {
    const coach = await signIn(email);
    // The refund changes the ledger before it is added up, so the sum is also checked after an
    // order's income was taken back.
    await control(`orders/${sampleOrderId('completed')}/refund`, {});
    // The high limit is needed to get the whole ledger, since the sum of a single page would not
    // match the balance.
    const { items } = await read(coach, 'wallet/ledger?limit=500');
    const entries: { type: string; amountMinor: number }[] = items;
    // Payouts and fees were already deducted when their amount was frozen.
    const moves = entries.filter(
      ({ type }) => !['withdraw_success', 'withdraw_fee'].includes(type),
    );
    const wallet = await read(coach, 'wallet');
    expect(moves.reduce((sum, { amountMinor }) => sum + amountMinor, 0)).toBe(
      wallet.availableMinor,
    );
    // Without this, an empty ledger and a balance of 0 would pass as well.
    expect(wallet.availableMinor).toBeGreaterThan(0);
    const { overview } = await read(coach, 'operations/bootstrap');
    expect(overview).toMatchObject({ estimatedIncomeMinor: wallet.estimatedIncomeMinor });
  },
);

test('a key creates one withdrawal, and only its coach can read it', async () => {
  const { coach, account, transfer } = await coachWithAccount();
  const key = randomUUID();
  const id = await withdraw(coach, transfer, key);
  expect(await withdraw(coach, transfer, key)).toBe(id);
  // The first request used the default of 9000, so 9001 under the same key is a different intent
  // and must not return the first withdrawal.
  const changed = { ...transfer, amountMinor: 9001 };
  expect(await withdraw(coach, changed, key)).toBe('IDEMPOTENCY_INTENT_CONFLICT');
  expect(await read(coach, `withdrawals?idempotencyKey=${key}`)).toMatchObject({ id });

  // To another coach, these records look as if they did not exist: the answer is 404 and not 403.
  const other = await signIn(people.coachAbroad.email);
  for (const request of [
    `GET /api/mobile/coach/withdrawals?idempotencyKey=${key}`,
    `GET /api/mobile/coach/payout-accounts/${account.id}`,
    `DELETE /api/mobile/coach/payout-accounts/${account.id}`,
    `POST /api/mobile/coach/cash-withdrawals/${id}/confirm`,
  ]) {
    expect((await call(request, undefined, other)).status).toBe(404);
  }
  // The same key from another coach is no conflict, because keys are kept apart by coach. The
  // request fails later, at the account that is not theirs.
  expect(await withdraw(other, transfer, key)).toBe('BANK_ACCOUNT_NOT_FOUND');
  const learner = await signIn(people.learner.email);
  expect((await call('GET /api/mobile/coach/wallet', undefined, learner)).status).toBe(403);
});

test('amounts and pickup times are checked, and cash is confirmed only once handed over', async () => {
  const { coach, transfer } = await coachWithAccount();
  // 4999 is one below the minimum of 5000. 5000.5 is above it but not a whole number of minor
  // units, '9000' is text instead of a number, and 2,999,999 is more than the balance.
  for (const [amountMinor, code] of [
    [4999, 'WITHDRAW_BELOW_MINIMUM'],
    [5000.5, 'INVALID_AMOUNT_PRECISION'],
    ['9000', 'INVALID_AMOUNT'],
    [2_999_999, 'INSUFFICIENT_BALANCE'],
  ]) {
    expect(await withdraw(coach, { ...transfer, amountMinor })).toBe(code);
  }

  const [slot] = (await read(coach, 'cash-withdrawals/options')).slots;
  const cash = {
    method: 'cash_pickup',
    cashPickupLocationId: slot.locationId,
    cashPickupSlotId: slot.id,
  };
  // The slot has room for two pickups. Both are requested, one after the other, and the id of the
  // first is kept for the confirmation below.
  const [id] = [await withdraw(coach, cash), await withdraw(coach, cash)];
  expect(await withdraw(coach, cash)).toBe('CASH_PICKUP_SLOT_FULL');
  expect((await read(coach, 'cash-withdrawals/options')).slots).not.toContainEqual(slot);
  const abroad = await signIn(people.coachAbroad.email);
  // The slot is already full at this point, but the coach is told about the currency, so that
  // check has to come first.
  expect(await withdraw(abroad, cash)).toBe('CASH_WITHDRAWAL_JPY_ONLY');
  const confirm = `POST /api/mobile/coach/cash-withdrawals/${id}/confirm`;
  // The cash has not been handed over yet, so the coach cannot confirm that it was received.
  expect((await call(confirm, undefined, coach)).status).toBe(409);
});

test('bank details are neither in lists nor in recorded requests', async () => {
  const { coach, account } = await coachWithAccount();
  const path = `/api/mobile/coach/payout-accounts/${account.id}`;
  // Reading a single account does return its full details. They are sent back unchanged to produce
  // a recorded request that contains the account number.
  const { fields } = await read(coach, `payout-accounts/${account.id}`);
  const saved = await call(`PATCH ${path}`, { countryCode: 'JP', template: 'JP', fields }, coach);
  expect(saved.status).toBe(200);
  const recorded = await control(`last-body?method=PATCH&path=${path}`);
  const shown = [recorded, saved, account, await read(coach, 'withdrawals')];
  // Searching the combined JSON finds the number at any depth, so the test does not depend on
  // where a response might contain it.
  expect(JSON.stringify(shown)).not.toContain(fields.jp_account_number);
});

test('a balance below the minimum can be withdrawn, but only completely', async () => {
  const { coach, transfer } = await coachWithAccount();
  const { availableMinor } = await read(coach, 'wallet');
  // Leaves 3000 in the wallet, which is below the usual minimum of 5000. The minimum then drops to
  // the balance itself, so 2999 is refused and 3000 is accepted.
  await withdraw(coach, { ...transfer, amountMinor: availableMinor - 3000 });
  expect(await read(coach, 'wallet')).toMatchObject({
    withdrawEnabled: true,
    limits: { minMinor: 3000 },
  });
  const part = await withdraw(coach, { ...transfer, amountMinor: 2999 });
  expect(part).toBe('WITHDRAW_BELOW_MINIMUM');
  await withdraw(coach, { ...transfer, amountMinor: 3000 });
  expect((await read(coach, 'wallet')).availableMinor).toBe(0);
});

test('money in the wallet and open withdrawals prevent the deletion of the account', async () => {
  const blockersOf = async ({ email }: { email: string }) => {
    const path = 'GET /api/mobile/account/deletion/eligibility';
    return (await call(path, undefined, await signIn(email))).body.data.blockers;
  };
  // `arrayContaining` allows further blockers for this coach, whereas the second coach below must
  // have none at all.
  expect(await blockersOf(people.coach)).toEqual(
    expect.arrayContaining([{ code: 'ACTIVE_WITHDRAWALS', count: 7 }, { code: 'WALLET_BALANCE' }]),
  );
  expect(await blockersOf(people.secondCoach)).toEqual([]);
});

test.each([
  ['3054821', 'paid'],
  ['3050000', 'rejected'],
])('without tests, a transfer to %s is %s automatically after 20 seconds', (number, status) => {
  // Created without `backendForTests`, so that transfers finish on their own, as they do outside
  // tests.
  const backend = createBackend({ site: { folder: __dirname }, publicKey: '', signingKey: 'key' });
  const { state } = backend;
  const [account] = payoutAccountsOf(state, people.coach.id);
  // Changes the stored account in place before the withdrawal is requested, because the account
  // number decides how the transfer ends.
  Object.assign(account?.fields ?? {}, { jp_account_number: number });
  const request = { payoutAccountId: account?.id, amountMinor: 9000, idempotencyKey: randomUUID() };
  const withdrawal = requestWithdrawal(state, people.coach.id, request);
  // Sets the clock relative to the creation time instead of waiting. `withdrawal` is the stored
  // object, so its status shows what the due tasks have just changed.
  const statusAfter = (ms: number) => {
    state.setClock(withdrawal.createdAt + ms);
    runDueTasks(backend);
    return withdrawal.status;
  };
  // The array is evaluated from left to right, so the clock moves forward: still submitted after
  // 15 seconds, finished after 20.
  expect([statusAfter(15_000), statusAfter(20_000)]).toEqual(['submitted', status]);
});
