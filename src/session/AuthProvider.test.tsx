/*
 * Runs the real AuthProvider on fake timers against a scripted auth client and server, and checks
 * the session, role and status that useAuth returns. Each test sets the responses in mockBackend,
 * starts the provider through startApp or startedAs, then moves time forward or reports auth
 * events. Stored roles, measurements and the network state live outside the provider, so they
 * outlast a test unless they are reset.
 */
import { act, renderHook } from '@testing-library/react-native';

import { reconcileAccountDataExportsForSession } from '@/accountApi/accountDataExport';
import { keyValueStore } from '@/platform/keyValueStore';
import { push } from '@/platform/notifications/push';
import { signInCallsSignal } from '@/runtime/backend/signInCalls';
import { removeStoredSession, savedSession } from '@/runtime/backend/storedSession';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { createRequestProof } from '@/runtime/network/requestOwnership';
import { captureMobileError } from '@/runtime/telemetry/errorTelemetry';
import { testSession } from '@/testing/freshNetwork';

import { AuthProvider, useAuth } from './AuthProvider';
import { readStartupRolePreview, writeStartupRolePreview } from './startup/rolePreview';

jest.mock('@/runtime/backend/storedSession');
jest.mock('@/runtime/telemetry/errorTelemetry');
jest.mock('@/accountApi/accountDataExport');
// Jest moves this call above the imports, so the factory may refer only to variables whose names
// begin with mock. It reads mockBackend inside functions, which run after the constant exists.
jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({
    auth: {
      getSession: () => mockBackend.session(),
      signOut: () => mockBackend.signOut(),
      // Keeps the provider's listener, so that a test can send auth events through
      // mockBackend.report.
      onAuthStateChange: (listener: typeof mockBackend.report) => {
        mockBackend.report = listener;
        return { data: { subscription: { unsubscribe: () => undefined } } };
      },
    },
    // The abort signal is ignored, so a response still arrives after its request was given up. The
    // provider itself has to discard it.
    rpc: () => ({ abortSignal: () => mockBackend.identity() }),
  }),
}));

type TestSession = ReturnType<typeof testSession>;

const OFFLINE = { message: 'Failed to fetch' };
const COACH = testSession('coach');

/**
 * With a promise that does not settle, only a time limit in the code can end the wait.
 */
const never = () => new Promise(() => undefined);
/**
 * A null session without an error means that the user is a guest; unreadable returns null with an
 * error, which leaves that open.
 */
const stored = (session: TestSession | null) => async () => ({ data: { session }, error: null });
const unreadable = async () => ({ data: { session: null }, error: OFFLINE });
const active = (role: string) => async () => ({ data: [{ status: 'active', role }], error: null });
const unreachable = async () => ({ data: null, error: OFFLINE });

/**
 * The responses of the auth client and of the server; each test replaces the ones that it is about.
 */
const mockBackend = {
  session: jest.fn<Promise<unknown>, []>(),
  signOut: jest.fn<Promise<unknown>, []>(),
  identity: jest.fn<Promise<unknown>, []>(),
  // Does nothing until the provider subscribes and its listener takes this place.
  report: (_event: string, _session: TestSession | null): void => undefined,
};

/**
 * The async variant also lets promises settle between timers, which chains of requests and delays
 * need.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const report = (event: string, session: TestSession | null) =>
  act(async () => mockBackend.report(event, session));

/**
 * One millisecond is enough for responses without a delay, so the returned state already includes
 * an immediate session and role.
 */
async function startApp() {
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass(1);
  return result;
}

/**
 * Also marks the first page as shown; without that, the start would count as failed after ten
 * seconds.
 */
async function startedAs(session: TestSession | null) {
  mockBackend.session.mockImplementation(stored(session));
  const auth = await startApp();
  act(() => auth.current.completeStartup());
  await pass(1);
  return auth;
}

/**
 * Shortens each stored event to its stage, outcome and error code, such as "session success NONE".
 * Nothing stored gives an empty list.
 */
async function measurements() {
  const events = JSON.parse((await keyValueStore.getItem('alpinix.telemetry.startup.v1')) ?? '[]');
  return events.map((event: Record<string, string>) =>
    [event.stage, event.outcome, event.error_code].join(' '),
  );
}

const captured = () => jest.mocked(captureMobileError).mock.calls.map(([code]) => code);

// Clearing mocks removes their recorded calls but keeps their implementations, so the default
// responses are set again here.
beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.mocked(savedSession).mockResolvedValue(null);
  mockBackend.session.mockImplementation(stored(COACH));
  // Reports the event before it resolves, so by default the provider hears of the sign-out while
  // its own call is still pending.
  mockBackend.signOut.mockImplementation(async () => {
    mockBackend.report('SIGNED_OUT', null);
    return { error: null };
  });
  mockBackend.identity.mockImplementation(active('coach'));
  await keyValueStore.removeItem('alpinix.telemetry.startup.v1');
  await keyValueStore.removeItem('alpinix.startup-role.v2');
});
afterEach(() => jest.useRealTimers());

test('starts as a guest only once the session has been read', async () => {
  mockBackend.session.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    return stored(null)();
  });
  const auth = await startApp();
  // The event says that there is no session while the read still has about 500 ms to go. Trusting
  // it would show the guest state too early.
  await report('INITIAL_SESSION', null);
  expect(auth.current).toMatchObject({ authStatus: 'loading', loading: true });
  await pass(500);
  const guest = { authStatus: 'ready', roleStatus: 'idle', loading: false, session: null };
  expect(auth.current).toMatchObject(guest);
  // Without a user there is no role to ask for.
  expect(mockBackend.identity).not.toHaveBeenCalled();
});

test('starts with the role that the server returns, and remembers it', async () => {
  const auth = await startApp();
  expect(auth.current).toMatchObject({
    session: COACH,
    role: 'coach',
    roleStatus: 'ready',
    authStatus: 'ready',
    loading: false,
  });
  expect(await readStartupRolePreview('coach')).toBe('coach');

  // The second call must not record another total in the measurements below.
  act(() => auth.current.completeStartup());
  act(() => auth.current.completeStartup());
  // Passes the ten-second limit to show that a completed start no longer fails.
  await pass(10_000);
  expect(auth.current.roleStatus).toBe('ready');
  expect(await measurements()).toEqual([
    'session success NONE',
    'fingerprint success NONE',
    'cache success NONE',
    'role success NONE',
    'total success NONE',
  ]);
});

test('lets a known user in when the server does not respond, and asks it three more times', async () => {
  // The first argument is the key under which the role is looked up, the second the remembered
  // role.
  await writeStartupRolePreview('coach', 'coach');
  mockBackend.identity.mockImplementation(unreachable);
  const auth = await startApp();
  // The remembered role moves from rolePreview to role once the server has failed to confirm it.
  expect(auth.current).toMatchObject({ roleStatus: 'degraded', rolePreview: null, role: 'coach' });
  expect(captured()).toEqual(['STARTUP_ROLE_UNAVAILABLE']);
  act(() => auth.current.completeStartup());

  // Counts only the requests made within the given time, because it clears the earlier ones first.
  const asked = async (milliseconds: number) => {
    mockBackend.identity.mockClear();
    await pass(milliseconds);
    return mockBackend.identity.mock.calls.length;
  };
  // Each pair of calls encloses one check: the first comes 4 to 6 seconds after the start, the
  // second after another 28 to 31 seconds.
  expect(await asked(4_000)).toBe(0);
  expect(await asked(2_000)).toBe(1);
  expect(await asked(28_000)).toBe(0);
  expect(await asked(3_000)).toBe(1);
  // New tokens restart the current wait.
  await report('TOKEN_REFRESHED', testSession('coach', 'newer'));
  // The third check comes 119 to 122 seconds after the new tokens, and then ten minutes pass
  // without another.
  expect(await asked(119_000)).toBe(0);
  expect(await asked(3_000)).toBe(1);
  expect(await asked(600_000)).toBe(0);
  expect(auth.current).toMatchObject({ roleStatus: 'degraded', role: 'coach' });

  mockBackend.identity.mockImplementation(active('student_parent'));
  // New tokens lead to another check even though the three are used up, and the server's role
  // replaces the remembered one.
  await report('TOKEN_REFRESHED', testSession('coach', 'newest'));
  await pass(120_000);
  expect(auth.current).toMatchObject({ roleStatus: 'ready', role: 'student_parent' });
});

test('a slow connection delays a known user only briefly, and still confirms the role', async () => {
  await writeStartupRolePreview('coach', 'coach');
  // The answer takes 4,000 ms, longer than the roughly 2,500 ms after which the user is let in
  // with the remembered role.
  mockBackend.identity.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 4_000));
    return active('student_parent')();
  });
  const auth = await startApp();
  // The preview is available at once, but role stays null until the wait is over.
  expect(auth.current).toMatchObject({ roleStatus: 'loading', rolePreview: 'coach', role: null });
  await pass(2_500);
  expect(auth.current).toMatchObject({ roleStatus: 'degraded', role: 'coach' });
  act(() => auth.current.completeStartup());
  await pass(10_000);
  expect(auth.current).toMatchObject({ roleStatus: 'ready', role: 'student_parent' });
});

// No role is remembered here, so there is nothing to fall back on. Only a missing response is
// reported as an error; a clear answer from the server, such as a suspended account, is not.
test.each([
  ['gets no response from the server', unreachable, 'error', ['STARTUP_ROLE_UNAVAILABLE']],
  ['waits too long for the server', never, 'timeout', ['STARTUP_ROLE_TIMEOUT']],
  [
    'may not use the app',
    async () => ({ data: { status: 'suspended', role: 'coach' } }),
    'inactive',
    [],
  ],
  ['has an unknown role', active('pilot'), 'invalid', []],
  ['has no account', async () => ({ data: [] }), 'not_found', []],
])('does not let in a user who %s', async (_case, respond, roleStatus, codes) => {
  mockBackend.identity.mockImplementation(respond);
  const auth = await startApp();
  // Long enough for the time limit of the role request, yet below the ten seconds for the whole
  // start.
  await pass(8_000);
  expect(auth.current).toMatchObject({ roleStatus, role: null, loading: false });
  expect(captured()).toEqual(codes);
});

test('forgets the remembered role of an account that may no longer be used', async () => {
  await writeStartupRolePreview('coach', 'coach');
  // A clear refusal deletes the remembered role, whereas an unreachable server leaves it usable.
  mockBackend.identity.mockImplementation(async () => ({ data: { status: 'suspended' } }));
  await startApp();
  expect(await readStartupRolePreview('coach')).toBeNull();
});

test('gives up after ten seconds without a session, and accepts one that arrives later', async () => {
  mockBackend.session.mockImplementation(never);
  const auth = await startApp();
  await pass(10_000);
  expect(auth.current).toMatchObject({ authStatus: 'timeout', loading: false });
  expect(captured()).toEqual(['STARTUP_AUTH_UNAVAILABLE']);
  // The session stage did not finish, so the total is the sole measurement.
  expect(await measurements()).toEqual(['total timeout TOTAL_DEADLINE']);

  // The timeout is not final: a session that is reported later still loads its role.
  await report('TOKEN_REFRESHED', COACH);
  await pass(1);
  expect(auth.current).toMatchObject({ authStatus: 'ready', roleStatus: 'ready', role: 'coach' });
});

// The first case restarts after a failed request, the second while a request is still waiting.
test.each([
  [
    'the connection returns after it failed',
    unreachable,
    () => {
      mobileNetworkRuntime.setOnline(false);
      mobileNetworkRuntime.setOnline(true);
    },
  ],
  [
    'the user returns from another app',
    never,
    () => {
      mobileNetworkRuntime.setForeground(false);
      mobileNetworkRuntime.setForeground(true);
    },
  ],
])('starts again, with a longer wait for the role, when %s', async (_, respond, change) => {
  mockBackend.identity.mockImplementation(respond);
  const auth = await startApp();
  await pass(1_000);
  // The answer needs 5,000 ms, so the role is ready at 5,001 ms only if the new run waits at least
  // that long.
  mockBackend.identity.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5_000));
    return active('coach')();
  });
  await act(async () => change());
  await pass(5_001);
  expect(auth.current).toMatchObject({ roleStatus: 'ready', role: 'coach' });
});

// completeStartup is not called here, so even a confirmed role becomes degraded after ten seconds,
// though the user keeps it.
test('counts a start as failed until the first page is shown', async () => {
  const auth = await startApp();
  await pass(10_000);
  expect(auth.current).toMatchObject({ roleStatus: 'degraded', role: 'coach' });
});

test('keeps the role, and a role request in progress, when the same user is reported again', async () => {
  mockBackend.identity.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 2_000));
    return active('coach')();
  });
  const auth = await startApp();
  const refreshed = testSession('coach', 'refreshed');
  // Arrives about 1 ms into a request of 2,000 ms. The session is replaced, but the request goes
  // on, as the single call counted at the end shows.
  await report('TOKEN_REFRESHED', refreshed);
  expect(auth.current).toMatchObject({ session: refreshed, roleStatus: 'loading' });
  await pass(2_000);
  expect(auth.current).toMatchObject({ session: refreshed, roleStatus: 'ready', role: 'coach' });

  const withNewEmail = testSession('coach', 'after-the-change');
  await report('SIGNED_IN', withNewEmail);
  expect(auth.current).toMatchObject({ session: withNewEmail, roleStatus: 'ready', role: 'coach' });
  const { current: before } = auth;
  await report('SIGNED_IN', { ...withNewEmail });
  // An equal copy of the session must keep the same context value, so that components using it do
  // not render again.
  expect(auth.current).toBe(before);
  expect(mockBackend.identity).toHaveBeenCalledTimes(1);
});

test('does not abort requests after a refresh that changed only the refresh token', async () => {
  await startedAs(COACH);
  // The access token stays the same, so requests that use it are still valid.
  const rotated = { ...COACH, refresh_token: 'rotated' };
  await report('TOKEN_REFRESHED', rotated);
  expect(createRequestProof(rotated)).not.toBeNull();
});

// The guest's start was completed and gives the success. The coach's run was still open when the
// learner signed in and gives the abort.
test('starts a new run for each sign-in', async () => {
  const auth = await startedAs(null);
  await report('SIGNED_IN', COACH);
  await pass(1);
  expect(auth.current).toMatchObject({ session: COACH, role: 'coach' });

  mockBackend.identity.mockImplementation(unreachable);
  await report('SIGNED_IN', testSession('learner'));
  await pass(1_000);
  // The learner does not inherit the role of the previous user.
  expect(auth.current).toMatchObject({ role: null, roleStatus: 'error' });
  expect((await measurements()).filter((event: string) => event.startsWith('total'))).toEqual([
    'total success NONE',
    'total aborted NONE',
  ]);
});

// None of these responses reports SIGNED_OUT, so the provider has to clear the session itself,
// whatever the auth client answers.
test.each([
  ['succeeds', async () => ({ error: null })],
  ['returns an error', async () => ({ error: OFFLINE })],
  ['rejects', () => Promise.reject(new Error('No connection'))],
])('signs out when the call to the auth client %s', async (_case, respond) => {
  const auth = await startedAs(COACH);
  mockBackend.signOut.mockImplementation(respond);
  await act(() => auth.current.signOut());
  expect(auth.current).toMatchObject({ session: null, role: null, roleStatus: 'idle' });
  expect(removeStoredSession).toHaveBeenCalledTimes(1);
  expect(await readStartupRolePreview('coach')).toBeNull();
});

test('signs out immediately when the device is known to be offline', async () => {
  const auth = await startedAs(COACH);
  // Time does not advance here, so waiting for this call would hang the test.
  mockBackend.signOut.mockImplementation(never);
  mobileNetworkRuntime.setOnline(false);
  await act(() => auth.current.signOut());
  // The network state is shared by the tests, so it has to be restored.
  mobileNetworkRuntime.setOnline(true);
  expect(auth.current.session).toBeNull();
  expect(removeStoredSession).toHaveBeenCalledTimes(1);
});

test('continues without a user, but reports it, when the stored session cannot be deleted', async () => {
  const auth = await startedAs(COACH);
  mockBackend.signOut.mockImplementation(async () => ({ error: OFFLINE }));
  jest.mocked(removeStoredSession).mockRejectedValueOnce(new Error('Storage is locked'));
  // The promise rejects so that the caller learns of the failure, but the user is gone from the
  // state all the same.
  await act(() => expect(auth.current.signOut()).rejects.toThrow('Storage is locked'));
  expect(auth.current.session).toBeNull();
});

test('does not treat a user whose session cannot be read as a guest, and tries again when online', async () => {
  mockBackend.session.mockImplementation(unreadable);
  mobileNetworkRuntime.setOnline(false);
  const auth = await startApp();
  // The status is error and not ready, since a ready state without a session would mean a guest.
  expect(auth.current).toMatchObject({ authStatus: 'error', loading: false });
  expect(captured()).toEqual(['STARTUP_AUTH_UNAVAILABLE']);

  mockBackend.session.mockImplementation(stored(COACH));
  mobileNetworkRuntime.setOnline(true);
  await pass(1);
  expect(auth.current).toMatchObject({ authStatus: 'ready', role: 'coach' });
});

// The session takes 500 ms and the role 1,000 ms. Both are done after 1,001 ms, so they load side
// by side; one after the other would take 1,500 ms. The session that arrives midway must not start
// a second role request.
test('loads the role immediately when a signed-in user tries again, and only once', async () => {
  mockBackend.identity.mockImplementation(unreachable);
  const auth = await startApp();
  await pass(1_000);
  expect(auth.current.roleStatus).toBe('error');

  mockBackend.identity.mockClear();
  mockBackend.identity.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1_000));
    return active('coach')();
  });
  mockBackend.session.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    return stored(COACH)();
  });
  act(() => auth.current.retryRole());
  await pass(1);
  expect(auth.current).toMatchObject({ authStatus: 'loading', roleStatus: 'loading' });
  await pass(1_000);
  expect(auth.current).toMatchObject({ authStatus: 'ready', roleStatus: 'ready', role: 'coach' });
  expect(mockBackend.identity).toHaveBeenCalledTimes(1);
});

test('clears the notification tray when the server ends the session, not before', async () => {
  const clearTray = jest.spyOn(push, 'clearTray').mockResolvedValue();
  await startedAs(COACH);
  // A refresh for the same user must leave the notifications in place.
  await report('TOKEN_REFRESHED', COACH);
  expect(clearTray).not.toHaveBeenCalled();
  await report('SIGNED_OUT', null);
  expect(clearTray).toHaveBeenCalled();
});

test('a late response cannot sign a user in again who has signed out in another tab', async () => {
  await startedAs(COACH);
  // Taken before the events, because the test is about calls that are already under way.
  const pending = signInCallsSignal();
  await report('TOKEN_REFRESHED', testSession('coach', 'newer'));
  expect(pending.aborted).toBe(false);
  await report('SIGNED_OUT', null);
  expect(pending.aborted).toBe(true);
});

test('a role that arrives after its user has signed out is not given to the guest', async () => {
  mockBackend.identity.mockImplementation(unreachable);
  const auth = await startApp();
  await pass(1_000);
  mockBackend.signOut.mockImplementation(never);
  const leaving = auth.current.signOut();
  await pass(2_000);
  mockBackend.identity.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 1_000));
    return active('coach')();
  });
  // The request starts 2,000 ms after the sign-out began and would answer at 3,000 ms. The
  // sign-out is awaited from 2,500 ms, so the answer finds no user.
  act(() => auth.current.retryRole());
  await pass(500);
  await leaving;
  await pass(1_000);
  expect(auth.current).toMatchObject({ session: null, role: null, roleStatus: 'idle' });
});

test('the next user gets a role even if the files of the previous one are deleted slowly', async () => {
  // Typed as a promise of never, so it fits wherever some other promise type is expected.
  const after = (ms: number) => new Promise<never>((resolve) => setTimeout(resolve, ms));
  const auth = await startedAs(COACH);
  mockBackend.signOut.mockImplementation(async () => {
    // Set during the sign-out, so that no earlier call uses up the slow response.
    jest.mocked(reconcileAccountDataExportsForSession).mockReturnValueOnce(after(1_000));
  });
  const leaving = auth.current.signOut();
  await pass(500);
  mockBackend.identity.mockImplementation(() => after(1_000).then(active('coach')));
  // The next user signs in at 500 ms and gets a role at 1,500 ms. The deletion ends in between, at
  // about 1,000 ms, and must not cancel that request or clear its result.
  await report('SIGNED_IN', testSession('next'));
  await pass(1_500);
  await leaving;
  expect(auth.current).toMatchObject({ role: 'coach', roleStatus: 'ready' });
});
