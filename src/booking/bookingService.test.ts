import AsyncStorage from '@react-native-async-storage/async-storage';

import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { answers, refuses, sentRequests } from '@/testing/scriptedWebApi';
import { userAuth } from '@/testing/testAuth';

import { bookingPayloadFingerprint } from './bookingOperationStore';
import { confirmBooking, fetchBookingAvailability, previewBookingPricing } from './bookingService';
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

async function loseTheAnswer() {
  refuses('network_aborted', 0);
  await confirmBooking(REQUEST);
}

beforeEach(async () => {
  jest.mocked(fetchWebApi).mockReset();
  signInAs('mia');
  await AsyncStorage.clear();
});

test('the same request keeps its key until it is answered, however it is written', async () => {
  await loseTheAnswer();
  answers({ orderId: 'order' });
  await confirmBooking({ ...REQUEST, slotIds: ['a', 'b'], contactEmail: 'mia@example.com' });

  const [first, second] = sentRequests();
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

const held = (holdExpiresAt: string) => ({ orderId: 'old', holdExpiresAt });

test.each([
  [{ status: 'committed', result: held('2999-01-01') }, { data: { orderId: 'old' } }, 1],
  [{ status: 'committed', result: held('2020-01-01') }, { data: { orderId: 'new' } }, 2],
  [{ status: 'committing' }, { error: 'BOOKING_OPERATION_RECOVERING', status: 409 }, 1],
  [{ status: 'not_found' }, { data: { orderId: 'new' } }, 2],
])('a changed request first asks after the earlier one: %j', async (lookup, result, keys) => {
  await loseTheAnswer();
  answers(lookup, { orderId: 'new' });
  expect(await confirmBooking(CHANGED)).toMatchObject(result);
  expect(new Set(confirmations().map(({ body }) => body.operationKey)).size).toBe(keys);
});

test('a lookup that fails holds back its own user, and nobody else', async () => {
  await loseTheAnswer();
  refuses('network_timeout', 0);
  expect(await confirmBooking(CHANGED)).toMatchObject({ error: 'network_timeout' });
  expect(confirmations()).toHaveLength(1);

  signInAs('ana');
  answers({ orderId: 'new' });
  expect(await confirmBooking(CHANGED)).toMatchObject({ data: { orderId: 'new' } });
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
