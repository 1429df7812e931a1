/*
 * Runs the auth provider and the API client together against a faked fetch, to show which failed
 * requests end a session and which leave the user signed in. The variables validToken,
 * refreshStatus and refreshes stand for the server, and beforeEach resets them. A test signs in
 * through signedIn, changes the server or the stored session, and then makes requests. Timers are
 * fake, so a request has to be awaited through outcomeOf, which moves the clock on.
 */
import { act, renderHook } from '@testing-library/react-native';
import { WebSocket } from 'ws';

import { secretStore } from '@/platform/secretStore';
import { callApi } from '@/runtime/network/apiClient';

import { AuthProvider, useAuth } from './AuthProvider';

// The Supabase client requires a global WebSocket, which older versions of Node lack.
Object.assign(globalThis, { WebSocket });

/**
 * The tests plant the session under this key, remove it there and check there that it is gone, so
 * it must match the key that the client reads.
 */
const SESSION_KEY = 'sb-localhost-auth-token';
/**
 * A response body can be read only once, so respond hands out clones of this one.
 */
const REFUSED = Response.json({ ok: false, error: 'unauthorized' }, { status: 401 });

/** The server's state: which token it accepts, and how it responds to a refresh. */
let validToken: string;
/**
 * With 200 a refresh grants a new token; any other value becomes the status of an error response.
 */
let refreshStatus: number;
let refreshes: number;

/**
 * A function, because the token must be read at the moment of the call: respond changes validToken
 * just before it grants.
 */
const grant = () => ({
  access_token: validToken,
  refresh_token: `refresh-${validToken}`,
  token_type: 'bearer',
  expires_in: 3_600,
  user: { id: 'ann' },
});

async function respond(url: string, init?: RequestInit) {
  if (url.includes('grant_type=refresh_token')) {
    refreshes += 1;
    // The token moves on even when the refresh is then refused, for example from "newer" to
    // "newer+".
    validToken = `${validToken}+`;
    return refreshStatus === 200
      ? Response.json(grant())
      : Response.json({ code: 'refresh_token_not_found' }, { status: refreshStatus });
  }
  // Answered without a look at the token, so the role still loads while other requests are
  // refused.
  if (url.includes('/rpc/')) return Response.json([{ status: 'active', role: 'coach' }]);
  const isValid = new Headers(init?.headers).get('Authorization') === `Bearer ${validToken}`;
  return isValid ? Response.json({ ok: true }) : REFUSED.clone();
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

async function signedIn() {
  // Counted in seconds, not milliseconds. The hour is far longer than the 80.5 seconds that the
  // longest test lets pass, so the token never expires by the clock.
  const expires_at = Math.floor(Date.now() / 1000) + 3_600;
  // Must be stored before the provider mounts, as the test signs in by no other way.
  await secretStore.setItem(SESSION_KEY, JSON.stringify({ ...grant(), expires_at }));
  const { result, unmount } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass(500);
  act(() => result.current.completeStartup());
  expect(result.current.session?.user.id).toBe('ann');
  return { auth: result, unmount };
}

/**
 * Takes a request that has already started. Awaiting it directly would hang if it waited on a fake
 * timer.
 */
async function outcomeOf<Result>(request: Promise<Result>): Promise<Result> {
  await pass(40_000);
  return request;
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(globalThis, 'fetch').mockImplementation((url, init) => respond(String(url), init));
  [validToken, refreshStatus, refreshes] = [`first-${Math.random()}`, 200, 0];
});
afterEach(() => jest.useRealTimers());

test('a session that ended elsewhere ends here at the next request', async () => {
  const { auth, unmount } = await signedIn();
  // The held token is now refused, and so is its renewal, which together end the session.
  [validToken, refreshStatus] = ['of another session', 400];
  const write = callApi('/api/mobile/orders/1/cancel', { method: 'POST' });
  expect(await outcomeOf(write)).toMatchObject({ status: 401, error: 'missing_session' });
  expect(auth.current).toMatchObject({ session: null, role: null, authStatus: 'ready' });
  expect(await secretStore.getItem(SESSION_KEY)).toBeNull();
  unmount();
});

test('a session that another tab has removed ends here at the next request', async () => {
  const { auth, unmount } = await signedIn();
  // The server would still accept the token, so it is the empty storage and not a 401 that ends
  // the session.
  await secretStore.removeItem(SESSION_KEY);
  await outcomeOf(callApi('/api/mobile/notifications'));
  expect(auth.current).toMatchObject({ session: null, role: null, authStatus: 'ready' });
  unmount();
});

test('a refused token is renewed once, and only reads are sent again', async () => {
  const { auth, unmount } = await signedIn();
  // All three requests get a 401 with the old token and share one refresh, which grants "newer+".
  // The two reads succeed when they are sent again; the write keeps its 401, since repeating it
  // could carry it out twice.
  validToken = 'newer';
  const reads = ['/api/mobile/notifications', '/api/mobile/wallet'].map((path) => callApi(path));
  const write = callApi('/api/mobile/orders/1/cancel', { method: 'POST' });
  expect(await outcomeOf(Promise.all([...reads, write]))).toMatchObject([
    { ok: true },
    { ok: true },
    { ok: false, status: 401 },
  ]);
  expect(refreshes).toBe(1);

  // The server refuses even the new token, so this is not about the session.
  validToken = 'of nobody';
  expect(await outcomeOf(callApi('/api/mobile/wallet'))).toMatchObject({ status: 401 });
  // Still 1: the refusal of a token that was just renewed starts no second refresh.
  expect(refreshes).toBe(1);
  expect(auth.current.session).not.toBeNull();
  unmount();
});

test('without a response to the renewal, the user stays signed in', async () => {
  const { auth, unmount } = await signedIn();
  // A 503 says nothing about the session, unlike the 400 in the first test, so the session has to
  // survive it.
  [validToken, refreshStatus] = ['newer', 503];
  const result = await outcomeOf(callApi('/api/mobile/wallet'));
  expect(result).toMatchObject({ ok: false, failure: expect.stringMatching(/server|timeout/) });
  expect(auth.current.session).not.toBeNull();
  unmount();
});
