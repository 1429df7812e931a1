import { act, renderHook, waitFor } from '@testing-library/react-native';
import { WebSocket } from 'ws';

import { callAccountApi } from '@/accountApi/callAccountApi';
import { secretStore } from '@/platform/secretStore';
import { currentSession } from '@/runtime/backend/currentSession';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { AuthProvider, useAuth } from './AuthProvider';
import { clearStartupRolePreview, writeStartupRolePreview } from './startup/rolePreview';

// The Supabase client requires a global WebSocket, which older versions of Node lack.
Object.assign(globalThis, { WebSocket });

const grant = (expiresIn: number) => ({
  access_token: `token-for-${expiresIn}`,
  refresh_token: 'refresh',
  token_type: 'bearer',
  expires_in: expiresIn,
  expires_at: Math.floor(Date.now() / 1000) + expiresIn,
  user: { id: 'coach' },
});

let isOnline = false;

function connect(online: boolean) {
  isOnline = online;
  mobileNetworkRuntime.setOnline(online);
}

async function respond(url: string) {
  if (!isOnline) throw new TypeError('Network request failed');
  if (url.includes('/auth/v1/token')) return Response.json(grant(3_600));
  if (url.includes('/rpc/release112')) return Response.json([{ status: 'active', role: 'coach' }]);
  return Response.json({ ok: true, data: {} });
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

test('offline, a known user gets in at once with an expired session, which is renewed later', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const server = jest.spyOn(globalThis, 'fetch');
  server.mockImplementation((request) => respond(String(request)));
  connect(false);
  await secretStore.setItem('sb-localhost-auth-token', JSON.stringify(grant(-10_000)));
  await writeStartupRolePreview('coach', 'coach');

  const { result, unmount } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass(100);
  expect(result.current).toMatchObject({ role: 'coach', roleStatus: 'degraded', loading: false });
  act(() => result.current.completeStartup());
  await pass(600_000);
  expect(result.current).toMatchObject({ role: 'coach', roleStatus: 'degraded' });
  expect(server.mock.calls.filter(([url]) => String(url).includes('/rpc/'))).toEqual([]);

  connect(true);
  await pass(1_000);
  await pass(6_000);
  expect(result.current).toMatchObject({ role: 'coach', roleStatus: 'ready' });
  expect(result.current.session?.access_token).toBe('token-for-3600');
  unmount();
  await clearStartupRolePreview();
  jest.useRealTimers();
});

test('offline, a user without a known role waits for the connection, a sign-out does not', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(globalThis, 'fetch').mockImplementation((request) => respond(String(request)));
  connect(false);
  await secretStore.setItem('sb-localhost-auth-token', JSON.stringify(grant(-60)));

  const { result, unmount } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass(10_000);
  expect(result.current).toMatchObject({ roleStatus: 'timeout', loading: false });
  // By now the client has given up, and would not retry for a minute.
  await pass(30_000);
  connect(true);
  await pass(500);
  expect(result.current).toMatchObject({ role: 'coach', roleStatus: 'ready' });

  connect(false);
  await act(() => result.current.signOut());
  expect(result.current).toMatchObject({ session: null, roleStatus: 'idle' });
  unmount();
  connect(true);
  const { result: nextStart, unmount: close } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass(500);
  expect(nextStart.current).toMatchObject({ authStatus: 'ready', session: null, loading: false });
  close();
  jest.useRealTimers();
});

/** Signs a coach in, shows a screen that reads the profile, and lets the token expire. */
async function screenWithExpiredToken() {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const server = jest.spyOn(globalThis, 'fetch');
  server.mockImplementation((request) => respond(String(request)));
  connect(true);
  await secretStore.setItem('sb-localhost-auth-token', JSON.stringify(grant(600)));
  const { result, unmount } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass(500);
  expect(result.current.roleStatus).toBe('ready');
  const reads: unknown[] = [];
  const read = async () => reads.push(await callAccountApi('/api/mobile/account/profile'));
  const unsubscribeForeground = mobileNetworkRuntime.subscribeForeground('screen', read);
  jest.setSystemTime(Date.now() + 600_000);
  const close = () => {
    unsubscribeForeground();
    unmount();
    jest.useRealTimers();
  };
  return { server, reads, read, close };
}

test.each([
  ['while the client still tries', 20_000],
  ['after the client has given up', 50_000],
])('a token that expired offline is refreshed as the connection returns, %s', async (_, waitMs) => {
  const { reads, read, close } = await screenWithExpiredToken();
  connect(false);
  void currentSession();
  void read();
  await pass(0);
  expect(reads).toMatchObject([{ error: 'network_offline' }]);

  await pass(waitMs);
  connect(true);
  await pass(1_000);
  expect(reads.at(-1)).toMatchObject({ ok: true });
  close();
});

test('a screen that could not wait for a slow refresh of the token loads after it', async () => {
  const { server, reads, read, close } = await screenWithExpiredToken();
  server.mockImplementationOnce(async (request) => {
    await new Promise((resolve) => setTimeout(resolve, 20_000));
    return respond(String(request));
  });
  void read();
  await pass(15_000);
  expect(reads).toMatchObject([{ error: 'network_timeout' }]);
  await pass(6_000);
  expect(reads.at(-1)).toMatchObject({ ok: true });
  close();
});

test('ignores a stored session whose token is not a string', async () => {
  const spoiled = { ...grant(600), access_token: 42 };
  await secretStore.setItem('sb-localhost-auth-token', JSON.stringify(spoiled));
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await waitFor(() => expect(result.current).toMatchObject({ loading: false, session: null }));
});
