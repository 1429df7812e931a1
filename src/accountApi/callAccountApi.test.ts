import { fetchWebApi } from '@/runtime/network/webApiClient';

import { callAccountApi } from './callAccountApi';
import { fetchAccountDeletionEligibility } from './deletionApi';
import { fetchInviteShareLink, fetchInviteSummary, fetchInvites } from './invitesApi';
import {
  fetchNotificationPreferences,
  saveNotificationPreferences,
} from './notificationPreferencesApi';
import { fetchPointsLedger, fetchPointsRules, fetchPointsSummary } from './pointsApi';
import {
  fetchAccountBootstrap,
  fetchAccountProfile,
  mergeAccountProfile,
  saveAccountProfile,
} from './profileApi';
import { fetchSavedCoaches, updateSavedCoach } from './savedCoachesApi';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const server = jest.mocked(fetchWebApi);

function respondWith(data: object) {
  server.mockResolvedValue({ ok: true, data, correlationId: 'trace' });
}

beforeEach(() => {
  server.mockReset();
});

const account = '/api/mobile/account';
const wishlist = '/api/mobile/wishlist/items';
const preferences = { marketingEmail: true, locale: 'en', idempotencyKey: 'key' };
const profile = { displayName: 'Mia', avatarUrl: null, preferredLanguage: 'en' };

test.each<{ request: string; call: () => Promise<unknown>; body?: object }>([
  { request: `GET ${account}/bootstrap`, call: fetchAccountBootstrap },
  { request: `GET ${account}/profile`, call: fetchAccountProfile },
  {
    request: `PATCH ${account}/profile`,
    call: () => saveAccountProfile(profile),
    body: profile,
  },
  {
    request: `GET ${account}/notification-preferences`,
    call: fetchNotificationPreferences,
  },
  {
    request: `PATCH ${account}/notification-preferences`,
    call: () => saveNotificationPreferences(preferences),
    body: preferences,
  },
  { request: `GET ${account}/points/summary`, call: fetchPointsSummary },
  { request: `GET ${account}/points/rules`, call: fetchPointsRules },
  { request: `GET ${account}/points/ledger?limit=20`, call: () => fetchPointsLedger() },
  {
    request: `GET ${account}/points/ledger?limit=20&cursor=a%26b`,
    call: () => fetchPointsLedger('a&b'),
  },
  { request: `GET ${account}/invites/summary`, call: fetchInviteSummary },
  { request: `GET ${account}/invites/share-link`, call: fetchInviteShareLink },
  {
    request: `GET ${account}/invites?limit=20&cursor=c%2F1`,
    call: () => fetchInvites('c/1'),
  },
  {
    request: `GET ${wishlist}?limit=20&locale=zh-TW`,
    call: () => fetchSavedCoaches('zh-TW'),
  },
  {
    request: `POST ${wishlist}`,
    call: () => updateSavedCoach('coach 1', true, 'en'),
    body: { coachId: 'coach 1', locale: 'en' },
  },
  {
    request: `DELETE ${wishlist}?coachId=coach%201&locale=en`,
    call: () => updateSavedCoach('coach 1', false, 'en'),
  },
  {
    request: `GET ${account}/deletion/eligibility`,
    call: fetchAccountDeletionEligibility,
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
  expect(await callAccountApi('/path')).toEqual(result);
});

test('needs a session, and reports why no response came', async () => {
  const failure = { ok: false, status: 0, error: 'network_offline', failure: 'offline' } as const;
  server.mockResolvedValue(failure);
  expect(await fetchPointsRules()).toBe(failure);
  expect(server.mock.lastCall?.[2]).toEqual({ requiresSession: true });
});

test('reads a page of items', async () => {
  respondWith({
    ok: true,
    data: { items: [{ id: 'a', points: -5, change_type: 'expired' }, null] },
  });
  expect(await fetchPointsLedger()).toEqual({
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
  const before = await fetchAccountProfile();
  respondWith({ ok: true, data: { email: 'new@tarnova.example', emailVerified: true } });
  const saved = await saveAccountProfile(profile);
  if (!before.ok || !saved.ok) throw new Error('Both calls succeed');
  expect(mergeAccountProfile(before.data, saved.data)).toEqual({
    ...before.data,
    email: 'new@tarnova.example',
    emailVerified: true,
  });
});

test('reports a response without a list as an error', async () => {
  respondWith({ ok: true, data: {} });
  expect(await fetchSavedCoaches('en')).toMatchObject({
    ok: false,
    error: 'request_failed',
  });
});
