import { AuthApiError, AuthRetryableFetchError } from '@supabase/supabase-js';

import { getSupabase } from '@/runtime/backend/supabaseClient';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { confirmAccountDeletion, requestAccountDeletionOtp } from './deletionApi';

jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: jest.fn(),
}));
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const REQUEST = { kind: 'email', value: 'a@b.example', otp: '123456', reasonCode: null } as const;
const LOST = { ok: false, status: 0, error: 'network_timeout', failure: 'timeout' } as const;
const ASSUMED = { ok: true, data: true };

const signedIn = { data: { session: { access_token: 'token', user: { id: 'me' } } }, error: null };
const signedOut = { data: { session: null }, error: null };
const offline = { data: { session: null, user: null }, error: new AuthRetryableFetchError('', 0) };
const refused = (message: string, status: number) => ({
  data: { user: null },
  error: new AuthApiError(message, status, undefined),
});

const auth = { getSession: jest.fn(), getUser: jest.fn() };
beforeEach(() => {
  jest.mocked(getSupabase).mockReturnValue({ auth } as unknown as ReturnType<typeof getSupabase>);
  auth.getSession.mockReset().mockResolvedValueOnce(signedIn).mockResolvedValue(signedIn);
  auth.getUser.mockReset();
  jest.mocked(fetchWebApi).mockResolvedValue(LOST);
});

test.each([
  ['the session has ended', signedOut, undefined, true],
  ['the session cannot be read without a connection', offline, undefined, false],
  ['the user still exists', signedIn, { data: { user: { id: 'a' } }, error: null }, false],
  ['the user may not be read', signedIn, refused('no', 403), true],
  ['the user is unknown', signedIn, refused('User from sub claim does not exist', 400), true],
  ['the service is down', signedIn, refused('Service unavailable', 500), false],
  ['there is no connection', signedIn, offline, false],
])(
  'after a lost response, detects whether the account was deleted when %s',
  async (_, session, user, isDeleted) => {
    auth.getSession.mockReset().mockResolvedValueOnce(signedIn).mockResolvedValueOnce(session);
    auth.getUser.mockResolvedValue(user);
    expect(await confirmAccountDeletion(REQUEST)).toEqual(isDeleted ? ASSUMED : LOST);
  },
);

test.each([
  ['the account is gone', signedIn, 'User from sub claim in JWT does not exist', true],
  ['only the session has ended', signedIn, 'Session from session_id claim does not exist', false],
  ['the account is gone, signed out', signedOut, 'User from sub claim does not exist', true],
  ['only the session has ended, signed out', signedOut, 'Auth session missing!', false],
])('when the next attempt is refused, detects that %s', async (_, session, message, isDeleted) => {
  auth.getSession.mockReset().mockResolvedValueOnce(signedIn).mockResolvedValue(session);
  const refusal = { ok: false, status: 401, error: 'unauthorized', failure: 'server' } as const;
  jest.mocked(fetchWebApi).mockResolvedValue(refusal);
  auth.getUser.mockResolvedValue(refused(message, 403));
  expect(await confirmAccountDeletion(REQUEST)).toEqual(isDeleted ? ASSUMED : refusal);
  expect(auth.getUser).toHaveBeenCalledWith(session === signedOut ? 'token' : undefined);
});

test('returns a refusal unchanged, and a lost response when nobody is signed in', async () => {
  const refusal = { ok: false, status: 500, error: 'request_failed', failure: 'server' } as const;
  jest.mocked(fetchWebApi).mockResolvedValueOnce(refusal);
  expect(await confirmAccountDeletion(REQUEST)).toBe(refusal);
  expect(auth.getSession).toHaveBeenCalledTimes(1);

  auth.getSession.mockReset().mockResolvedValue(signedOut);
  expect(await confirmAccountDeletion(REQUEST)).toBe(LOST);
  const [path, request] = jest.mocked(fetchWebApi).mock.lastCall ?? [];
  expect(path).toBe('/api/account-deletion/confirm');
  expect(JSON.parse(String(request?.body))).toEqual({ ...REQUEST, acknowledged: true });
});

test('a code is on its way when the next request after a lost response is too frequent', async () => {
  const tooFrequent = { ok: true, data: { ok: false, error: 'RATE_LIMITED' } } as const;
  jest.mocked(fetchWebApi).mockResolvedValueOnce(LOST).mockResolvedValue(tooFrequent);
  const outcomes = [];
  for (let press = 0; press < 3; press += 1) {
    outcomes.push(await requestAccountDeletionOtp({ kind: 'email', value: 'a@b.example' }));
  }
  expect(outcomes).toEqual(['failed', 'sent', 'too_often']);
});
