/*
 * Drives the withdrawal form, the recovery and the pending record together, with web requests
 * replaced by a script. A script such as "POST lost, GET made" supplies the responses in order,
 * and the log of what was sent is compared with the same text, so a missing, extra or reordered
 * request fails the test. Most checks then look at the stored record too, because it decides what
 * a later submission or a restarted app does. The tests share one coach id, so they rely on the
 * storage being emptied in between.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import { fetchWebApi, type WebApiResult } from '@/runtime/network/webApiClient';

import { readPayoutAccount } from '../records/payoutAccountRecords';
import type { WalletSummary } from '../records/walletRecords';
import {
  clearPendingWithdrawal,
  readPendingWithdrawal,
  savePendingWithdrawal,
} from './pendingWithdrawalStore';
import { WithdrawalFlow } from './WithdrawalFlow';
import { WithdrawalRecovery } from './WithdrawalRecovery';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const COACH = 'coach-1';
const SUMMARY: WalletSummary = {
  currency: 'JPY',
  minorUnit: 0,
  availableMinor: 50_000,
  frozenMinor: 0,
  estimatedIncomeMinor: 0,
  withdrawEnabled: true,
  withdrawDisabledReason: null,
  cashPickupSupported: true,
  limits: { minMinor: 1000, maxMinor: 100_000, feeBasisPoints: 250 },
};
const ACCOUNT = readPayoutAccount({ id: 'account-1', fields: { payout_currency: 'jpy' } });
const ATTEMPT = {
  idempotencyKey: 'key-1',
  method: 'bank_transfer',
  payoutAccountId: 'account-1',
  amountMinor: 5000,
  createdAt: '',
} as const;

const failure = (status: number, error = 'request_failed'): WebApiResult => ({
  ok: false,
  status,
  error,
  failure: 'server',
});
/**
 * The outer `ok` tells whether the request worked, the inner one what the server decided, so
 * `declined` is a refusal inside a successful request. `bare` reports success without details:
 * enough for a POST to count as made, but a GET leaves the outcome unknown.
 */
const RESPONSES = {
  made: { ok: true, data: { ok: true, data: { id: 'w', status: 'submitted' } } },
  bare: { ok: true, data: { ok: true } },
  conflict: { ok: true, data: { ok: false, error: 'IDEMPOTENCY_INTENT_CONFLICT' } },
  declined: { ok: true, data: { ok: false, error: 'INSUFFICIENT_BALANCE' } },
  lost: failure(0, 'network_server'),
  page: failure(200, 'network_invalid_response'),
} satisfies Record<string, WebApiResult>;

/** Expects these requests with these responses, such as "POST lost, GET 404". */
function expectRequests(script: string) {
  const steps = script.split(', ').map((step) => step.split(' '));
  const [sent, keys] = [[] as string[], [] as string[]];
  jest.mocked(fetchWebApi).mockImplementation(async (path, { method = 'GET', body } = {}) => {
    // A POST carries its key in the body, a lookup in the query of its path.
    const key = body ? JSON.parse(String(body)).idempotencyKey : path.split('idempotencyKey=')[1];
    // Requests without a key, such as loading accounts, fail without using up a step of the
    // script.
    if (!key) return failure(0);
    // Beyond the end of the script a request gets no response but is still logged, so it shows up
    // in the comparison.
    const [, response = 'lost'] = steps[sent.length] ?? [];
    sent.push(`${method} ${response}`);
    keys.push(key);
    return Number(response)
      ? failure(Number(response))
      : RESPONSES[response as keyof typeof RESPONSES];
  });
  return { keys, sent: () => sent.join(', ') };
}

/**
 * With no decimals in the currency, "5000" is 5000 minor units, within the limits and the balance.
 * The flow ends on the confirm step, which lets a test see whether `back` returns to the form.
 */
function filledFlow(): WithdrawalFlow {
  const flow = new WithdrawalFlow(COACH, SUMMARY, [ACCOUNT]);
  flow.typeAmount('5000');
  flow.review();
  return flow;
}

/** An unknown outcome is stored for a later lookup, and a refusal until the coach has read it. */
async function storedAs(kind: string | undefined): Promise<boolean> {
  const stored = await readPendingWithdrawal(COACH);
  if (kind === 'refused') return Boolean(stored?.refusal);
  return kind === 'unknown' ? stored !== undefined && !stored.refusal : stored === undefined;
}

beforeEach(() => AsyncStorage.clear());

// The first failure decides the path. After a 500 the request is over, so a lookup with 404 means
// refused. After `lost` or 504 it may never have arrived, so a 404 leads to a second POST with the
// same key. That follow-up happens once: "POST lost, GET 404, POST lost" stays unknown.
test.each([
  ['made', 'POST made'],
  ['made', 'POST bare'],
  ['made', 'POST 404, POST made'],
  ['made', 'POST lost, GET made'],
  ['made', 'POST page, GET made'],
  ['made', 'POST 504, GET 404, POST made'],
  ['made', 'POST 500, GET made'],
  ['madeEarlier', 'POST conflict, GET made'],
  ['refused', 'POST declined'],
  ['refused', 'POST 500, GET 404'],
  ['refused', 'POST conflict, GET 404'],
  ['refused', 'POST lost, GET 404, POST declined'],
  ['unknown', 'POST 500, GET lost'],
  ['unknown', 'POST conflict, GET lost'],
  ['unknown', 'POST 500, GET bare'],
  ['unknown', 'POST 502, GET 503'],
  ['unknown', 'POST lost, GET 404, POST lost'],
  ['unknown', 'POST lost, GET 404, POST 429'],
])('the outcome of a submission is %s after %s', async (kind, script) => {
  const requests = expectRequests(script);
  const flow = filledFlow();
  // The first call sets `submitting` before it waits for anything, so the second press finds it
  // set and returns undefined.
  const [outcome, secondPress] = await Promise.all([flow.submit(), flow.submit()]);
  expect([outcome?.kind, secondPress, requests.sent()]).toEqual([kind, undefined, script]);
  expect(new Set(requests.keys).size).toBe(1);
  expect(flow.state.read().checking).toBe(kind === 'unknown');
  expect(await storedAs(kind)).toBe(true);
  // Clears the record only after a refusal; an unknown outcome has to stay stored, or nothing
  // could look it up later.
  flow.dismissRefusal();
  expect(Boolean(await readPendingWithdrawal(COACH))).toBe(kind === 'unknown');
});

test.each([
  ['made', 'GET made'],
  ['made', 'GET lost, GET 404, POST made'],
  ['unknown', 'GET 503'],
  ['unknown', 'GET 401'],
  ['unknown', 'GET 404, POST 500'],
  ['refused', 'GET 404, POST 409'],
])('the outcome of a submission without a response is %s after %s', async (kind, check) => {
  // The first submission uses up "POST lost, GET lost" and leaves `checking` set, so the second
  // one starts with a lookup instead of a POST.
  const script = `POST lost, GET lost, ${check}`;
  const requests = expectRequests(script);
  const flow = filledFlow();
  await flow.submit();
  expect([(await flow.submit())?.kind, requests.sent()]).toEqual([kind, script]);
  expect(new Set(requests.keys).size).toBe(1);
  // Has no effect while the outcome is unknown, because editing would replace the key of an
  // attempt that may have reached the server.
  flow.back();
  expect(flow.state.read().step).toBe(kind === 'unknown' ? 'confirm' : 'form');
  expect(Boolean(await readPendingWithdrawal(COACH))).toBe(kind === 'unknown');
});

test('a withdrawal that the key had already created is not reported as the one on the form', async () => {
  const script = 'POST conflict, GET lost, GET made';
  const requests = expectRequests(script);
  const flow = filledFlow();
  await flow.submit();
  expect([(await flow.submit())?.kind, requests.sent()]).toEqual(['madeEarlier', script]);
});

test('editing the amount or the account starts a new attempt; the method and the whole balance do not', async () => {
  // A refusal leaves neither a result nor `checking` behind, so one flow can submit five times
  // with a single POST each.
  const { keys } = expectRequests(Array(5).fill('POST declined').join(', '));
  const flow = filledFlow();
  const changes = [
    () => undefined,
    flow.withdrawAll,
    () => flow.chooseMethod('bank_transfer'),
    () => flow.chooseAccount('account-1'),
    () => flow.typeAmount('5000'),
  ];
  for (const change of changes) {
    change();
    await flow.submit();
  }
  // Replaces each key by the position of its first use, so equal numbers mean the same key. The 3
  // and 4 show that choosing an account and typing an amount each bring a new one.
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 0, 3, 4]);
});

test('does not send an attempt that could not be stored', async () => {
  const requests = expectRequests('POST made');
  // Only the first write fails. The attempt then ends before any request, and the flow stays ready
  // for the second submission, whose write succeeds.
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(new Error('full'));
  const flow = filledFlow();
  expect([(await flow.submit())?.kind, requests.sent()]).toEqual(['unsaved', '']);
  expect((await flow.submit())?.kind).toBe('made');
});

test.each([
  ['made', 'GET made'],
  ['made', 'GET 404, POST made'],
  ['refused', 'GET 404, POST declined'],
  ['unknown', 'GET 503'],
  ['unknown', 'GET bare'],
  ['unknown', 'GET 404, POST 503'],
])('the outcome of an attempt from before a restart is %s after %s', async (kind, script) => {
  await savePendingWithdrawal(COACH, ATTEMPT);
  const requests = expectRequests(script);
  // Records are kept per coach, so another coach's recovery finds nothing to look up.
  await new WithdrawalRecovery('coach-2').run();
  expect(requests.sent()).toBe('');

  const recovery = new WithdrawalRecovery(COACH);
  expect([await recovery.run(), requests.sent()]).toEqual([kind === 'made', script]);
  expect([await storedAs(kind), await recovery.isBlocking()]).toEqual([true, kind === 'unknown']);
  // The recovery reads the record again after storing the outcome: it is gone for a success, and
  // kept under the same key otherwise.
  const shownKey = kind === 'made' ? undefined : ATTEMPT.idempotencyKey;
  expect(recovery.state.read().attempt?.idempotencyKey).toBe(shownKey);
});

test('shows a refusal again after a restart until the coach has read it', async () => {
  const requests = expectRequests('POST declined');
  await filledFlow().submit();
  const recovery = new WithdrawalRecovery(COACH);
  // A stored refusal is returned as it is, without a request, so the log still holds just the
  // original POST at the end.
  await recovery.run();
  expect(recovery.state.read().attempt?.refusal).toBe('INSUFFICIENT_BALANCE');
  await recovery.dismiss();
  await recovery.run();
  expect(recovery.state.read().attempt).toBeUndefined();
  expect(requests.sent()).toBe('POST declined');
});

test('the recovery waits for a running submission, and then has nothing to do', async () => {
  const requests = expectRequests('POST lost, GET made');
  // Both calls queue up before either is awaited. The submission takes the first turn and removes
  // its record when it succeeds, so the recovery finds none and returns false.
  const submitted = filledFlow().submit();
  const recovered = new WithdrawalRecovery(COACH).run();
  expect([(await submitted)?.kind, await recovered]).toEqual(['made', false]);
  expect(requests.sent()).toBe('POST lost, GET made');
});

test('a late response does not remove a newer attempt', async () => {
  await savePendingWithdrawal(COACH, ATTEMPT);
  // The last call stands for the late response: by then the record holds key-2, which does not
  // match key-1, so it stays.
  await Promise.all([
    clearPendingWithdrawal(COACH, 'key-1'),
    savePendingWithdrawal(COACH, { ...ATTEMPT, idempotencyKey: 'key-2' }),
    clearPendingWithdrawal(COACH, 'key-1'),
  ]);
  expect(await readPendingWithdrawal(COACH)).toMatchObject({ idempotencyKey: 'key-2' });
});

// JSON drops an undefined method, and a record without one is read as a bank transfer. Cash pickup
// needs both a location and a slot, and the amount must be a positive whole number, not text;
// otherwise the whole record is ignored.
test.each([
  [{ method: undefined }, 'bank_transfer'],
  [{ method: 'cash_pickup', cashPickupLocationId: 'desk' }, undefined],
  [{ amountMinor: 0 }, undefined],
  [{ amountMinor: 12.5 }, undefined],
  [{ amountMinor: '5000' }, undefined],
])('the payout method of a stored record with %j is %s', async (change, method) => {
  const key = `tarnova/a11/pending-withdrawal/v1/${COACH}`;
  await AsyncStorage.setItem(key, JSON.stringify({ ...ATTEMPT, ...change }));
  expect((await readPendingWithdrawal(COACH))?.method).toBe(method);
});

test('an account that the wallet loads after the form has opened receives the money, unless cash was chosen', () => {
  const flow = new WithdrawalFlow(COACH, SUMMARY, []);
  flow.typeAmount('5000');
  // Read from the draft, because the state's own `method` stays undefined until the coach chooses
  // one.
  const method = () => flow.draftOf(flow.state.read()).method;
  expect(method()).toBe('cash_pickup');
  flow.takeAccounts([ACCOUNT]);
  expect(flow.draftOf(flow.state.read()).target).toMatchObject({ payoutAccountId: 'account-1' });
  flow.chooseMethod('cash_pickup');
  flow.takeAccounts([ACCOUNT]);
  expect(method()).toBe('cash_pickup');
});
