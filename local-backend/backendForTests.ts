import { createClient, type RealtimeChannel, type SupabaseClient } from '@supabase/supabase-js';
import { WebSocket } from 'ws';

import { SAMPLE_PASSWORD } from './data/people';
import { startServer, type RunningServer } from './server';

// Node 20 has no global WebSocket, and the Supabase client needs one when it is created.
Object.assign(globalThis, { WebSocket });

export const PUBLIC_KEY = 'public-key';

/**
 * Subscribes a channel, and resolves when it receives changes of its tables. That is later than the
 * `SUBSCRIBED` status, which only means that the channel is joined.
 */
export function subscribed(channel: RealtimeChannel): Promise<void> {
  return new Promise((resolve, reject) => {
    channel
      .on('system', {}, ({ status, message }: Record<string, string>) =>
        status === 'ok' ? resolve() : reject(new Error(message)),
      )
      .subscribe();
  });
}

/** Starts one backend for all tests of a file, and resets its data after each test. */
export function backendForTests() {
  let server: RunningServer;
  const clients: SupabaseClient[] = [];
  const address = (path: string) => `http://127.0.0.1:${server.port}${path}`;

  beforeAll(async () => {
    server = await startServer(0, {
      site: { folder: __dirname },
      publicKey: PUBLIC_KEY,
      signingKey: 'test',
      hasTestControls: true,
    });
  });
  afterAll(() => server.close());
  afterEach(async () => {
    // Disconnecting starts a long timer in the client library, which would keep Jest from exiting.
    jest.useFakeTimers();
    for (const { realtime } of clients.splice(0)) void realtime.disconnect();
    jest.useRealTimers();
    await control('reset', {});
  });

  function newClient(): SupabaseClient {
    const client = createClient(address(''), PUBLIC_KEY, {
      auth: { persistSession: false, autoRefreshToken: false },
    });
    clients.push(client);
    return client;
  }

  async function signIn(email: string): Promise<SupabaseClient> {
    const client = newClient();
    const { error } = await client.auth.signInWithPassword({ email, password: SAMPLE_PASSWORD });
    expect(error).toBeNull();
    return client;
  }

  /** Sends a JSON request, such as `POST /api/fx/rates`, with the session of the given client. */
  async function call(request: string, body?: object, client?: SupabaseClient, headers = {}) {
    const [method = '', path = ''] = request.split(' ');
    const token = (await client?.auth.getSession())?.data.session?.access_token;
    const response = await fetch(address(path), {
      method,
      headers: {
        ...headers,
        'content-type': 'application/json',
        ...(token && { authorization: `Bearer ${token}` }),
      },
      ...(body && { body: JSON.stringify(body) }),
    });
    return { status: response.status, body: await response.json() };
  }

  async function control(path: string, body?: object): Promise<unknown> {
    return (await call(`${body ? 'POST' : 'GET'} /__control/${path}`, body)).body;
  }

  return { address, call, control, newClient, signIn };
}
