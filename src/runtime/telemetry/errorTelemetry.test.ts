/*
 * Runs the error queue and its upload against the key-value store, with a fake clock and a mocked
 * fetch. Tests seed the stored list directly or fill it through captures, then compare the raw
 * JSON. The module keeps its last capture and any running upload in variables that outlive a test,
 * so a test has to await its uploads before it ends.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { captureMobileError, flushMobileTelemetry } from './errorTelemetry';

// The base must be https, since a flush to any other scheme resolves to false without a request.
jest.mock('../config/mobileEnv', () => ({
  env: { webBaseUrl: 'https://tarnova.example/' },
}));

const KEY = 'alpinix.telemetry.v1';
const DAY = 86_400_000;
const fetchMock = jest.spyOn(globalThis, 'fetch');

/**
 * Ids must differ between events, because an upload removes what it sent by trace id.
 */
const traceId = (index: number) => `00000000-0000-4000-8000-${String(index).padStart(12, '0')}`;

/**
 * The age is in milliseconds before the current fake time; a negative one puts the event in the
 * future.
 */
function event(index: number, age = 1_000) {
  return {
    schema_version: 1,
    event_type: 'mobile.error',
    occurred_at: new Date(Date.now() - age).toISOString(),
    trace_id: traceId(index),
    error_code: 'REACT_BOUNDARY',
    platform: 'android',
  };
}

const events = (count: number) => Array.from({ length: count }, (_, index) => event(index));
const store = (value: unknown) => keyValueStore.setItem(KEY, JSON.stringify(value));

async function stored(): Promise<Record<string, unknown>[]> {
  return JSON.parse((await keyValueStore.getItem(KEY)) ?? '[]');
}

beforeEach(async () => {
  // Starts each test long after the previous one's last capture, which would suppress a repeated
  // code.
  jest.useFakeTimers({ now: Date.now() + DAY });
  fetchMock.mockReset().mockResolvedValue(new Response(null, { status: 204 }));
  await keyValueStore.removeItem(KEY);
});

test('queues a known code, and nothing else about the error', async () => {
  await captureMobileError('UNHANDLED_ERROR', new Error('for a@tarnova.example'));
  await captureMobileError('SOMETHING_ELSE');
  // Comparing the text also catches an added field, such as the error's message, or a changed
  // field order. The trace id is generated, so it is read back.
  expect(await keyValueStore.getItem(KEY)).toBe(
    JSON.stringify([
      {
        schema_version: 1,
        event_type: 'mobile.error',
        occurred_at: new Date().toISOString(),
        trace_id: (await stored())[0]?.trace_id,
        error_code: 'UNHANDLED_ERROR',
        platform: 'android',
      },
    ]),
  );
});

test('drops a repeat of the last code within half a minute', async () => {
  const codes = async () => (await stored()).map(({ error_code }) => error_code);

  await captureMobileError('NETWORK_OFFLINE');
  jest.advanceTimersByTime(29_999);
  await captureMobileError('SOMETHING_ELSE');
  // The unknown code returned before it could replace the last capture, so this is still a repeat
  // at 29,999 ms.
  await captureMobileError('NETWORK_OFFLINE');
  expect(await codes()).toEqual(['NETWORK_OFFLINE']);

  // Another code replaces the remembered one, so NETWORK_OFFLINE is accepted right after it. It is
  // accepted again at exactly 30,000 ms, because the window excludes its end.
  await captureMobileError('NETWORK_SERVER_CIRCUIT');
  await captureMobileError('NETWORK_OFFLINE');
  jest.advanceTimersByTime(30_000);
  await captureMobileError('NETWORK_OFFLINE');
  expect(await codes()).toEqual([
    'NETWORK_OFFLINE',
    'NETWORK_SERVER_CIRCUIT',
    'NETWORK_OFFLINE',
    'NETWORK_OFFLINE',
  ]);
});

test('stores the last 25 valid events of seven days', async () => {
  // An age equal to the time to live is still valid. The extra field survives because the queue
  // filters stored events without rebuilding them.
  const good = { ...event(0, 7 * DAY), trace_id: traceId(0).toUpperCase(), note: 'kept' };
  // Each entry before the last breaks a single rule; the first two miss the allowed ages by one
  // millisecond.
  await store([
    event(90, 7 * DAY + 1),
    event(91, -1),
    { ...event(92), schema_version: 2 },
    { ...event(93), trace_id: 'none' },
    { ...event(94), error_code: 'SOMETHING_ELSE' },
    { ...event(95), occurred_at: 'yesterday' },
    null,
    good,
  ]);
  await captureMobileError('UNHANDLED_ERROR');
  expect(await stored()).toEqual([
    good,
    expect.objectContaining({ error_code: 'UNHANDLED_ERROR' }),
  ]);

  await store(events(25));
  // This makes 26 events, so the one with index 0 falls off the front. The code differs from the
  // capture above, which would otherwise suppress it at the same fake time.
  await captureMobileError('UNHANDLED_REJECTION');
  const ids = (await stored()).map(({ trace_id }) => trace_id);
  expect(ids).toHaveLength(25);
  expect(ids[0]).toBe(traceId(1));
});

test('uploads the ten oldest and keeps what was captured meanwhile', async () => {
  const queued = events(14);
  await store(queued);
  let respond: (response: Response) => void = () => undefined;
  fetchMock.mockReturnValue(new Promise((resolve) => (respond = resolve)));

  // The second call gets the promise of the upload already running, so its token is never used.
  const flushes = [flushMobileTelemetry(' token '), flushMobileTelemetry('another')];
  // Lets the queue be read and the request start, so that the capture below falls in the middle of
  // the upload.
  await jest.advanceTimersByTimeAsync(0);
  await captureMobileError('UNHANDLED_ERROR');
  respond(new Response(null, { status: 202 }));

  expect(await Promise.all(flushes)).toEqual([true, true]);
  expect(fetchMock).toHaveBeenCalledTimes(1);
  expect(fetchMock).toHaveBeenCalledWith(
    'https://tarnova.example/api/mobile/telemetry/errors',
    expect.objectContaining({
      method: 'POST',
      headers: { Authorization: 'Bearer token', 'Content-Type': 'application/json' },
      body: JSON.stringify({ events: queued.slice(0, 10) }),
    }),
  );
  // Removal works on the list as it is after the response, so the four unsent events and the new
  // one remain.
  expect(await stored()).toEqual([
    ...queued.slice(10),
    expect.objectContaining({ error_code: 'UNHANDLED_ERROR' }),
  ]);
});

test.each<[string, () => Promise<Response>]>([
  ['a refusal', async () => new Response(null, { status: 500 })],
  ['a lost connection', () => Promise.reject(new TypeError('Network request failed'))],
])('keeps everything after %s, and can upload again', async (_case, respond) => {
  const queued = events(2);
  await store(queued);
  // Only the first request fails. The second reaches the default 204 response, which requires the
  // finished upload to have been cleared.
  fetchMock.mockImplementationOnce(respond);
  expect(await flushMobileTelemetry('token')).toBe(false);
  expect(await stored()).toEqual(queued);
  expect(await flushMobileTelemetry('token')).toBe(true);
  expect(await stored()).toEqual([]);
});

test('gives up on a server that does not respond within five seconds', async () => {
  await store(events(1));
  // This request settles only when its signal aborts, so nothing but the timeout can end the
  // flush.
  fetchMock.mockImplementation(
    (_url, init) =>
      new Promise((_resolve, reject) =>
        init?.signal?.addEventListener('abort', () => reject(new Error('Aborted'))),
      ),
  );
  const flush = flushMobileTelemetry('token');
  // The timeout is set only after the queue has been read, so the clock must advance in a way that
  // lets pending promises run first.
  await jest.advanceTimersByTimeAsync(5_000);
  expect(await flush).toBe(false);
  expect(await stored()).toHaveLength(1);
});

test('sends nothing without a token or events', async () => {
  await store(events(1));
  expect(await flushMobileTelemetry(' ')).toBe(false);
  await keyValueStore.setItem(KEY, '{"broken');
  // Unreadable JSON counts as an empty queue, and having nothing to send is a success.
  expect(await flushMobileTelemetry('token')).toBe(true);
  expect(fetchMock).not.toHaveBeenCalled();
});

test('does not fail when the storage fails', async () => {
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValueOnce(new Error('Disk full'));
  await captureMobileError('UNHANDLED_ERROR');
  // The lost event still became the last capture, so the same code would be dropped here as a
  // repeat.
  await captureMobileError('UNHANDLED_REJECTION');
  expect(await stored()).toEqual([expect.objectContaining({ error_code: 'UNHANDLED_REJECTION' })]);
});
