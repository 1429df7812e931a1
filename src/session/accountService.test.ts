import type { Session } from '@supabase/supabase-js';

import { readSessionInTime } from '@/runtime/backend/sessionRead';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import * as service from './accountService';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
jest.mock('@/runtime/backend/sessionRead', () => ({ readSessionInTime: jest.fn() }));

const server = jest.mocked(fetchWebApi);
const session = { access_token: 'token' } as Session;

function respondWith(data: object) {
  server.mockResolvedValue({ ok: true, data, correlationId: 'trace' });
}

beforeEach(() => {
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session });
  server.mockReset();
});

const account = '/api/mobile/account';
const wishlist = '/api/mobile/wishlist/items';
const preferences = { marketingEmail: true, locale: 'en', idempotencyKey: 'key' };
const profile = { displayName: 'Mia', avatarUrl: null, preferredLanguage: 'en' };

test.each<{ request: string; call: () => Promise<unknown>; body?: object }>([
  { request: `GET ${account}/bootstrap`, call: service.fetchAccountBootstrap },
  { request: `GET ${account}/profile`, call: service.fetchAccountProfile },
  {
    request: `PATCH ${account}/profile`,
    call: () => service.saveAccountProfile(profile),
    body: profile,
  },
  {
    request: `GET ${account}/notification-preferences`,
    call: service.fetchNotificationPreferences,
  },
  {
    request: `PATCH ${account}/notification-preferences`,
    call: () => service.saveNotificationPreferences(preferences),
    body: preferences,
  },
  { request: `GET ${account}/points/summary`, call: service.fetchPointsSummary },
  { request: `GET ${account}/points/rules`, call: service.fetchPointsRules },
  { request: `GET ${account}/points/ledger?limit=20`, call: () => service.fetchPointsLedger() },
  {
    request: `GET ${account}/points/ledger?limit=20&cursor=a%26b`,
    call: () => service.fetchPointsLedger('a&b'),
  },
  { request: `GET ${account}/invites/summary`, call: service.fetchInviteSummary },
  { request: `GET ${account}/invites/share-link`, call: service.fetchInviteShareLink },
  {
    request: `GET ${account}/invites?limit=20&cursor=c%2F1`,
    call: () => service.fetchInvites('c/1'),
  },
  {
    request: `GET ${wishlist}?limit=20&locale=zh-TW`,
    call: () => service.fetchSavedCoaches('zh-TW'),
  },
  {
    request: `POST ${wishlist}`,
    call: () => service.updateSavedCoach('coach 1', true, 'en'),
    body: { coachId: 'coach 1', locale: 'en' },
  },
  {
    request: `DELETE ${wishlist}?coachId=coach%201&locale=en`,
    call: () => service.updateSavedCoach('coach 1', false, 'en'),
  },
  {
    request: `GET ${account}/deletion/eligibility`,
    call: service.fetchAccountDeletionEligibility,
  },
])('sends $request', async ({ request, call, body }) => {
  respondWith({ ok: true, data: { items: [] } });
  expect(await call()).toMatchObject({ ok: true });
  const [path, sent] = server.mock.calls[0] ?? [];
  expect(`${sent?.method ?? 'GET'} ${path}`).toBe(request);
  expect(sent?.body && JSON.parse(String(sent.body))).toEqual(body);
});

test.each([
  [
    { ok: true, data: null },
    { ok: true, data: null },
  ],
  [{ ok: true }, { ok: false, status: 400, error: 'request_failed' }],
  [
    { ok: false, data: {}, error: 'Not now!' },
    { ok: false, status: 400, error: 'Not now!' },
  ],
])('unwraps the response %j', async (envelope, result) => {
  respondWith(envelope);
  expect(await service.callAccountApi('/path')).toEqual(result);
});

test('reports why a request was not sent or got no response', async () => {
  const failure = { ok: false, status: 0, error: 'network_offline', failure: 'offline' } as const;
  server.mockResolvedValue(failure);
  expect(await service.fetchPointsRules()).toBe(failure);

  server.mockClear();
  jest.mocked(readSessionInTime).mockResolvedValue({ ok: true, session: null });
  expect(isSupabaseConfigured).toBe(true);
  expect(await service.fetchPointsRules()).toMatchObject({ status: 401, error: 'missing_session' });
  expect(server).not.toHaveBeenCalled();
});

test('reads a page of items', async () => {
  respondWith({
    ok: true,
    data: { items: [{ id: 'a', points: -5, change_type: 'expired' }, null] },
  });
  expect(await service.fetchPointsLedger()).toEqual({
    ok: true,
    data: {
      items: [{ id: 'a', points: -5, change_type: 'expired', expires_at: null, created_at: null }],
      nextCursor: null,
    },
  });
});

test('a saved change keeps the rest of the profile', async () => {
  respondWith({
    ok: true,
    data: { displayName: 'Mia', email: 'mia@tarnova.example', role: 'coach' },
  });
  const before = await service.fetchAccountProfile();
  respondWith({ ok: true, data: { email: 'new@tarnova.example', emailVerified: true } });
  const saved = await service.saveAccountProfile(profile);
  if (!before.ok || !saved.ok) throw new Error('Both calls succeed');
  expect(service.mergeAccountProfile(before.data, saved.data)).toEqual({
    ...before.data,
    email: 'new@tarnova.example',
    emailVerified: true,
  });
});

test('reports a response without a list as an error', async () => {
  respondWith({ ok: true, data: {} });
  expect(await service.fetchSavedCoaches('en')).toMatchObject({
    ok: false,
    error: 'request_failed',
  });
});
