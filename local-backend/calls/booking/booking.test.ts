/*
 * Exercises the learner's path from a quote to a paid order by sending requests to a test backend.
 * `learner()` signs in and returns small helpers that share the client, while `control` stands
 * outside the app's API: it reads orders, moves the clock and sets how long a charge takes to
 * settle. Payments go through the test payment service, so a test can see the moment between a
 * charge and the server hearing of it. Several tests use the same unpaid order and the same key
 * names, so each one needs the sample data in its initial state.
 */
import { addDaysToDateKey, utcDateKey } from '../../../src/domain/dateKeys';
import { MINUTE_MS } from '../../../src/domain/durations';
import { getLegalConsentBundle } from '../../../src/domain/legal/consentBundle';
import { LEGAL_POLICY_VERSION } from '../../../src/domain/legal/legalPolicy';
import { backendForTests } from '../../backendForTests';
import type { Order } from '../../data/orders';
import { people } from '../../data/people';
import { sampleOrderId } from '../../data/sampleOrderIds';

const { call, control, signIn } = backendForTests();

const UNPAID = sampleOrderId('unpaid');
/**
 * The confirm call answers 426 without the app version. `ask` sends these headers unless a call
 * passes its own.
 */
const LEGAL = { 'x-tarnova-app-version': '1', 'x-tarnova-consent-version': LEGAL_POLICY_VERSION };
/**
 * The documents are the English ones, so a request that uses this consent must also say `locale:
 * 'en'`.
 */
const consent = (risk: boolean) => ({
  documents: getLegalConsentBundle('en'),
  acknowledged: { terms: true, privacy: true, risk },
});

const ordersOfLearner = () => control(`orders?learnerId=${people.learner.id}`) as Promise<Order[]>;
const chargesOf = async (orderId: string) =>
  (await ordersOfLearner()).find(({ id }) => id === orderId)?.charges;
/**
 * Sends no session, because knowing the client secret is enough to pay. The status is 200 for a
 * charge and 409 if the attempt is no longer open.
 */
const payOnSheet = async ({ clientSecret }: { clientSecret: string }) =>
  (await call(`POST /test-payments/intents/${clientSecret}`)).status;

async function learner() {
  const client = await signIn(people.learner.email);
  // `replace` with a string changes just the first space, so `GET booking/init` becomes `GET
  // /api/mobile/booking/init`. The result is the body alone, and a refusal shows up as its `error`
  // field.
  const ask = async (request: string, body?: object, headers: Record<string, string> = LEGAL) =>
    (await call(request.replace(' ', ' /api/mobile/'), body, client, headers)).body;
  return {
    ask,
    // The key goes into both the body and the header, because the server refuses a request in
    // which they differ. These headers replace `LEGAL`, which the payment calls do not need.
    withKey: (name: string, operationKey: string) =>
      ask(`POST orders/${UNPAID}/${name}`, { operationKey }, { 'idempotency-key': operationKey }),
    // The link claims success every time, so a `pending` answer shows that the server does not
    // believe it.
    status: (id = UNPAID) => ask(`GET payment/return-status?order_id=${id}&result=success`),
    /** A valid booking request. */
    async quoted() {
      // The calls build on each other: init names the resort, availability the slot, and preview
      // needs both to issue the quote.
      const coachUserId = people.coach.id;
      const { coachResorts } = await ask(`GET booking/init?coachId=${coachUserId}`);
      const [from, to] = [60, 80].map((days) => addDaysToDateKey(utcDateKey(Date.now()), days));
      const query = `coachUserId=${coachUserId}&startDate=${from}&endDate=${to}`;
      const { slots } = await ask(`GET booking/availability?${query}`);
      const riders = { lessonType: 'private', adultCount: 1, childCount: 0 };
      const lesson = { coachUserId, resortId: coachResorts[0].id, slotIds: [slots[0].id] };
      // `hours` is wrong for a real lesson, but the server does not read it, so the price must
      // still come out right.
      const request = { ...riders, ...lesson, hours: 0.1, pointsToUse: 100 };
      // The pricing is sent back unchanged as `expectedPricing`, since confirm compares it field
      // by field with the stored quote.
      const { quoteId, pricing } = await ask('POST booking/preview', request);
      return {
        ...request,
        quoteId,
        expectedPricing: pricing,
        operationKey: 'key',
        sportType: 'double_board',
        contactName: 'Mia',
        contactPhone: '+819000000001',
        contactEmail: 'mia@example.com',
        paymentChannel: 'credit_card',
        locale: 'en',
        legalConsent: consent(true),
      };
    },
  };
}

test('a key creates one order at the correct price, even if the request arrives twice at the same time', async () => {
  const { ask, quoted } = await learner();
  const request = await quoted();
  const before = (await ordersOfLearner()).length;
  expect(await ask('GET booking/operation?operationKey=key')).toEqual({ status: 'not_found' });

  // Both requests are under way before either is answered. The server looks up the key, books and
  // stores the result without awaiting, so the later one finds the stored result.
  const [result, again] = await Promise.all([1, 2].map(() => ask('POST booking/confirm', request)));
  expect(again).toEqual(result);
  expect(result.chargeAmount).toBe(44_900);
  expect(await ordersOfLearner()).toHaveLength(before + 1);
  expect(await ask('GET booking/operation?operationKey=key')).toEqual({
    status: 'committed',
    result,
  });
  // A new key is not answered from the stored response, so the booking runs again and meets the
  // slot that the first order took.
  expect(await ask('POST booking/confirm', { ...request, operationKey: 'other' })).toMatchObject({
    error: 'SLOT_ALREADY_BOOKED',
  });
});

// Each case spoils one field of a valid request. An expected price of just `payableAmount` fails
// although 44,900 is right, because the whole pricing object is compared. With 200 points the
// learner has enough, but the price differs from the one quoted for 100; with 1,000,000 fewer
// points can be used than requested.
test.each([
  [{ quoteId: 'made up' }, 'BOOKING_QUOTE_EXPIRED'],
  [{ expectedPricing: { payableAmount: 44_900 } }, 'BOOKING_PRICE_RECONFIRMATION_REQUIRED'],
  [{ pointsToUse: 200 }, 'BOOKING_PRICE_RECONFIRMATION_REQUIRED'],
  [{ pointsToUse: 1_000_000 }, 'BOOKING_POINTS_CHANGED'],
  [{ adultCount: 2 }, 'INVALID_RIDER_COUNTS'],
  [{ contactPhone: '9000' }, 'INVALID_CONTACT_DETAILS'],
  [{ legalConsent: consent(false) }, 'RISK_NOTICE_REQUIRED'],
  [{ locale: 'zh-CN' }, 'CONSENT_VERSION_REQUIRED'],
])(
  'a booking request with a wrong field (%#) is refused and reserves nothing',
  async (change, error) => {
    const { ask, quoted } = await learner();
    const request = await quoted();
    expect(await ask('POST booking/confirm', { ...request, ...change })).toMatchObject({ error });
    // The unchanged request uses the same quote and the same key, so this also shows that a
    // refusal neither uses up the quote nor stores anything under the key.
    expect(await ask('POST booking/confirm', request)).toHaveProperty('orderId');
  },
);

test('only the latest attempt can be charged, and only once', async () => {
  const { withKey, status } = await learner();
  const first = await withKey('card-intent', 'first');
  expect(await withKey('card-intent', 'first')).toEqual(first);
  // A new key with another payment method ends the first attempt, so its key and its secret both
  // stop working below.
  const second = await withKey('alipay-intent', 'second');
  expect(await withKey('card-intent', 'first')).toMatchObject({
    error: 'PAYMENT_ATTEMPT_TERMINAL',
  });
  expect(await payOnSheet(first)).toBe(409);
  expect(await status()).toMatchObject({ paymentStatus: 'pending', paymentChannel: 'alipay' });

  // The array's items are awaited from left to right, so the second payment starts after the first
  // has succeeded.
  expect([await payOnSheet(second), await payOnSheet(second)]).toEqual([200, 409]);
  // The payment service has not told the server about the charge yet.
  expect(await status()).toMatchObject({ paymentStatus: 'pending' });
  expect(await withKey('card-intent', 'third')).toMatchObject({ error: 'PAYMENT_CONFIRMING' });
  // A minute is enough for the news of the charge to reach the server, and the refusal changes
  // from "confirming" to "already paid".
  await control('clock', { aheadMs: MINUTE_MS });
  expect(await withKey('card-intent', 'third')).toMatchObject({ error: 'ORDER_ALREADY_PAID' });
  expect(await withKey('payment-cancel', 'second')).toMatchObject({ terminal: false });
  expect(await chargesOf(UNPAID)).toHaveLength(1);
});

test('a cancellation also applies if it arrives before the payment request', async () => {
  const { withKey } = await learner();
  // No attempt has this key yet. The server must remember the cancelled key, or the delayed
  // payment request would open an attempt that the learner gave up.
  expect(await withKey('payment-cancel', 'late')).toMatchObject({ terminal: true });
  expect(await withKey('card-intent', 'late')).toMatchObject({ error: 'PAYMENT_ATTEMPT_TERMINAL' });
});

test('a charge in progress cannot be cancelled or repeated, and its order does not expire', async () => {
  const { withKey, status } = await learner();
  // The charge settles after 90 minutes. The clock steps below add up: after 60 minutes it is
  // still pending, and after 60 + 30 = 90 it is paid.
  await control('payment-service', { settlesAfterMs: 90 * MINUTE_MS });
  await payOnSheet(await withKey('card-intent', 'first'));
  await control('clock', { aheadMs: 60 * MINUTE_MS });
  expect(await withKey('payment-cancel', 'first')).toMatchObject({ terminal: false });
  expect(await withKey('card-intent', 'second')).toMatchObject({ error: 'PAYMENT_CONFIRMING' });
  expect(await status()).toMatchObject({ paymentStatus: 'pending' });
  await control('clock', { aheadMs: 30 * MINUTE_MS });
  expect(await status()).toMatchObject({ paymentStatus: 'paid' });
});

describe('a top-up', () => {
  const id = sampleOrderId('awaitingTopup');
  // `as const` makes this a tuple, so that it can be spread into the parameters of `ask`.
  const INTENT = [`POST orders/${id}/reschedule/topup-intent`, { channel: 'alipay' }] as const;

  test('is paid like an order', async () => {
    const { ask, status } = await learner();
    const intent = await ask(...INTENT);
    // No key is sent, yet the repeated request must return the same intent instead of opening a
    // second one.
    expect(await ask(...INTENT)).toEqual(intent);
    await payOnSheet(intent);
    expect(await ask(...INTENT)).toEqual({ state: 'confirming' });
    await control('clock', { aheadMs: MINUTE_MS });
    expect(await ask(...INTENT)).toEqual({ state: 'paid' });
    expect(await status(id)).toMatchObject({
      paymentStatus: 'paid',
      paymentPurpose: 'reschedule_topup',
    });
    // One charge is for the original order and the other for the top-up.
    expect(await chargesOf(id)).toHaveLength(2);
  });

  test('cannot be paid after it was withdrawn, even if the payment sheet is still open', async () => {
    const { ask } = await learner();
    const intent = await ask(...INTENT);
    await ask(`POST orders/${id}/reschedule/withdraw`, {});
    // The sheet still holds the old secret, so the payment service itself has to refuse it after
    // the withdrawal.
    expect(await payOnSheet(intent)).toBe(409);
  });
});
