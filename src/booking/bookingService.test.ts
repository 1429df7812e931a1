import AsyncStorage from '@react-native-async-storage/async-storage';

import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { answers, refuses, sentRequests } from '@/testing/scriptedWebApi';
import { userAuth } from '@/testing/testAuth';

import { bookingPayloadFingerprint } from './bookingOperationStore';
import {
  confirmBooking,
  fetchBookingAvailability,
  findHoldingOrder,
  previewBookingPricing,
} from './bookingService';
import type { BookingConfirmRequest } from './bookingTypes';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/sessionRead');

const REQUEST: BookingConfirmRequest = {
  coachUserId: 'coach',
  resortId: 'resort',
  lessonType: 'private',
  adultCount: 1,
  childCount: 0,
  startAt: '2030-02-05T00:00:00Z',
  endAt: '2030-02-05T03:00:00Z',
  hours: 3,
  slots: [],
  slotIds: ['b', 'a'],
  sportType: 'single_board',
  contactName: 'Mia',
  contactPhone: '+819000000001',
  contactEmail: ' Mia@Example.com',
  note: '',
  pointsToUse: 0,
  legalAcknowledgements: { terms: true, privacy: true, risk: true },
  paymentChannel: 'credit_card',
  paymentMode: 'mobile_intent',
  locale: 'en',
  quoteId: 'first',
  expectedPricing: { payableAmount: 45_000 },
};
const CHANGED = { ...REQUEST, quoteId: 'second' };

const signInAs = (userId: string) =>
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session: userAuth(userId).session });
const confirmations = () => sentRequests().filter(({ path }) => path.endsWith('/confirm'));

const made = (orderId: string) => ({ status: 'committed', result: { orderId } });
const booked = (orderId: string) => ({ data: { kind: 'booked', order: { orderId } } });
const NOT_MADE = { status: 'not_found' };

/** Neither the confirmation nor the lookup after it has a response. */
async function loseTheAnswer(request = REQUEST) {
  refuses('network_aborted', 0);
  refuses('network_offline', 0);
  expect(await confirmBooking(request)).toMatchObject({ error: 'network_offline' });
}

beforeEach(async () => {
  jest.mocked(fetchWebApi).mockReset();
  signInAs('mia');
  await AsyncStorage.clear();
});

test('the same request keeps its key until it is answered, however it is written', async () => {
  await loseTheAnswer();
  answers(NOT_MADE, { orderId: 'order' });
  await confirmBooking({ ...REQUEST, slotIds: ['a', 'b'], contactEmail: 'mia@example.com' });

  const [first, second] = confirmations();
  expect(first?.body).toMatchObject({ slotIds: ['a', 'b'], contactEmail: ' Mia@Example.com' });
  expect(first?.headers).toHaveProperty('X-Tarnova-Consent-Version');
  expect(second?.body.operationKey).toBe(first?.body.operationKey);
  expect(await AsyncStorage.getAllKeys()).toEqual([]);
});

test('two confirmations at once carry one key', async () => {
  answers({ orderId: 'order' }, { orderId: 'order' });
  await Promise.all([confirmBooking(REQUEST), confirmBooking(REQUEST)]);
  expect(new Set(confirmations().map(({ body }) => body.operationKey)).size).toBe(1);
});

describe('a confirmation without a clear response is looked up at once', () => {
  test.each([
    ['network_aborted', 0],
    ['request_failed', 500],
    ['network_invalid_response', 200],
  ])('after %s, %i', async (error, status) => {
    refuses(error, status);
    answers(made('order'));
    expect(await confirmBooking(REQUEST)).toMatchObject(booked('order'));
    expect(await AsyncStorage.getAllKeys()).toEqual([]);
  });

  test.each([
    [NOT_MADE, 'request_failed'],
    [{ status: 'committing' }, 'BOOKING_OPERATION_RECOVERING'],
  ])('and %j is the error %s', async (lookup, error) => {
    refuses('request_failed', 500);
    answers(lookup);
    expect(await confirmBooking(REQUEST)).toMatchObject({ ok: false, error });
  });

  test('but not after a refusal', async () => {
    refuses('SLOT_CONFLICT');
    expect(await confirmBooking(REQUEST)).toMatchObject({ error: 'SLOT_CONFLICT' });
    expect(sentRequests()).toHaveLength(1);
  });
});

const unpaid = { orderStatus: 'pending_payment' };
const confirming = { ...unpaid, paymentConfirming: true };
const paid = { orderStatus: 'paid_pending_coach_confirm' };
const over = { orderStatus: 'cancelled' };
const comesFirst = { data: { kind: 'earlierOrder', orderId: 'old' } };

test.each([
  ['the same request', REQUEST, unpaid, booked('old')],
  ['the same request', REQUEST, confirming, comesFirst],
  ['the same request', REQUEST, paid, comesFirst],
  ['the same request', REQUEST, over, booked('new')],
  ['a changed request', CHANGED, unpaid, comesFirst],
  ['a changed request', CHANGED, paid, booked('new')],
  ['a changed request', CHANGED, over, booked('new')],
])('%s after an untold order: %j %j', async (_, request, order, outcome) => {
  await loseTheAnswer();
  answers(made('old'), order, { orderId: 'new' });
  expect(await confirmBooking(request)).toMatchObject(outcome);

  const keys = confirmations().map(({ body }) => body.operationKey);
  const isNew = outcome !== comesFirst && order !== unpaid;
  expect(new Set(keys).size).toBe(isNew ? 2 : 1);
});

test('an order that comes first does so until it is settled, and holds its times', async () => {
  await loseTheAnswer();
  for (let presses = 0; presses < 2; presses += 1) {
    answers(made('old'), unpaid);
    expect(await confirmBooking(CHANGED)).toMatchObject(comesFirst);
  }
  answers(made('old'), unpaid, made('old'), over);
  expect(await findHoldingOrder('coach')).toBe('old');
  expect(await findHoldingOrder('coach')).toBeUndefined();
  expect(await findHoldingOrder('another coach')).toBeUndefined();
});

test('a lookup that fails holds back its own user, and nobody else', async () => {
  await loseTheAnswer();
  refuses('network_timeout', 0);
  expect(await confirmBooking(CHANGED)).toMatchObject({ error: 'network_timeout' });
  expect(confirmations()).toHaveLength(1);

  signInAs('ana');
  answers({ orderId: 'new' });
  expect(await confirmBooking(CHANGED)).toMatchObject(booked('new'));
});

test('nothing is sent without a stored key or a session, but for the free times', async () => {
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(new Error('full'));
  await expect(confirmBooking(REQUEST)).rejects.toThrow('full');
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session: null });
  expect(await confirmBooking(REQUEST)).toEqual({ ok: false, error: 'missing_session' });
  expect(sentRequests()).toEqual([]);

  answers({ slots: [{ id: 'a', start: 'soon', end: REQUEST.endAt }, null] });
  const query = { coachUserId: 'coach', startDate: 'a', endDate: 'b', pricePerHour: 0 };
  expect(await fetchBookingAvailability(query)).toEqual({ ok: true, data: { slots: [] } });
  expect(sentRequests()[0]?.path).toMatch(/endDate=b&pricePerHour=0$/);
});

test('a quote keeps what the app does not read, and one without a price is none', async () => {
  const pricing = { payableAmount: 0, currency: ' eur', policy: { version: 3 } };
  answers({ pricing }, { pricing: { currency: 'EUR' } });
  expect(await previewBookingPricing(REQUEST)).toMatchObject({
    data: { pricing: { currency: 'EUR', maxPoints: 0 }, expectedPricing: pricing },
  });
  expect(await previewBookingPricing(REQUEST)).toMatchObject({ error: 'network_invalid_response' });
});

test('a fingerprint knows the order of a list, but not that of keys', () => {
  const print = bookingPayloadFingerprint({ a: [{ x: 1, y: 2 }, 3], b: null });
  expect(bookingPayloadFingerprint({ b: null, a: [{ y: 2, x: 1 }, 3] })).toBe(print);
  expect(bookingPayloadFingerprint({ a: [3, { x: 1, y: 2 }], b: null })).not.toBe(print);
});
