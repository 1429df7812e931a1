/*
 * Checks that `AccountSaving` does not create an account twice when the response to the first
 * request is lost. By default, creating fails with `LOST` and updating succeeds. Each test queues
 * the lists that the server returns before and after the requests, then counts the calls that were
 * made.
 */
import {
  createPayoutAccount,
  fetchPayoutAccounts,
  updatePayoutAccount,
} from '../coachOperationsApi';
import { readPayoutAccount } from '../records/payoutAccountRecords';
import type { PayoutAccountInput } from './accountInput';
import { AccountSaving } from './AccountSaving';

jest.mock('../coachOperationsApi');

const INPUT: PayoutAccountInput = {
  countryCode: 'JP',
  template: 'JP',
  fields: { payout_currency: 'JPY' },
};
/**
 * A failure that leaves open whether the server stored the account, which makes `save` look at the
 * list again.
 */
const LOST = { ok: false, error: 'network_server', status: 0 } as const;
/**
 * Uses the country and currency of `INPUT`, so that only the id decides whether an account counts
 * as new.
 */
const account = (id: string) => readPayoutAccount({ id, bankCountry: 'JP', fields: INPUT.fields });

/** The ids on the server after each request; undefined when the list cannot be loaded. */
function expectLists(...lists: (string[] | undefined)[]): void {
  // Each list answers one call of `fetchPayoutAccounts`, in this order, so a test must queue as
  // many as its attempts use.
  for (const ids of lists) {
    const list = ids && { items: ids.map(account), nextCursor: null };
    jest.mocked(fetchPayoutAccounts).mockResolvedValueOnce(list ? { ok: true, data: list } : LOST);
  }
}

beforeEach(() => {
  // Resetting also removes lists that an earlier test left in the queue, as well as the default
  // results, which are therefore set again.
  jest.resetAllMocks();
  jest.mocked(createPayoutAccount).mockResolvedValue(LOST);
  jest.mocked(updatePayoutAccount).mockResolvedValue({ ok: true, data: undefined });
});

test('detects an account that was stored although the response was lost', async () => {
  expectLists(['old'], ['old', 'new']);
  expect(await new AccountSaving(undefined).save(INPUT)).toMatchObject({ ok: true });
  expect(createPayoutAccount).toHaveBeenCalledTimes(1);
});

test('a second attempt updates the account that the first one created', async () => {
  const saving = new AccountSaving(undefined);
  // The first attempt uses two lists: 'old' before creating, then a failed check that leaves the
  // outcome open. The second finds 'new', which was not among the earlier ids, and updates it.
  expectLists(['old'], undefined, ['old', 'new']);
  expect(await saving.save(INPUT)).toBe(LOST);
  expect(await saving.save(INPUT)).toMatchObject({ ok: true });
  expect(createPayoutAccount).toHaveBeenCalledTimes(1);
  expect(updatePayoutAccount).toHaveBeenCalledWith('new', 'JP', 'JP', INPUT.fields);
});

test('repeats a request that never arrived', async () => {
  const saving = new AccountSaving(undefined);
  // The third list still holds only 'old', so nothing was stored and the second attempt may create
  // again.
  expectLists(['old'], ['old'], ['old']);
  await saving.save(INPUT);
  jest.mocked(createPayoutAccount).mockResolvedValue({ ok: true, data: undefined });
  expect(await saving.save(INPUT)).toMatchObject({ ok: true });
  expect(createPayoutAccount).toHaveBeenCalledTimes(2);
  expect(updatePayoutAccount).not.toHaveBeenCalled();
});
