import AsyncStorage from '@react-native-async-storage/async-storage';

import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { mockResponses, mockFailure, sentRequests } from '@/testing/scriptedWebApi';
import { userAuth } from '@/testing/testAuth';

import {
  confirmBooking,
  fetchBookingAvailability,
  findUnpaidOrder,
  findUnsettledOrder,
  previewBookingPricing,
} from './bookingApi';
import { bookingPayloadFingerprint } from './bookingOperationStore';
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
const KEY = 'tarnova/booking-operation/v1/mia/coach';
const CHANGED = { ...REQUEST, quoteId: 'second' };

const signInAs = (userId: string) =>
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session: userAuth(userId).session });
const confirmations = () => sentRequests().filter(({ path }) => path.endsWith('/confirm'));

const committed = (orderId: string) => ({ status: 'committed', result: { orderId } });
const booked = (orderId: string) => ({ data: { kind: 'booked', order: { orderId } } });
const NOT_FOUND = { status: 'not_found' };

/** Neither the confirmation nor the lookup after it receives a response. */
async function loseResponse(request = REQUEST) {
  mockFailure('network_aborted', 0);
  mockFailure('network_offline', 0);
  expect(await confirmBooking(request)).toMatchObject({ error: 'network_offline' });
}

beforeEach(async () => {
  jest.mocked(fetchWebApi).mockReset();
  signInAs('mia');
  await AsyncStorage.clear();
});

test.each([
  ['a status', () => mockResponses(NOT_FOUND)],
  ['404', () => mockFailure('request_failed', 404)],
])('equivalent requests use the same key while the server answers with %s', async (_, respond) => {
  await loseResponse();
  respond();
  mockResponses({ orderId: 'order' });
  await confirmBooking({ ...REQUEST, slotIds: ['a', 'b'], contactEmail: 'mia@example.com' });

  const [first, second] = confirmations();
  expect(first?.body).toMatchObject({ slotIds: ['a', 'b'], contactEmail: ' Mia@Example.com' });
  expect(first?.headers).toHaveProperty('X-Tarnova-Consent-Version');
  expect(second?.body.operationKey).toBe(first?.body.operationKey);
  expect(await AsyncStorage.getAllKeys()).not.toContain(KEY);
});

test('simultaneous confirmations use the same key', async () => {
  mockResponses({ orderId: 'order' }, { orderId: 'order' });
  await Promise.all([confirmBooking(REQUEST), confirmBooking(REQUEST)]);
  expect(new Set(confirmations().map(({ body }) => body.operationKey)).size).toBe(1);
});

describe('looks up a confirmation without a clear response immediately', () => {
  test.each([
    ['network_aborted', 0],
    ['request_failed', 500],
    ['network_invalid_response', 200],
  ])('after %s, %i', async (error, status) => {
    mockFailure(error, status);
    mockResponses(committed('order'));
    expect(await confirmBooking(REQUEST)).toMatchObject(booked('order'));
    expect(await AsyncStorage.getAllKeys()).not.toContain(KEY);
  });

  test.each([
    [NOT_FOUND, 'request_failed'],
    [{ status: 'committing' }, 'BOOKING_OPERATION_RECOVERING'],
  ])('the lookup result %j leads to the error %s', async (lookup, error) => {
    mockFailure('request_failed', 500);
    mockResponses(lookup);
    expect(await confirmBooking(REQUEST)).toMatchObject({ ok: false, error });
  });

  test('not after a refusal', async () => {
    mockFailure('SLOT_CONFLICT');
    expect(await confirmBooking(REQUEST)).toMatchObject({ error: 'SLOT_CONFLICT' });
    expect(sentRequests()).toHaveLength(1);
  });
});

const unpaid = { orderStatus: 'pending_payment' };
const confirming = { ...unpaid, paymentConfirming: true };
const paid = { orderStatus: 'paid_pending_coach_confirm' };
const cancelled = { orderStatus: 'cancelled' };
const earlierOrderFirst = { data: { kind: 'earlierOrder', orderId: 'old' } };

test.each([
  ['the same request', REQUEST, unpaid, booked('old')],
  ['the same request', REQUEST, confirming, earlierOrderFirst],
  ['the same request', REQUEST, paid, earlierOrderFirst],
  ['the same request', REQUEST, cancelled, booked('new')],
  ['a changed request', CHANGED, unpaid, earlierOrderFirst],
  ['a changed request', CHANGED, paid, booked('new')],
  ['a changed request', CHANGED, cancelled, booked('new')],
])('%s after an order whose response was lost: %j %j', async (_, request, order, outcome) => {
  await loseResponse();
  mockResponses(committed('old'), order, { orderId: 'new' });
  expect(await confirmBooking(request)).toMatchObject(outcome);

  const keys = confirmations().map(({ body }) => body.operationKey);
  const isNew = outcome !== earlierOrderFirst && order !== unpaid;
  expect(new Set(keys).size).toBe(isNew ? 2 : 1);
});

test('an earlier order takes priority and reserves its times until it is settled', async () => {
  await loseResponse();
  for (let presses = 0; presses < 2; presses += 1) {
    mockResponses(committed('old'), unpaid);
    expect(await confirmBooking(CHANGED)).toMatchObject(earlierOrderFirst);
  }
  mockResponses(committed('old'), unpaid, committed('old'), cancelled);
  expect(await findUnsettledOrder('coach')).toBe('old');
  expect(await findUnsettledOrder('coach')).toBeUndefined();
  expect(await findUnsettledOrder('another coach')).toBeUndefined();
});

test.each([
  ['an order that has just been made', () => mockResponses({ orderId: 'order' }), []],
  [
    'an order whose response was lost',
    () => {
      mockFailure('network_aborted', 0);
      mockFailure('network_offline', 0);
    },
    [committed('order')],
  ],
])('finds %s while it is unpaid', async (_, respond, lookup) => {
  expect(await findUnpaidOrder('coach')).toBeUndefined();
  expect(sentRequests()).toEqual([]);
  respond();
  await confirmBooking(REQUEST);
  mockResponses(...lookup, confirming, ...lookup, unpaid, ...lookup);
  mockFailure('network_offline', 0);
  mockResponses(...lookup, cancelled);
  expect(await findUnpaidOrder('coach')).toBeUndefined();
  expect(await findUnpaidOrder('coach')).toBe('order');
  expect(await findUnpaidOrder('coach')).toBe('order');
  expect(await findUnpaidOrder('coach')).toBeUndefined();
  expect(await findUnpaidOrder('another coach')).toBeUndefined();
});

test('a failed lookup blocks only the user of that booking', async () => {
  await loseResponse();
  mockFailure('network_timeout', 0);
  expect(await confirmBooking(CHANGED)).toMatchObject({ error: 'network_timeout' });
  expect(confirmations()).toHaveLength(1);

  signInAs('ana');
  mockResponses({ orderId: 'new' });
  expect(await confirmBooking(CHANGED)).toMatchObject(booked('new'));
});

test('sends nothing without a stored key or a session, except for free times', async () => {
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(new Error('full'));
  await expect(confirmBooking(REQUEST)).rejects.toThrow();
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session: null });
  expect(await confirmBooking(REQUEST)).toMatchObject({ ok: false, error: 'missing_session' });
  expect(sentRequests()).toEqual([]);

  mockResponses({ slots: [{ id: 'a', start: 'soon', end: REQUEST.endAt }, null] });
  const query = { coachUserId: 'coach', startDate: 'a', endDate: 'b', pricePerHour: 0 };
  expect(await fetchBookingAvailability(query)).toEqual({ ok: true, data: { slots: [] } });
  expect(sentRequests()[0]?.path).toMatch(/endDate=b&pricePerHour=0$/);
});

test('a quote preserves unknown fields, and is invalid without a price', async () => {
  const pricing = { payableAmount: 0, currency: ' eur', policy: { version: 3 } };
  mockResponses({ pricing }, { pricing: { currency: 'EUR' } });
  expect(await previewBookingPricing(REQUEST)).toMatchObject({
    data: { pricing: { currency: 'EUR', maxPoints: 0 }, expectedPricing: pricing },
  });
  expect(await previewBookingPricing(REQUEST)).toMatchObject({ error: 'network_invalid_response' });
});

test('a fingerprint depends on the order of lists, but not of keys', () => {
  const fingerprint = bookingPayloadFingerprint({ a: [{ x: 1, y: 2 }, 3], b: null });
  expect(bookingPayloadFingerprint({ b: null, a: [{ y: 2, x: 1 }, 3] })).toBe(fingerprint);
  expect(bookingPayloadFingerprint({ a: [3, { x: 1, y: 2 }], b: null })).not.toBe(fingerprint);
});
