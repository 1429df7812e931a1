/*
 * Drives the local backend over real HTTP and WebSocket connections and checks what a client gets
 * back. One call to backendForTests supplies the helpers for all tests: newClient gives a client
 * without a session, signIn one with a session, and control instructs the backend itself, for
 * example to move its clock or to spoil the next request. The tests go from sessions through row
 * rights and live channels to the control path, which the earlier tests of live channels already
 * use.
 */
import { once } from 'node:events';
import { get } from 'node:http';

import type { RealtimeChannel, SupabaseClient } from '@supabase/supabase-js';
import { WebSocket } from 'ws';

import { backendForTests, PUBLIC_KEY, subscribed } from './backendForTests';
import { people, SAMPLE_PASSWORD } from './data/people';

const { learner, coach, unknown } = people;
const { address, call, control, newClient, signIn } = backendForTests();

describe('sessions', () => {
  test('accepts a phone number with "+", and returns it without', async () => {
    const client = newClient();
    const { data } = await client.auth.signInWithPassword({
      phone: `+${learner.phone}`,
      password: SAMPLE_PASSWORD,
    });
    expect(data.user).toMatchObject({ id: learner.id, phone: learner.phone });
  });

  test('refuses a wrong password with the same error code as the real service', async () => {
    const { error } = await newClient().auth.signInWithPassword({
      email: learner.email,
      password: 'wrong!',
    });
    expect(error).toMatchObject({ status: 400, code: 'invalid_credentials' });
  });

  test('a refresh token works once, and again only within seconds, in case the response was lost', async () => {
    const client = await signIn(learner.email);
    const first = (await client.auth.getSession()).data.session?.refresh_token ?? '';
    const refresh = (token: string) => newClient().auth.refreshSession({ refresh_token: token });

    const second = (await refresh(first)).data.session?.refresh_token ?? '';
    expect(second).not.toBe(first);
    // Using the first token again at once returns the second token, not a new one, so both callers
    // continue the same session.
    expect((await refresh(first)).data.session?.refresh_token).toBe(second);
    const third = (await refresh(second)).data.session?.refresh_token ?? '';

    // Eleven seconds puts the next use of the first token outside the period of grace. The spy
    // replaces the clock of this process, so it works because the backend runs in here too.
    const later = Date.now() + 11_000;
    const clock = jest.spyOn(Date, 'now').mockReturnValue(later);
    expect((await refresh(first)).error?.code).toBe('refresh_token_already_used');
    clock.mockRestore();
    // The third token is the newest and was not used before. That it is now unknown shows that the
    // late reuse of the first token ended the whole session.
    expect((await refresh(third)).error?.code).toBe('refresh_token_not_found');
  });

  test('signing out everywhere ends all sessions of the account, and none of another one', async () => {
    const [here, there, other] = await Promise.all(
      [learner, learner, coach].map(({ email }) => signIn(email)),
    );
    // Without a scope, supabase-js signs out globally, so the second session of the learner must
    // end too. getUser asks the server, whereas getSession could still answer from the client's
    // own copy.
    await here?.auth.signOut();
    expect((await there?.auth.getUser())?.error).toBeTruthy();
    expect((await other?.auth.getUser())?.data.user?.id).toBe(coach.id);
  });
});

test('people can read and change only their own row, and cannot change their role', async () => {
  const client = await signIn(learner.email);
  // The query has no filter, so it is the backend that reduces the result to the learner's row.
  const { data } = await client.from('users').select('id,role');
  expect(data).toEqual([{ id: learner.id, role: 'student_parent' }]);

  // The filter names the learner's own row, so the refusal concerns the column. 42501 is
  // PostgreSQL's code for insufficient privilege.
  const rights = await client.from('users').update({ role: 'admin' }).eq('id', learner.id);
  expect(rights.error?.code).toBe('42501');
  const language = await client
    .from('users')
    .update({ preferred_language: 'zh-TW' })
    .neq('id', '')
    .select('id,preferred_language');
  expect(language.data).toEqual([{ id: learner.id, preferred_language: 'zh-TW' }]);
});

test('the identity procedure returns the role and status of an account', async () => {
  const call = (client: SupabaseClient) => client.rpc('release112_get_mobile_account_identity');
  expect((await call(await signIn(coach.email))).data).toEqual([
    { user_id: coach.id, role: 'coach', status: 'active' },
  ]);
  // Three outcomes stay distinct: an account without an identity gets an empty list, a client
  // without a session lacks the right (42501), and an unknown procedure gives PostgREST's
  // PGRST202.
  expect((await call(await signIn(unknown.email))).data).toEqual([]);
  expect((await call(newClient())).error?.code).toBe('42501');
  expect((await newClient().rpc('nothing')).error?.code).toBe('PGRST202');
});

test('a live channel sends a change only to subscribers who may read the row', async () => {
  const received = { own: jest.fn(), foreign: jest.fn() };
  const changes = { event: 'UPDATE', schema: 'public', table: 'users' } as const;
  const listen = async (
    client: SupabaseClient,
    name: string,
    listener: jest.Mock,
    filter = `id=eq.${learner.id}`,
  ) => {
    // The live connection needs the access token before it subscribes, because the rights to read
    // rows depend on it.
    await client.realtime.setAuth((await client.auth.getSession()).data.session?.access_token);
    await subscribed(client.channel(name).on('postgres_changes', { ...changes, filter }, listener));
  };
  const own = await signIn(learner.email);
  const foreign = await signIn(coach.email);
  // Both clients listen with the same filter on the learner's row, so only their rights can make
  // the difference between them.
  await listen(own, 'changes', received.own);
  await listen(foreign, 'changes', received.foreign);
  await expect(listen(foreign, 'odd', jest.fn(), 'id=like.a')).rejects.toThrow('id=like.a');

  // Of these three changes, the learner must get two: the real update, with the unchanged role,
  // and the injected one, recognizable by role 'x'. The INSERT does not match the subscribed
  // event.
  await own.from('users').update({ preferred_language: 'en' }).eq('id', learner.id);
  await control('live', { table: 'users', type: 'UPDATE', record: { id: learner.id, role: 'x' } });
  await control('live', { table: 'users', type: 'INSERT', record: { id: learner.id } });
  // Messages arrive in order, so all earlier changes have arrived once this subscription is
  // confirmed.
  for (const client of [own, foreign]) await listen(client, 'end', jest.fn());

  expect(received.own.mock.calls.map(([change]) => change.new.role)).toEqual([
    'student_parent',
    'x',
  ]);
  expect(received.foreign).not.toHaveBeenCalled();
});

test('a live channel needs a token, and closes when it expires', async () => {
  // Resolves with the first status other than SUBSCRIBED. Reaching SUBSCRIBED runs start instead,
  // which can then cause the end that the test waits for.
  const statusAfter = (channel: RealtimeChannel, start: () => unknown) =>
    new Promise((resolve) => {
      channel.subscribe((status) => (status === 'SUBSCRIBED' ? start() : resolve(status)));
    });
  const guest = newClient().channel('changes');
  expect(await statusAfter(guest, () => undefined)).toBe('CHANNEL_ERROR');

  const { auth, realtime } = await signIn(learner.email);
  await realtime.setAuth((await auth.getSession()).data.session?.access_token);
  // Moves the session clock one hour ahead while the channel is open. The server looks for expired
  // channels every second, so the client need not send anything.
  const expire = () => control('session-clock', { aheadMs: 3_600_000 });
  expect(await statusAfter(realtime.channel('changes'), expire)).toBe('CLOSED');
});

test('ignores invalid frames on a live connection', async () => {
  const socket = new WebSocket(address(`/realtime/v1/websocket?apikey=${PUBLIC_KEY}`));
  await once(socket, 'open');
  // The first frame is not JSON, the second is JSON but no array, and the third is a heartbeat
  // with reference 7. If the first reply is for 7, the others were skipped without closing the
  // connection.
  for (const frame of ['no JSON', 'null', '[null,"7","phoenix","heartbeat"]']) socket.send(frame);
  const [reply]: unknown[] = await once(socket, 'message');
  expect(String(reply)).toContain('"7","phoenix","phx_reply"');
  socket.terminate();
});

describe('the control path', () => {
  // Each header is tested alone, since either a foreign Origin or a foreign Host must be enough
  // for a refusal.
  test.each([{ origin: 'https://evil.example' }, { host: 'evil.example:80' }])(
    'responds with 404 to a web page: %o',
    async (headers) => {
      const status = await new Promise((resolve) => {
        // The get of node:http sends the given Host header in place of the one from the address.
        // Calling resume discards the body, so that the connection is not held up by unread data.
        get(address('/__control/calls'), { headers }, (response) =>
          resolve(response.resume().statusCode),
        );
      });
      expect(status).toBe(404);
    },
  );

  const policy = () => fetch(address('/api/mobile/app-version'));

  test('makes the next requests to a path fail, wait or get lost, and no later ones', async () => {
    const path = '/api/mobile/app-version';
    await control('plan', { path, respond: { status: 503, body: { error: 'BUSY' } }, times: 2 });
    expect((await policy()).status).toBe(503);
    expect((await policy()).status).toBe(503);
    expect((await policy()).status).toBe(200);

    // A plan without times applies to one request, and a path may end in a wildcard. The lost
    // request makes fetch reject, and the next one succeeds.
    await control('plan', { path: '/api/*', lose: 'request' });
    await expect(policy()).rejects.toThrow();
    expect((await policy()).status).toBe(200);

    await control('plan', { path, delayMs: 80 });
    const begin = Date.now();
    await policy();
    // The limit is 75 and not 80, which leaves room for the rounding of timers and clock.
    expect(Date.now() - begin).toBeGreaterThanOrEqual(75);
  });

  test('can lose a response after the request has taken effect', async () => {
    const client = await signIn(learner.email);
    // The plan names PATCH, so it leaves the later read alone. That read finds the new language
    // although the client saw an error.
    await control('plan', { path: '/rest/v1/users', method: 'PATCH', lose: 'response' });
    const lost = await client.from('users').update({ preferred_language: 'zh-CN' }).neq('id', '');
    expect(lost.error).toBeTruthy();
    const { data } = await client.from('users').select('preferred_language').single();
    expect(data).toEqual({ preferred_language: 'zh-CN' });
  });

  test('can repeat a write, which returns the first response again if it has an id', async () => {
    const client = await signIn(learner.email);
    const path = '/api/account-deletion/otp';
    const contact = { kind: 'email', value: learner.email };
    const send = async (headers: object) => {
      await control('plan', { path, isRepeated: true });
      return (await call(`POST ${path}`, contact, client, headers)).body;
    };
    expect(await send({ 'x-alpinix-request-id': 'a' })).toMatchObject({ ok: true });
    // A minute passes, so that the limit from the first send does not explain the answer below.
    // Without an id, the repetition counts as a second request and is itself refused.
    await control('clock', { aheadMs: 60_000 });
    expect(await send({})).toEqual({ ok: false, error: 'RATE_LIMITED' });
  });

  test('lists the received requests, but nothing secret', async () => {
    const send = (path: string, body: object) =>
      fetch(address(path), {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(body),
      });
    await send('/api/one?page=2', { currency_code: 'JPY' });
    await send('/api/two', { contact: [{ otp: '123456' }] });
    await signIn(learner.email);

    // For arrays, toMatchObject also compares the length. So the list must start empty for this
    // test, include unknown paths, and leave out the calls to the control path.
    expect(await control('calls')).toMatchObject([
      { method: 'POST', path: '/api/one', query: '?page=2', status: 404 },
      { path: '/api/two' },
      { path: '/auth/v1/token', query: '', status: 200 },
    ]);
    // A currency_code is no secret despite its name, so this body is kept. An otp withholds the
    // whole body, even when nested in an array.
    expect(await control('last-body?path=/api/one')).toEqual({ currency_code: 'JPY' });
    for (const path of ['/api/two', '/auth/v1/token']) {
      expect(await control(`last-body?path=${path}`)).toMatchObject({ error: 'NO_BODY_KEPT' });
    }
  });
});
