import {
  AuthApiError,
  AuthRetryableFetchError,
  AuthSessionMissingError,
} from '@supabase/supabase-js';

import { waitForActiveApp } from '@/platform/appState';
import { initialUrl, subscribeUrls } from '@/platform/links';
import { secretStore } from '@/platform/secretStore';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { testSession } from '@/testing/freshNetwork';

import { PasswordRecovery } from './PasswordRecovery';

const mockAuth = {
  getSession: jest.fn(),
  getUser: jest.fn(),
  signOut: jest.fn(async () => ({ error: null })),
};
jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({ auth: mockAuth }),
}));
jest.mock('@/platform/appState');
jest.mock('@/platform/links');

const mockConfirm = jest.fn(async () => true);

const KEY = 'tarnova:password-recovery:operation';
const LINK = 'tarnova://auth/recovery#type=recovery&token_hash=abc';

/** The server's response to each call: a status code, or the data of a successful response. */
type Responses = Record<string, number | 'lost' | object>;
let responses: Responses;
const sent = jest.fn<void, [call: string, body: unknown]>();

beforeEach(async () => {
  responses = { validate: { operationToken: 'token', state: 'verified' } };
  sent.mockReset();
  mockAuth.signOut.mockClear();
  mockConfirm.mockClear();
  mockAuth.getSession.mockResolvedValue({ data: { session: null } });
  jest.mocked(initialUrl).mockResolvedValue(null);
  jest.mocked(subscribeUrls).mockReturnValue(() => undefined);
  await secretStore.removeItem(KEY);
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const call = String(url).split('/auth/recovery/')[1] ?? '';
    sent(call, JSON.parse(String(init?.body)));
    const response = responses[call] ?? 404;
    if (response === 'lost') throw new TypeError('Network request failed');
    if (typeof response === 'number') return Response.json({ ok: false }, { status: response });
    return Response.json({ ok: true, data: response });
  });
});

async function settled(recovery: PasswordRecovery) {
  while (['initializing', 'exchanging'].includes(recovery.view.read().state.kind)) {
    await new Promise((resolve) => setImmediate(resolve));
  }
  return recovery.view.read().state;
}

/** Starts a recovery in the same way as the app does. */
async function started(): Promise<PasswordRecovery> {
  const recovery = new PasswordRecovery();
  recovery.start(mockConfirm);
  await settled(recovery);
  return recovery;
}

async function opened(url = LINK): Promise<PasswordRecovery> {
  const recovery = await started();
  await recovery.handleUrl(url);
  return recovery;
}

test('sets a new password from a link, trimmed in the same way as at sign-in', async () => {
  jest.mocked(initialUrl).mockResolvedValue(LINK);
  const recovery = await started();
  expect(recovery.view.read().state).toEqual({ kind: 'ready' });
  expect(await secretStore.getItem(KEY)).toBe('token');

  responses.password = { state: 'completed' };
  let stateAtSignOut;
  mockAuth.signOut.mockImplementationOnce(async () => {
    stateAtSignOut = recovery.view.read().state.kind;
    return { error: null };
  });
  await recovery.updatePassword(' new one ', 'new one');
  expect(stateAtSignOut).toBe('ready');
  expect(sent).toHaveBeenLastCalledWith('password', {
    operationToken: 'token',
    password: 'new one',
  });
  expect(recovery.view.read()).toEqual({ state: { kind: 'success' }, submitting: false });
  expect(mockAuth.signOut).toHaveBeenCalledWith({ scope: 'local' });
  expect(await secretStore.getItem(KEY)).toBeNull();

  recovery.returnToLogin();
  expect(recovery.view.read().state).toEqual({ kind: 'idle', returnToLogin: true });
});

test('exchanges a link from the mail app only once the app is in the foreground', async () => {
  const recovery = await started();
  let returnToApp = () => {};
  const inFront = new Promise<void>((resolve) => (returnToApp = resolve));
  jest.mocked(waitForActiveApp).mockReturnValueOnce(inFront);
  mobileNetworkRuntime.setForeground(false);

  const handled = recovery.handleUrl(LINK);
  await new Promise((resolve) => setImmediate(resolve));
  const sentWhileAway = sent.mock.calls.length;
  mobileNetworkRuntime.setForeground(true);
  returnToApp();
  await handled;
  expect(sentWhileAway).toBe(0);
  expect(recovery.view.read().state).toEqual({ kind: 'ready' });
});

test('resumes the stored recovery, whatever link the app was opened with', async () => {
  await secretStore.setItem(KEY, 'stored');
  jest.mocked(initialUrl).mockResolvedValue(LINK);
  responses.status = { state: 'revoke_pending' };
  const recovery = await started();
  expect(sent.mock.calls).toEqual([['status', { operationToken: 'stored' }]]);
  expect(recovery.view.read().state).toEqual({ kind: 'revocation_required' });

  recovery.returnToLogin();
  await recovery.retrySessionRevocation();
  expect(recovery.view.read().state).toEqual({ kind: 'revocation_required' });
  responses.revoke = { state: 'completed' };
  await recovery.retrySessionRevocation();
  expect(recovery.view.read().state).toEqual({ kind: 'success' });
  expect(await secretStore.getItem(KEY)).toBeNull();
});

test.each([
  ['nobody is signed in', new AuthSessionMissingError(), true],
  ['the session ended with the new password', new AuthApiError('', 403, undefined), true],
  ['somebody has signed in since', null, false],
  ['the session cannot be checked', new AuthRetryableFetchError('', 503), false],
])('a password changed before the last start signs out if %s', async (_, error, signsOut) => {
  await secretStore.setItem(KEY, 'stored');
  responses.status = { state: 'completed' };
  mockAuth.getUser.mockResolvedValue({ error });
  const { view } = await started();
  expect(view.read().state.kind).toBe(signsOut ? 'success' : 'idle');
  expect(mockAuth.signOut).toHaveBeenCalledTimes(signsOut ? 1 : 0);
  expect(await secretStore.getItem(KEY)).toBeNull();
});

test('the page of a recovery that could not be read closes if somebody has signed in since', async () => {
  await secretStore.setItem(KEY, 'stored');
  responses.status = 'lost';
  const recovery = await started();
  responses.status = { state: 'completed' };
  mockAuth.getUser.mockResolvedValue({ error: null });
  await recovery.resume();
  expect(recovery.view.read().state).toEqual({ kind: 'idle', returnToLogin: false });
});

test('starts without a recovery when there is nothing to resume or the record is unreadable', async () => {
  expect((await started()).view.read().state).toEqual({ kind: 'idle', returnToLogin: false });
  jest.spyOn(secretStore, 'getItem').mockRejectedValueOnce(new Error('damaged'));
  expect((await started()).view.read().state).toEqual({ kind: 'idle', returnToLogin: false });
});

test('keeps a recovery whose status cannot be read, even across a restart, and reads it later', async () => {
  await secretStore.setItem(KEY, 'stored');
  responses.status = 'lost';
  const offline = await started();
  expect(offline.view.read().state).toEqual({ kind: 'unread' });
  offline.returnToLogin();
  expect(offline.view.read().state).toEqual({ kind: 'idle', returnToLogin: true });

  const recovery = await started();
  responses.status = { state: 'revoke_pending' };
  mobileNetworkRuntime.setOnline(false);
  mobileNetworkRuntime.setOnline(true);
  while (recovery.view.read().state.kind === 'unread') await new Promise(setImmediate);
  expect(recovery.view.read()).toMatchObject({
    state: { kind: 'revocation_required' },
    submitting: false,
  });
});

test.each([
  ['used link', LINK],
  ['link of a web page', 'tarnova://x?type=recovery'],
])(
  'a %s does not close the page while other sessions must still be signed out',
  async (_, link) => {
    await secretStore.setItem(KEY, 'stored');
    responses.status = 'lost';
    const recovery = await started();
    responses.status = { state: 'revoke_pending' };
    responses.validate = 400;
    // First with the status unread, then on the page that must not be left.
    for (let time = 0; time < 2; time += 1) {
      expect(await recovery.handleUrl(link)).toBe(true);
      expect(recovery.view.read().state).toEqual({ kind: 'revocation_required' });
    }
    expect(await secretStore.getItem(KEY)).toBe('stored');
  },
);

test('a new link replaces an older recovery that could not be read', async () => {
  await secretStore.setItem(KEY, 'stored');
  responses.status = 'lost';
  const recovery = await started();
  recovery.returnToLogin();
  responses.status = { state: 'verified' };
  await recovery.handleUrl(LINK);
  expect(recovery.view.read().state).toEqual({ kind: 'ready' });
  expect(await secretStore.getItem(KEY)).toBe('token');
});

test.each([
  [{ operationToken: 't', state: 'expired' }, 'expired'],
  [{ operationToken: 't', state: 'blocked' }, 'blocked'],
  [{ operationToken: 't', state: 'something new' }, 'invalid'],
  [{ state: 'verified' }, 'invalid'],
  [400, 'invalid'],
  [503, 'network'],
  ['lost', 'network'],
] as const)(
  'a link to which the server responds with %j ends in "%s"',
  async (response, reason) => {
    responses.validate = response;
    expect((await opened()).view.read().state).toEqual({ kind: 'error', reason });
  },
);

test('a second link closes the form, and only one link is exchanged at a time', async () => {
  const recovery = await started();
  await Promise.all([recovery.handleUrl(LINK), recovery.handleUrl(LINK)]);
  expect(sent).toHaveBeenCalledTimes(1);
  expect(recovery.view.read().state).toEqual({ kind: 'ready' });
  expect(await recovery.handleUrl('tarnova://orders')).toBe(false);
  expect(recovery.view.read().state).toEqual({ kind: 'ready' });
  await recovery.handleUrl(LINK);
  expect(recovery.view.read().state).toEqual({ kind: 'error', reason: 'invalid' });
});

test.each<{
  password: Responses[string];
  status?: Responses[string];
  state: string;
  error?: string;
}>([
  { password: 409, state: 'outcome_unknown' },
  { password: 409, status: { state: 'verified' }, state: 'outcome_unknown' },
  // An earlier attempt, whose response was lost, has changed the password.
  { password: 409, status: { state: 'completed' }, state: 'success' },
  { password: { state: 'revoke_pending' }, state: 'revocation_required' },
  { password: 422, status: { state: 'verified' }, state: 'ready', error: 'rejected' },
  { password: 'lost', status: { state: 'verified' }, state: 'ready', error: 'network' },
  { password: 'lost', status: 'lost', state: 'ready', error: 'network' },
  // The response was lost, but the password was changed.
  { password: 'lost', status: { state: 'completed' }, state: 'success' },
  { password: 500, status: { state: 'provider_outcome_unknown' }, state: 'outcome_unknown' },
])(
  'sends a new password and handles the response %j',
  async ({ password, status = 404, state, error }) => {
    const recovery = await opened();
    Object.assign(responses, { password, status });
    await recovery.updatePassword('new one', 'new one');
    expect(recovery.view.read()).toMatchObject({ state: { kind: state }, submitting: false });
    expect(recovery.view.read().submitError).toBe(error);
    expect(mockAuth.signOut).toHaveBeenCalledTimes(state === 'success' ? 1 : 0);
  },
);

test.each([
  ['', '', 'required'],
  ['new one', '   ', 'required'],
  ['  five5  ', '  five5  ', 'weak'],
  ['x'.repeat(73), 'x'.repeat(73), 'tooLong'],
  ['雪'.repeat(25), '雪'.repeat(25), 'tooLong'],
  ['new one', 'new two', 'mismatch'],
])('does not send the password "%s" with "%s"', async (password, confirmation, error) => {
  const recovery = await opened();
  sent.mockClear();
  await recovery.updatePassword(password, confirmation);
  expect(recovery.view.read().submitError).toBe(error);
  expect(sent).not.toHaveBeenCalled();
});

test('verifies a code by phone after too many wrong ones', async () => {
  const recovery = await started();
  expect(await recovery.verifyPhoneCode('+86138', '123456')).toEqual({ outcome: 'invalid' });
  expect(sent).not.toHaveBeenCalled();

  responses['phone/request'] = { challengeToken: 'challenge' };
  expect(await recovery.requestPhoneCode('+86138')).toBe('submitted');
  responses['phone/verify'] = 400;
  expect(await recovery.verifyPhoneCode('+86138', '000000')).toEqual({ outcome: 'invalid' });
  responses['phone/verify'] = { state: 'cooldown', retryAfter: 0, remainingAttempts: 2 };
  const cooldown = { outcome: 'cooldown', retryAfter: 1, remainingAttempts: 2 };
  expect(await recovery.verifyPhoneCode('+86138', '000000')).toEqual(cooldown);
  responses['phone/verify'] = { operationToken: 'token', state: 'verified' };
  expect(await recovery.verifyPhoneCode('+86138', '123456')).toEqual({ outcome: 'ready' });
  expect(sent).toHaveBeenLastCalledWith('phone/verify', {
    phone: '+86138',
    code: '123456',
    challengeToken: 'challenge',
  });
  expect(recovery.view.read().state).toEqual({ kind: 'ready' });
});

test('continues when the session is refreshed in the meantime', async () => {
  mobileNetworkRuntime.advanceAuthSession(testSession('ann', 'old'));
  mockAuth.getSession.mockResolvedValue({ data: { session: testSession('ann', 'renewed') } });
  expect((await opened()).view.read().state).toEqual({ kind: 'ready' });
});

test.each([
  ['a guest', null, true, 'ready'],
  ['a user who agrees to leave the open page', testSession('ann'), true, 'ready'],
  ['a user who wants to stay', testSession('ann'), false, 'idle'],
  ['a user who wants to stay and whose session is unreadable', 'unreadable', false, 'idle'],
])('a link that comes later leads %s to: %#', async (_, session, agrees, kind) => {
  const recovery = await started();
  if (session === 'unreadable') mockAuth.getSession.mockRejectedValue(new Error('offline'));
  else mockAuth.getSession.mockResolvedValue({ data: { session } });
  mockConfirm.mockResolvedValue(agrees);
  const follow = jest.mocked(subscribeUrls).mock.lastCall?.[0];
  follow?.(LINK);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect((await settled(recovery)).kind).toBe(kind);
  expect(mockConfirm).toHaveBeenCalledTimes(session ? 1 : 0);
});
