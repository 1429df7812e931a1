import { freshNetwork, testSession } from '@/testing/freshNetwork';

const ann = testSession('ann');
const PUBLIC = { session: null };
const TRACE = '0f8fad5b-d9cb-469f-a165-70867728950e';

let mockSession: typeof ann | null;
const mockRead = jest.fn();
jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: () => ({ auth: { getSession: mockRead } }),
}));

let network: ReturnType<typeof freshNetwork>;
const server = jest.fn<Promise<Response>, [string, RequestInit]>();

function sentHeaders(): Headers {
  return new Headers(server.mock.lastCall?.[1].headers);
}

beforeEach(() => {
  network = freshNetwork();
  mockSession = null;
  mockRead.mockImplementation(async () => ({ data: { session: mockSession } }));
  server.mockReset().mockImplementation(async () => new Response('{"ok":true}'));
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation((url, init) => server(String(url), init ?? {}));
});

afterEach(() => jest.restoreAllMocks());

describe('the owner of a request', () => {
  const { ok, aborted } = { ok: { ok: true }, aborted: { ok: false, error: 'network_aborted' } };

  it('sends private and public requests before the app knows its user, with the stored session', async () => {
    mockSession = ann;
    expect(await network.fetchWebApi('/api/fx/rates')).toMatchObject(ok);
    expect(sentHeaders().get('authorization')).toBe(`Bearer ${ann.access_token}`);
    expect(await network.fetchWebApi('/api/public/auth-capabilities', PUBLIC)).toMatchObject(ok);
    expect(sentHeaders().has('authorization')).toBe(false);
  });

  it.each([
    ['keeps the responses of the user', ann, ok],
    ['drops private responses of another user', testSession('bob'), aborted],
  ])('%s whom the app learns meanwhile', async (_, learned, result) => {
    mockSession = ann;
    server.mockImplementation(async () => {
      // Both requests are on their way when the first response's head arrives.
      await new Promise((resolve) => setTimeout(resolve, 5));
      const response = new Response('{}');
      jest.spyOn(response, 'text').mockImplementation(async () => {
        network.mobileNetworkRuntime.advanceAuthSession(learned);
        return '{}';
      });
      return response;
    });
    const requests = [network.fetchWebApi('/api/x'), network.fetchWebApi('/api/y', PUBLIC)];
    expect(await Promise.all(requests)).toMatchObject([result, ok]);
    expect(server).toHaveBeenCalledTimes(2);
  });

  it('does not send a request that needs a session when nobody is signed in', async () => {
    expect(await network.fetchWebApi('/api/mobile/orders', {}, { requiresSession: true })).toEqual({
      ok: false,
      status: 401,
      error: 'missing_session',
      failure: 'auth',
    });
    expect(server).not.toHaveBeenCalled();
  });

  it('sends public requests of a signed-in user', async () => {
    network.mobileNetworkRuntime.advanceAuthSession(ann);
    expect(await network.fetchWebApi('/api/mobile/app-version', PUBLIC)).toMatchObject(ok);
  });

  it('refuses a session of another user', async () => {
    network.mobileNetworkRuntime.advanceAuthSession(ann);
    mockSession = testSession('bob');
    expect(await network.fetchWebApi('/api/mobile/orders')).toMatchObject(aborted);
    expect(server).not.toHaveBeenCalled();
    const bound = await network.fetchWebApi('/api/mobile/orders', { session: ann });
    expect(bound).toMatchObject(ok);
  });

  it.each([
    ['nothing as another user who signed in', testSession('bob'), aborted],
    ['with the new token of the same user', testSession('ann', 'new'), ok],
  ])('sends %s while the session was being read', async (_, next, result) => {
    network.mobileNetworkRuntime.advanceAuthSession(ann);
    let finishRead: (read: object) => void = () => undefined;
    mockRead.mockReturnValueOnce(new Promise((resolve) => (finishRead = resolve)));
    const request = network.fetchWebApi('/api/mobile/orders', { method: 'POST' });
    network.mobileNetworkRuntime.advanceAuthSession(next);
    finishRead({ data: { session: next } });
    expect(await request).toMatchObject(result);
  });

  it.each([
    ['the session turns out to be over', null, { status: 401, error: 'missing_session' }],
    ['another user signs in', testSession('bob'), aborted],
  ])('returns the result of a refused write if %s meanwhile', async (_, session, result) => {
    network.mobileNetworkRuntime.advanceAuthSession(ann);
    mockSession = ann;
    server.mockImplementation(async () => {
      mockRead.mockImplementation(async () => {
        network.mobileNetworkRuntime.advanceAuthSession(session);
        return { data: { session } };
      });
      return Response.json({ error: 'unauthorized' }, { status: 401 });
    });
    const write = network.fetchWebApi('/api/mobile/orders', { method: 'POST' });
    expect(await write).toMatchObject(result);
  });

  it('ignores the response to a write when the user changes, not when the app leaves the foreground', async () => {
    const { mobileNetworkRuntime: runtime } = network;
    runtime.advanceAuthSession(null);
    const respondAfter = (change: () => void) =>
      server.mockImplementation(async () => {
        change();
        return new Response('{}');
      });
    const write = () => network.fetchWebApi('/api/feedback', { ...PUBLIC, method: 'POST' });
    respondAfter(() => runtime.setForeground(false));
    expect(await write()).toMatchObject(ok);
    respondAfter(() => runtime.advanceAuthSession(ann));
    expect(await write()).toMatchObject(aborted);
  });
});

describe('a read that the runtime aborted', () => {
  const read = (signal?: AbortSignal) => network.fetchWebApi('/api/mobile/orders', { signal });
  const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

  beforeEach(() => {
    mockSession = ann;
    network.mobileNetworkRuntime.advanceAuthSession(ann);
  });

  function leaveForegroundDuringRead() {
    server.mockImplementationOnce(async () => {
      network.mobileNetworkRuntime.setForeground(false);
      return new Response('{}');
    });
  }

  /** The response's head has arrived, and its body has not. */
  function leaveForegroundBeforeBody() {
    jest.spyOn(Response.prototype, 'text').mockImplementationOnce(async () => {
      network.mobileNetworkRuntime.setForeground(false);
      return '{}';
    });
  }

  it.each([
    ['its response', leaveForegroundDuringRead],
    ['its body', leaveForegroundBeforeBody],
  ])('before %s is sent once more when the app returns', async (_, leaveForeground) => {
    leaveForeground();
    const result = read();
    await settle();
    expect(server).toHaveBeenCalledTimes(1);
    network.mobileNetworkRuntime.setForeground(true);
    expect(await result).toMatchObject({ ok: true });
    expect(server).toHaveBeenCalledTimes(2);
  });

  it.each(['another user', 'a caller who has aborted it'])('is not sent for %s', async (who) => {
    leaveForegroundDuringRead();
    const caller = new AbortController();
    const result = read(caller.signal);
    await settle();
    if (who === 'another user') {
      mockSession = testSession('bob');
      network.mobileNetworkRuntime.advanceAuthSession(mockSession);
    } else caller.abort();
    network.mobileNetworkRuntime.setForeground(true);
    expect(await result).toMatchObject({ error: 'network_aborted' });
    expect(server).toHaveBeenCalledTimes(1);
  });
});

describe('a session that cannot be read', () => {
  it('is not treated as signed out', async () => {
    mockRead.mockResolvedValue({ data: { session: null }, error: new Error('No response') });
    expect(await network.fetchWebApi('/api/x')).toMatchObject({ error: 'network_server' });
    expect(server).not.toHaveBeenCalled();
  });

  it('blocks no request for longer than 15 s or beyond its signal, and none offline', async () => {
    jest.useFakeTimers();
    mockRead.mockReturnValue(new Promise(() => undefined));
    const late = network.fetchWebApi('/api/x');
    await jest.advanceTimersByTimeAsync(15_000);
    jest.useRealTimers();
    expect(await late).toMatchObject({ error: 'network_timeout' });
    const caller = new AbortController();
    const aborted = network.fetchWebApi('/api/x', { signal: caller.signal });
    caller.abort();
    expect(await aborted).toMatchObject({ error: 'network_aborted' });
    network.mobileNetworkRuntime.setOnline(false);
    expect(await network.fetchWebApi('/api/x')).toMatchObject({ error: 'network_offline' });
  });
});

it('leaves a request its full time after a slow refresh of the token', async () => {
  jest.useFakeTimers();
  const after = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
  mockRead.mockImplementation(() => after(14_000).then(() => ({ data: { session: ann } })));
  server.mockImplementation(() => after(4_000).then(() => new Response('{}')));
  const request = network.fetchWebApi('/api/x', {}, { totalDeadlineMs: 12_000 });
  await jest.advanceTimersByTimeAsync(18_000);
  jest.useRealTimers();
  expect(await request).toMatchObject({ ok: true });
});

it('adds its own headers to those of the caller', async () => {
  mockSession = ann;
  const headers = {
    'content-type': 'text/plain',
    Authorization: 'Bearer stolen',
    'X-Alpinix-Trace-Id': TRACE.toUpperCase(),
    'x-alpinix-request-id': TRACE,
    Accept: 'application/json',
  };
  await network.fetchWebApi('api/mobile/orders?page=2', { method: 'post', headers, body: '{}' });
  expect(server.mock.lastCall?.[0]).toBe('http://localhost:4317/api/mobile/orders?page=2');
  expect(server.mock.lastCall?.[1]).toMatchObject({
    method: 'POST',
    body: '{}',
    credentials: 'omit',
  });
  expect(Object.fromEntries(sentHeaders())).toEqual({
    accept: 'application/json',
    authorization: `Bearer ${ann.access_token}`,
    'cache-control': 'no-store',
    'content-type': 'text/plain',
    'x-alpinix-trace-id': TRACE,
    'x-alpinix-request-id': expect.not.stringMatching(TRACE),
  });

  await network.fetchWebApi('/api/x', { ...PUBLIC, headers: { Authorization: 'Basic x' } });
  expect(sentHeaders().get('content-type')).toBe('application/json');
  expect(sentHeaders().has('authorization')).toBe(false);
});

describe('the result', () => {
  const invalid = { error: 'network_invalid_response', failure: 'invalid_response' };
  const unknownCode = { error: 'request_failed', failure: 'invalid_response' };

  it.each<[status: number, body: string | null, result: object]>([
    [200, '{ "ok": false }', { ok: true, data: { ok: false }, text: '{ "ok": false }' }],
    [201, '[1]', { ok: true, data: [1] }],
    [204, null, { ok: false, status: 204, ...invalid }],
    [200, 'null', { ok: false, status: 200, ...invalid }],
    [502, '<html>', { ok: false, status: 502, ...invalid }],
    [409, '{"error":"SLOT_CONFLICT"}', { status: 409, error: 'SLOT_CONFLICT' }],
    [401, '{"error":"missing_session"}', { error: 'missing_session', failure: 'auth' }],
    [429, '{"error":"SLOW_DOWN"}', { failure: 'rate_limited', retryAfterMs: 3_000 }],
    [400, '{"error":"Slot taken"}', unknownCode],
    [400, '{"error":"Mixed_case"}', unknownCode],
    [400, '{"error":"x"}', unknownCode],
    [400, `{"error":"${'x'.repeat(82)}"}`, unknownCode],
    [400, '{"error":{"code":"X1"}}', unknownCode],
    [400, '[]', unknownCode],
  ])('of %i %s', async (status, body, result) => {
    const headers = { 'retry-after': '3', 'x-correlation-id': TRACE };
    server.mockImplementation(async () => new Response(body, { status, headers }));
    expect(await network.fetchWebApi('/api/x', { method: 'POST' })).toMatchObject({
      correlationId: TRACE,
      ...result,
    });
  });

  it('uses only the first id header as the correlation id, valid or not', async () => {
    const headers = { 'x-alpinix-trace-id': 'none', 'x-correlation-id': TRACE };
    server.mockImplementation(async () => new Response('{}', { headers }));
    expect((await network.fetchWebApi('/api/x')).correlationId).toBeUndefined();
  });

  it('reports an internal failure as an invalid response', async () => {
    const headers = { 'not a header': 'x' };
    expect(await network.fetchWebApi('/api/x', { headers })).toEqual({
      ok: false,
      status: 0,
      ...invalid,
    });
  });
});
