import { fetchWebApi } from '@/runtime/network/webApiClient';

import { ensureConsultationThread, ensureOrderThread } from './messageService';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
const server = jest.mocked(fetchWebApi);

test.each([
  [
    { ok: true, data: { threadId: 'a' } },
    { ok: true, data: { threadId: 'a' } },
  ],
  [{ ok: true }, { ok: false, error: 'request_failed', status: 400 }],
  [
    { ok: false, error: 'coach_blocked' },
    { ok: false, error: 'coach_blocked', status: 400 },
  ],
  [
    { ok: false, error: null },
    { ok: false, error: 'request_failed', status: 400 },
  ],
])('reads the answer %j', async (data, result) => {
  server.mockResolvedValue({ ok: true, data });
  expect(await ensureConsultationThread('coach')).toEqual(result);
});

test('passes on why no answer came', async () => {
  const failure = { ok: false, error: 'network_offline', status: 0, failure: 'offline' } as const;
  server.mockResolvedValue({ ...failure, correlationId: 'trace' });
  expect(await ensureOrderThread('order')).toEqual(failure);
});

test('asks anew with each call, so that a thread closed meanwhile is not given again', async () => {
  server.mockReset().mockResolvedValue({ ok: true, data: { ok: true, data: { threadId: 'a' } } });
  await ensureOrderThread('order');
  await ensureOrderThread('order');

  const bodies = server.mock.calls.map(([, request]) => JSON.parse(String(request?.body)));
  expect(bodies).toEqual(
    Array(2).fill({ orderId: 'order', idempotencyKey: expect.stringMatching(/^[0-9a-f-]{36}$/) }),
  );
  expect(bodies[0].idempotencyKey).not.toBe(bodies[1].idempotencyKey);
});
