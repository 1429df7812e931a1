import { WebSocket } from 'ws';

import { secretStore } from '@/platform/secretStore';
import { getSupabase } from '@/runtime/backend/supabaseClient';

import { localSignOut } from './localSignOut';

// The Supabase client requires a global WebSocket, which older versions of Node lack.
Object.assign(globalThis, { WebSocket });

const SESSION = {
  access_token: 'access',
  refresh_token: 'refresh',
  token_type: 'bearer',
  expires_in: 3_600,
  user: { id: 'ann' },
};
const BOB = { ...SESSION, refresh_token: 'refresh of Bob', user: { id: 'bob' } };
const CREDENTIALS = { email: 'ann@tarnova.example', password: 'secret' };
const respond = async () => new Response(JSON.stringify(SESSION));

type Auth = ReturnType<typeof getSupabase>['auth'];

// This test comes first, because the client refreshes an expired token when it is created.
test('a sign-out that waits for a slow token refresh does not end the next session', async () => {
  jest.useFakeTimers();
  await secretStore.setItem(
    'sb-localhost-auth-token',
    JSON.stringify({ ...SESSION, expires_at: 1 }),
  );
  let refresh = () => {};
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json(BOB))
    .mockImplementationOnce(() => new Promise((resolve) => (refresh = () => resolve(respond()))));
  const { auth } = getSupabase();
  const leaving = localSignOut();
  await jest.advanceTimersByTimeAsync(3_000);
  await leaving;

  await auth.signInWithPassword(CREDENTIALS);
  refresh();
  await jest.advanceTimersByTimeAsync(1_000);
  expect((await auth.getSession()).data.session?.user.id).toBe('bob');
  jest.useRealTimers();
});

test.each([
  ['sign-in', (auth: Auth) => auth.signInWithPassword(CREDENTIALS)],
  ['changed contact', (auth: Auth) => auth.updateUser({ email: 'new@tarnova.example' })],
  [
    'confirmed contact',
    (auth: Auth) => auth.verifyOtp({ type: 'phone_change', phone: '+819012345678', token: '1' }),
  ],
])('a %s whose response arrives after the sign-out signs nobody in', async (_, ask) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const server = jest.spyOn(globalThis, 'fetch').mockImplementation(respond);
  const { auth } = getSupabase();
  await auth.signInWithPassword(CREDENTIALS);

  let sendResponse = () => {};
  const asked = new Promise<void>((isAsked) => {
    server.mockImplementationOnce(() => {
      isAsked();
      return new Promise((resolve) => (sendResponse = () => resolve(respond())));
    });
  });
  const late = ask(auth);
  await asked;
  await localSignOut();
  sendResponse();
  await late;
  expect((await auth.getSession()).data.session).toBeNull();
});

test('a server that does not respond neither delays the sign-out nor ends a later session', async () => {
  jest.useFakeTimers();
  const server = jest.spyOn(globalThis, 'fetch').mockImplementation(respond);
  const { auth } = getSupabase();
  await auth.signInWithPassword(CREDENTIALS);

  let sendResponse = () => {};
  server.mockImplementationOnce(
    () =>
      new Promise((resolve) => (sendResponse = () => resolve(new Response(null, { status: 204 })))),
  );
  const leaving = localSignOut();
  await jest.advanceTimersByTimeAsync(3_000);
  await leaving;
  expect((await auth.getSession()).data.session).toBeNull();

  await auth.signInWithPassword(CREDENTIALS);
  sendResponse();
  await jest.advanceTimersByTimeAsync(0);
  expect((await auth.getSession()).data.session).not.toBeNull();
  jest.useRealTimers();
});
