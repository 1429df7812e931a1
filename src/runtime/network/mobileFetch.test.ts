import { HOUR_MS } from '@/domain/durations';
import { freshNetwork, testSession } from '@/testing/freshNetwork';

import type { MobileFetchOptions } from './requestPolicy';

type FakeResponse = number | 'hangs' | 'breaks' | 'stalls' | Response;
type Outcome = Awaited<ReturnType<typeof network.mobileFetch>>;

const ORDERS = 'https://tarnova.example/api/mobile/orders';
const MESSAGES = 'https://tarnova.example/api/mobile/messages/threads';

let network: ReturnType<typeof freshNetwork>;
let runtime: typeof network.mobileNetworkRuntime;
let responses: FakeResponse[];
/** When each attempt was sent. */
let sent: number[];

/** A fake `fetch` that returns the next response, and repeats the last one. */
async function server(_url: string, { signal }: RequestInit): Promise<Response> {
  sent.push(Date.now());
  const next = responses.length > 1 ? responses.shift() : responses[0];
  if (next === 'breaks') throw new TypeError('Network request failed');
  if (next === 'hangs') {
    return new Promise((_resolve, reject) => {
      signal?.addEventListener('abort', () => reject(new Error('Aborted')));
    });
  }
  // The status arrives, but the body never does.
  if (next === 'stalls') return new Response(new ReadableStream());
  return next instanceof Response ? next : new Response('{}', { status: next ?? 200 });
}

async function request(options: MobileFetchOptions = {}, init: RequestInit = {}, url = ORDERS) {
  const proof = network.createRequestProof(null);
  if (!proof) throw new Error('There is an owner');
  return network.mobileFetch(url, init, proof, options);
}

function respondBy(respond: typeof server): void {
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation((url, init) => respond(String(url), init ?? {}));
}

/** Advances the clock until the request has settled. */
async function settled(pending: Promise<Outcome>): Promise<Outcome> {
  let outcome: Outcome | undefined;
  void pending.then((given) => (outcome = given));
  for (let step = 0; !outcome && step < 700; step += 1) await jest.advanceTimersByTimeAsync(100);
  return pending;
}

function affectedScopes(): number {
  let affected = 0;
  runtime.subscribeHealth((health) => (affected = health.affectedScopes))();
  return affected;
}

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  jest.spyOn(Math, 'random').mockReturnValue(0);
  network = freshNetwork();
  runtime = network.mobileNetworkRuntime;
  runtime.advanceAuthSession(null);
  responses = [200];
  sent = [];
  respondBy(server);
});

afterEach(() => jest.restoreAllMocks());

describe('attempts', () => {
  const retryAfter = (value: string) =>
    new Response('{}', { status: 503, headers: { 'retry-after': value } });

  it.each<{ name: string; given: FakeResponse[]; times: number[]; random?: number }>([
    { name: 'backoff', given: [503], times: [0, 250, 750] },
    { name: 'backoff with the most jitter', given: [503], times: [0, 311, 935], random: 0.9999 },
    { name: 'Retry-After', given: [retryAfter('2'), 429, 200], times: [0, 2_000, 2_500] },
    { name: 'a long Retry-After', given: [retryAfter('60'), 200], times: [0, 5_000] },
    {
      name: 'Retry-After of the latest response, also past an attempt without one',
      given: [retryAfter('1'), 'breaks', 200],
      times: [0, 1_000, 2_000],
    },
  ])('waits by $name', async ({ given, times, random = 0 }) => {
    jest.mocked(Math.random).mockReturnValue(random);
    responses = given;
    await settled(request({ maxRetries: 9 }));
    expect(sent).toEqual(times);
  });

  it.each<{
    method: string;
    given: FakeResponse;
    attempts: number;
    error?: string;
    status?: number;
    circuits?: number;
  }>([
    { method: 'GET', given: 200, attempts: 1 },
    { method: 'GET', given: 408, attempts: 2, status: 408, error: 'network_server', circuits: 1 },
    {
      method: 'GET',
      given: 429,
      attempts: 2,
      status: 429,
      error: 'network_rate_limited',
      circuits: 1,
    },
    { method: 'GET', given: 501, attempts: 1, status: 501, error: 'network_server' },
    { method: 'GET', given: 403, attempts: 1, status: 403, error: 'network_auth' },
    { method: 'GET', given: 404, attempts: 1, status: 404, error: 'network_invalid_response' },
    {
      method: 'GET',
      given: 'breaks',
      attempts: 2,
      status: 0,
      error: 'network_server',
      circuits: 1,
    },
    {
      method: 'GET',
      given: 'hangs',
      attempts: 2,
      status: 0,
      error: 'network_timeout',
      circuits: 1,
    },
    {
      method: 'GET',
      given: 'stalls',
      attempts: 2,
      status: 0,
      error: 'network_timeout',
      circuits: 1,
    },
    { method: 'head', given: 503, attempts: 2, status: 503, error: 'network_server', circuits: 1 },
    { method: 'POST', given: 503, attempts: 1, status: 503, error: 'network_server' },
    { method: 'POST', given: 'hangs', attempts: 1, status: 0, error: 'network_timeout' },
  ])(
    '$method $given: $attempts sent, $error',
    async ({ method, given, attempts, status, error, circuits = 0 }) => {
      responses = [given];
      const outcome = await settled(request({}, { method }));
      expect(outcome).toMatchObject(error ? { ok: false, status, error } : { ok: true });
      expect(sent).toHaveLength(attempts);
      expect(affectedScopes()).toBe(circuits);
    },
  );

  it('tells a timeout from an abort even if signals carry no reason', async () => {
    jest.spyOn(AbortSignal.prototype, 'reason', 'get').mockReturnValue(undefined);
    responses = ['hangs'];
    expect(await settled(request())).toMatchObject({ error: 'network_timeout' });
    expect(sent).toEqual([0, 5_250]);

    const controller = new AbortController();
    const pending = request({}, { method: 'POST', signal: controller.signal });
    await jest.advanceTimersByTimeAsync(1_000);
    controller.abort();
    expect(await pending).toMatchObject({ error: 'network_aborted' });
  });

  it('gives the last attempt all the time that is left', async () => {
    respondBy(async (_url, { signal }) => {
      sent.push(Date.now());
      await new Promise((resolve, reject) => {
        setTimeout(resolve, 9_000);
        signal?.addEventListener('abort', reject);
      });
      return new Response('{}');
    });
    expect(await settled(request())).toMatchObject({ ok: true });
    expect(sent).toEqual([0, 5_250]);
  });

  it('ends by its deadline even when `fetch` ignores its signal', async () => {
    respondBy(() => new Promise(() => undefined));
    const pending = request({ totalDeadlineMs: 800 });
    await jest.advanceTimersByTimeAsync(800);
    expect(await pending).toMatchObject({ error: 'network_timeout' });
  });
});

describe('the circuit of an API area', () => {
  it('gets one read at a time after a failure, and each read asks for itself', async () => {
    responses = [503];
    await request({ maxRetries: 0 });
    responses = ['hangs', 503, 404, 200];
    const controller = new AbortController();
    const probe = request({}, { signal: controller.signal });
    await jest.advanceTimersByTimeAsync(100);
    const followers = [request({ maxRetries: 0 }), request(), request(), request()];
    await jest.advanceTimersByTimeAsync(100);
    expect(sent).toHaveLength(2);
    expect(await request({}, { method: 'POST' })).toMatchObject({ status: 503 });
    controller.abort();
    expect(await probe).toMatchObject({ error: 'network_aborted' });
    expect(await Promise.all(followers)).toMatchObject([
      { status: 404 },
      { ok: true },
      { ok: true },
      { ok: true },
    ]);
    expect(affectedScopes()).toBe(0);
  });

  it('does not make other reads wait for one that hangs', async () => {
    responses = [503];
    await request({ maxRetries: 0 });
    responses = ['hangs', 200];
    const hanging = request({ maxRetries: 0 });
    const other = request();
    await jest.advanceTimersByTimeAsync(3_000);
    expect(await other).toMatchObject({ ok: true });
    await settled(hanging);
  });

  describe('after too many requests', () => {
    beforeEach(async () => {
      responses = [429, 200];
      await request({ maxRetries: 0 });
    });

    it('refuses reads for a while', async () => {
      await jest.advanceTimersByTimeAsync(10_000);
      expect(await request()).toEqual({
        ok: false,
        status: 429,
        error: 'network_rate_limited',
        failure: 'rate_limited',
        retryAfterMs: 20_000,
      });
      expect(await request({}, {}, MESSAGES)).toMatchObject({ ok: true });
      expect(await request({}, { method: 'POST' })).toMatchObject({ ok: true });
      expect(await request({ circuitBreaker: 'caller_managed' })).toMatchObject({ ok: true });
      expect(affectedScopes()).toBe(1);
    });

    it.each<[string, () => unknown]>([
      [
        'the app returns after the phone has slept',
        () => {
          runtime.setForeground(false);
          jest.setSystemTime(Date.now() + HOUR_MS);
          runtime.setForeground(true);
        },
      ],
      [
        'the time is over, even if the clock was set back',
        async () => {
          jest.setSystemTime(Date.now() - HOUR_MS);
          await jest.advanceTimersByTimeAsync(30_000);
        },
      ],
    ])('admits reads again when %s', async (_, change) => {
      expect(await request()).toMatchObject({ status: 429 });
      await change();
      expect(await Promise.all([request(), request()])).toMatchObject([{ ok: true }, { ok: true }]);
    });
  });

  it('refreshes the screens when its open time is over, and once for each circuit on return', async () => {
    const rounds: number[] = [];
    runtime.subscribeForeground('screen', () => rounds.push(Date.now()));
    responses = [503];
    await Promise.all([request({ maxRetries: 0 }), request({ maxRetries: 0 }, {}, MESSAGES)]);
    await jest.advanceTimersByTimeAsync(10_000);
    runtime.setForeground(false);
    await jest.advanceTimersByTimeAsync(50_000);
    expect(rounds).toEqual([]);
    runtime.setForeground(true);
    await jest.advanceTimersByTimeAsync(1_000);
    expect(rounds).toHaveLength(3);

    await request({ maxRetries: 0 });
    await jest.advanceTimersByTimeAsync(60_000);
    expect(rounds.slice(3)).toEqual([91_000]);
  });
});

describe('read slots', () => {
  it('sends four reads at a time, the others in turn', async () => {
    responses = ['hangs'];
    const holders = Array.from({ length: 4 }, () => new AbortController());
    const occupying = holders.map(({ signal }) => request({}, { signal }));
    await jest.advanceTimersByTimeAsync(0);
    const impatient = new AbortController();
    const leaves = request({}, { signal: impatient.signal });
    const late = request({ totalDeadlineMs: 1_000 });
    const patient = request({ maxRetries: 0 });
    await jest.advanceTimersByTimeAsync(500);
    impatient.abort();
    expect(await leaves).toMatchObject({ error: 'network_aborted' });
    await jest.advanceTimersByTimeAsync(500);
    expect(await late).toMatchObject({ error: 'network_timeout' });
    expect(affectedScopes()).toBe(0);
    expect(sent).toHaveLength(4);
    responses = [200];
    expect(await request({}, { method: 'POST' })).toMatchObject({ ok: true });

    holders[0]?.abort();
    expect(await patient).toMatchObject({ ok: true });
    holders.forEach((holder) => holder.abort());
    await Promise.all(occupying);
    expect(await request()).toMatchObject({ ok: true });
  });
});

it('sends nothing while offline, unless asked to probe; a response proves that the device is online', async () => {
  const rounds: number[] = [];
  runtime.subscribeForeground('screen', () => rounds.push(Date.now()));
  runtime.setOnline(false);
  expect(await request()).toMatchObject({ status: 0, error: 'network_offline' });
  expect(sent).toEqual([]);

  responses = ['breaks', 200];
  const failing = request({ allowOfflineProbe: true, maxRetries: 0 });
  expect(await failing).toMatchObject({ error: 'network_offline' });
  expect(affectedScopes()).toBe(0);

  expect(await request({ allowOfflineProbe: true })).toMatchObject({ ok: true });
  expect(runtime.snapshot().online).toBe(true);
  runtime.setOnline(true);
  await jest.advanceTimersByTimeAsync(0);
  expect(rounds).toEqual([]);
});

it('a response that was on its way when the connection broke does not prove a new one', async () => {
  respondBy(async () => {
    runtime.setOnline(false);
    return new Response('{}');
  });
  expect(await request()).toMatchObject({ ok: true });
  expect(runtime.snapshot().online).toBe(false);
});

describe('a request and its owner', () => {
  const changes = {
    auth: () => runtime.advanceAuthSession(testSession('ann')),
    leaving: () => runtime.setForeground(false),
    'connectivity returning': () => {
      runtime.setOnline(false);
      runtime.setOnline(true);
    },
  };

  it.each([
    { change: 'auth', method: 'GET', endsAt: 100, error: 'network_aborted' },
    { change: 'auth', method: 'POST', endsAt: 100, error: 'network_aborted' },
    { change: 'leaving', method: 'GET', endsAt: 100, error: 'network_aborted' },
    // The server has carried out the write, and the user still wants to know its result.
    { change: 'leaving', method: 'POST', endsAt: 1_000, error: undefined },
    { change: 'connectivity returning', method: 'GET', endsAt: 100, error: 'network_aborted' },
    { change: 'connectivity returning', method: 'POST', endsAt: 1_000, error: undefined },
  ] as const)('$method, $change: $error at $endsAt', async ({ change, method, endsAt, error }) => {
    respondBy(() => new Promise((resolve) => setTimeout(() => resolve(new Response('{}')), 1_000)));
    const pending = request({}, { method }).then((outcome) => ({
      outcome,
      at: Date.now(),
    }));
    await jest.advanceTimersByTimeAsync(100);
    changes[change]();
    await jest.advanceTimersByTimeAsync(2_000);
    const { outcome, at } = await pending;
    expect(at).toBe(endsAt);
    expect(outcome).toMatchObject(error ? { ok: false, status: 0, error } : { ok: true });
  });

  it('delays a retry in the background until the app returns', async () => {
    respondBy(async () => {
      sent.push(Date.now());
      await new Promise((resolve) => setTimeout(resolve, 500));
      if (sent.length > 1) return new Response('{}');
      throw new TypeError('Network request failed');
    });
    const settled = jest.fn();
    const pending = request({ foregroundRequired: false });
    void pending.then(settled);
    await jest.advanceTimersByTimeAsync(100);
    runtime.setForeground(false);
    await jest.advanceTimersByTimeAsync(5_000);
    expect(settled).not.toHaveBeenCalled();
    runtime.setForeground(true);
    await jest.advanceTimersByTimeAsync(1_000);
    expect(await pending).toMatchObject({ ok: true });
    expect(sent).toEqual([0, 5_350]);
  });

  it('tells who may see the response', async () => {
    responses = [new Response('{"id":1}')];
    const outcome = await request();
    if (outcome.text === undefined) throw new Error('No response');
    expect(outcome.text).toBe('{"id":1}');
    expect(outcome.isCurrent()).toBe(true);
    runtime.advanceAuthSession(testSession('ann'));
    expect(outcome.isCurrent()).toBe(false);
  });
});
