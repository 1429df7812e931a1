/*
 * Runs the real client library against a replaced `fetch`, so that session storage, expiry checks,
 * refresh refusals and the request deadline are tested as the library meets them. `getSupabase`
 * keeps one client, so each test signs in by itself instead of relying on a session that an
 * earlier one left. Most tests move a fake clock, because lifetimes, retries and deadlines all
 * depend on time.
 */
import { getItemAsync } from 'expo-secure-store';
import { WebSocket } from 'ws';

import { untilAborted } from '../network/abortSignals';
import { allowRefreshNow } from './failedRefresh';
import { removeStoredSession } from './storedSession';
import { getSupabase } from './supabaseClient';

// The client library needs a global WebSocket when it is created, and this Node version has none.
Object.assign(globalThis, { WebSocket });

/**
 * Has no `expires_at`, so the library counts the 3,600 seconds from the moment of the response.
 */
const SESSION = {
  access_token: 'access',
  refresh_token: 'refresh',
  token_type: 'bearer',
  expires_in: 3_600,
  user: { id: 'user-1' },
};
const CREDENTIALS = { email: 'a@tarnova.example', password: 'secret' };
const HOUR_MS = 3_600_000;

test('stores the session encrypted, and notices when it is removed from storage', async () => {
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response(JSON.stringify(SESSION), { status: 200 }));
  const { auth } = getSupabase();
  expect(getSupabase().auth).toBe(auth);

  await auth.signInWithPassword(CREDENTIALS);
  expect((await auth.getSession()).data.session?.user.id).toBe('user-1');
  // The library's key and the one that `sessionKey` builds must stay equal. Otherwise
  // `removeStoredSession` would leave behind the record that the library reads.
  expect(await getItemAsync('sb-localhost-auth-token')).toContain('access');

  await removeStoredSession();
  expect((await auth.getSession()).data.session).toBeNull();
  // The library's refresh timer runs on real time here and would go on ticking after the test.
  await auth.stopAutoRefresh();
});

test.each([
  ['an hour ahead', HOUR_MS, HOUR_MS],
  ['an hour behind', -HOUR_MS, HOUR_MS],
  ['set back meanwhile', 0, -7 * HOUR_MS],
])('with the clock %s, a session is refreshed once its hour is over', async (_, offset, passed) => {
  jest.useFakeTimers();
  const server = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    // `offset` is how far the phone is ahead of the server. An hour ahead, this expiry equals the
    // phone's present time, and the session would seem expired at once if `withoutServerClock` did
    // not remove it.
    const expires_at = Math.floor((Date.now() - offset + HOUR_MS) / 1000);
    return new Response(JSON.stringify({ ...SESSION, expires_at }));
  });
  server.mockClear();
  const { auth } = getSupabase();
  await auth.signInWithPassword(CREDENTIALS);
  await auth.getSession();
  // The one call is the sign-in: reading a new session must not refresh it.
  expect(server).toHaveBeenCalledTimes(1);

  // Set back by seven hours, the session seems to have 28,800 seconds left. That is more than
  // 3,600 plus the tolerance of 60, so `checkedExpiry` marks it as expired.
  jest.setSystemTime(Date.now() + passed);
  await auth.getSession();
  // The second read finds the renewed session with a normal lifetime, so the count stays at two.
  await auth.getSession();
  expect(server).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

test.each([
  [429, true],
  [402, true],
  [540, true],
  [544, true],
  [401, true],
  [400, false],
])('after a refresh that is refused with %i, the session stays: %s', async (status, stays) => {
  jest.useFakeTimers();
  const server = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response(JSON.stringify(SESSION)));
  const { auth } = getSupabase();
  await auth.signInWithPassword(CREDENTIALS);

  jest.setSystemTime(Date.now() + 2 * HOUR_MS);
  server.mockImplementation(async () => new Response('{"msg":"no"}', { status }));
  const refused = auth.getSession();
  // The library pauses between its retries after a 503, so the read settles only when the fake
  // clock moves on.
  await jest.advanceTimersByTimeAsync(30_000);
  // Null in every case, so this does not yet show whether the session is still stored.
  expect((await refused).data.session).toBeNull();

  server.mockImplementation(async () => new Response(JSON.stringify(SESSION)));
  allowRefreshNow(auth);
  // With the server well again and the pause after a failure lifted, a stored session can be
  // refreshed. After a 400 the library has dropped it, and there is nothing to refresh.
  expect((await auth.getSession()).data.session !== null).toBe(stays);
  jest.useRealTimers();
});

test.each([
  ['does not respond', (signal: AbortSignal) => untilAborted(signal)],
  ['stalls within its response', async () => new Response(new ReadableStream())],
])('gives up on a server that %s', async (_, respond) => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // The stalled case answers at once with a body that never ends, so the deadline has to cover the
  // reading of the body as well.
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation((_url, init) => respond(init?.signal ?? new AbortController().signal));
  const { auth } = getSupabase();
  const signIn = auth.signInWithPassword(CREDENTIALS);
  // Must be at least `REQUEST_DEADLINE_MS`, or the sign-in would still be pending.
  await jest.advanceTimersByTimeAsync(30_000);
  expect((await signIn).error).toMatchObject({ name: 'AuthRetryableFetchError' });
  jest.useRealTimers();
});
