/*
 * Gives the sample coach a yen and a dollar account and a row of past withdrawals. Each one is
 * requested through the normal rules as of its own day and then moved step by step to the status
 * it should show. The coach's balance must already cover the amounts, or a request is refused and
 * loading stops.
 */
import { DAY_MS, HOUR_MS } from '../../src/domain/durations';
import type { Backend } from '../backendContext';
import { stableUuid } from '../core/stableUuid';
import type { State } from '../core/State';
import { people } from '../data/people';
import { pickupSlots } from '../data/wallet/cashPickup';
import { addPayoutAccount } from '../rules/wallet/payoutAccounts';
import { moveWithdrawal, type PayoutStep } from '../rules/wallet/payouts';
import { requestWithdrawal } from '../rules/wallet/withdrawalRequests';

const holderFields = (name: string) => ({
  beneficiary_name: name,
  beneficiary_phone: '+81 90 0000 0003',
  payment_purpose: 'professional_services',
  ownership_attested: 'true',
});

export function addSampleAccount(state: State, { id, name }: { id: string; name: string }) {
  const fields = {
    ...holderFields(name),
    payout_currency: 'JPY',
    jp_bank_code: '0501',
    jp_bank_name: '北洋銀行',
    jp_branch: '倶知安支店',
    jp_account_type: '普通',
    jp_account_number: '3054821',
    jp_holder_kana: 'モリ ケンジ',
  };
  return addPayoutAccount(state, id, { country: 'JP', fields });
}

function addDollarAccount(state: State, { id, name }: { id: string; name: string }) {
  const fields = {
    ...holderFields(name),
    payout_currency: 'USD',
    beneficiary_name_latin: name,
    beneficiary_address: '1-2 Hirafu, Kutchan',
    beneficiary_city: 'Kutchan',
    bank_swift_bic: 'DBSSSGSG',
    bank_address: '12 Marina Boulevard, Singapore',
    sg_bank_code: '7171',
    intl_bank_name: 'DBS Bank',
    intl_account_identifier: '0721907356',
  };
  return addPayoutAccount(state, id, { country: 'SG', fields });
}

type Story = [daysAgo: number, yen: number, to: 'yen' | 'dollars' | 'cash', then: PayoutStep[]];

/**
 * Amounts are in yen even when the money goes to the dollar account. Each `daysAgo` must be
 * unique, because the idempotency key is made from it: a second story for the same day would
 * conflict with the first or return its withdrawal.
 */
const STORIES: Story[] = [
  [290, 120_000, 'dollars', ['paid']],
  [44, 40_000, 'yen', ['rejected']],
  [30, 60_000, 'yen', ['payment_initiated', 'returned']],
  [12, 30_000, 'yen', ['payment_failed']],
  [7, 25_000, 'yen', ['payment_initiated']],
  [4, 20_000, 'yen', ['approved_processing']],
  [3, 20_000, 'cash', ['handed_over']],
  [2, 15_000, 'yen', ['under_review']],
  [1, 10_000, 'cash', ['approved_processing']],
  [0.3, 8000, 'yen', []],
];

/**
 * Adds the sample coach's payout accounts, and withdrawals in every status, which do not change by
 * themselves. The coach abroad has euros but no account yet; the second coach's wallet is empty.
 */
export function addSampleWallets({ state }: Backend): void {
  const { coach } = people;
  const accounts = { yen: addSampleAccount(state, coach), dollars: addDollarAccount(state, coach) };
  // Called inside `asOf`, so the pickup slots are those on offer on the day of the request.
  // Today's last slot might not be accepted for a past day.
  const targetOf = (to: Story[2]) => {
    if (to !== 'cash') return { payoutAccountId: accounts[to].id };
    const slot = pickupSlots(state).at(-1);
    return {
      method: 'cash_pickup',
      cashPickupLocationId: slot?.locationId,
      cashPickupSlotId: slot?.id,
    };
  };

  for (const [daysAgo, amountMinor, to, steps] of STORIES) {
    const requestedAt = state.dataSet.loadedAt.getTime() - daysAgo * DAY_MS;
    const idempotencyKey = stableUuid(`withdrawal ${daysAgo}`);
    const withdrawal = state.asOf(requestedAt, () =>
      requestWithdrawal(state, coach.id, { ...targetOf(to), amountMinor, idempotencyKey }),
    );
    // Keeps the automatic decision away. The story without steps depends on this, since no move
    // clears its due time, and it would not stay 'submitted'.
    withdrawal.dueAt = undefined;
    // Steps are five hours apart, so the returned transfer was initiated after 5 hours and came
    // back after 10. Using moveWithdrawal directly sends the coach no notifications, but an
    // impossible order of steps still throws.
    steps.forEach((step, index) =>
      state.asOf(requestedAt + (index + 1) * 5 * HOUR_MS, () =>
        moveWithdrawal(state, withdrawal, step),
      ),
    );
  }
}
