import { getItemAsync } from 'expo-secure-store';
import { WebSocket } from 'ws';

import { untilAborted } from '../network/abortSignals';
import { removeStoredSession } from './storedSession';
import { getSupabase } from './supabaseClient';

// Node has none of its own yet, and the client library wants one at once.
Object.assign(globalThis, { WebSocket });

const SESSION = {
  access_token: 'access',
  refresh_token: 'refresh',
  token_type: 'bearer',
  expires_in: 3_600,
  user: { id: 'user-1' },
};

test('keeps the session encrypted until it is removed behind the back of the client', async () => {
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response(JSON.stringify(SESSION), { status: 200 }));
  const { auth } = getSupabase();
  expect(getSupabase().auth).toBe(auth);

  await auth.signInWithPassword({ email: 'a@tarnova.example', password: 'secret' });
  expect((await auth.getSession()).data.session?.user.id).toBe('user-1');
  expect(await getItemAsync('sb-localhost-auth-token')).toContain('access');

  await removeStoredSession();
  expect((await auth.getSession()).data.session).toBeNull();
  await auth.stopAutoRefresh();
});

test.each([
  ['does not answer', (signal: AbortSignal) => untilAborted(signal)],
  ['stalls within its answer', async () => new Response(new ReadableStream())],
])('gives up on a server that %s', async (_, answer) => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation((_url, init) => answer(init?.signal ?? new AbortController().signal));
  const { auth } = getSupabase();
  const signIn = auth.signInWithPassword({ email: 'a@tarnova.example', password: 'secret' });
  await jest.advanceTimersByTimeAsync(30_000);
  expect((await signIn).error).toMatchObject({ name: 'AuthRetryableFetchError' });
  jest.useRealTimers();
});
