import { files } from '@/platform/files/files';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { activateMessageBadgeOwner, getMessageBadgeSnapshot } from './messageBadgeStore';
import {
  ensureConsultationThread,
  ensureOrderThread,
  fetchThread,
  fetchThreads,
  markThreadsRead,
  sendText,
  uploadSignedImage,
} from './messagesApi';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
jest.mock('@/platform/files/files', () => ({ files: { upload: jest.fn() } }));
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
])('reads the response %j', async (data, result) => {
  server.mockResolvedValue({ ok: true, data });
  expect(await ensureConsultationThread('coach')).toEqual(result);
});

test('returns why no response came', async () => {
  const failure = { ok: false, error: 'network_offline', status: 0, failure: 'offline' } as const;
  server.mockResolvedValue(failure);
  expect(await ensureOrderThread('order')).toEqual(failure);
});

test('sends a new request with each call, so that a thread closed meanwhile is not returned again', async () => {
  server.mockReset().mockResolvedValue({ ok: true, data: { ok: true, data: { threadId: 'a' } } });
  await ensureOrderThread('order');
  await ensureOrderThread('order');

  const bodies = server.mock.calls.map(([, request]) => JSON.parse(String(request?.body)));
  expect(bodies).toEqual(
    Array(2).fill({ orderId: 'order', idempotencyKey: expect.stringMatching(/^[0-9a-f-]{36}$/) }),
  );
  expect(bodies[0].idempotencyKey).not.toBe(bodies[1].idempotencyKey);
});

const respond = (data?: object) => server.mockResolvedValue({ ok: true, data: { ok: true, data } });

test('treats an empty thread id as a failure', async () => {
  respond({ threadId: '' });
  expect(await ensureOrderThread('order')).toMatchObject({ ok: false, error: 'request_failed' });
});

test('sends even if the device seems to be offline, and accepts a response without data as a success', async () => {
  respond();
  expect(await sendText('a/b?', 'id', 'Hello')).toEqual({ ok: true, data: { messageId: null } });
  expect(server).toHaveBeenLastCalledWith(
    '/api/mobile/messages/threads/a%2Fb%3F/messages/text',
    { method: 'POST', body: '{"clientMessageId":"id","content":"Hello"}' },
    { requiresSession: true, allowOfflineProbe: true },
  );
});

test('requests the inbox without empty parameters, and leaves out rows without an id', async () => {
  respond({ items: [null, {}, { id: 'a', counterpart: 7, activeOrderCount: 'x' }] });
  expect(await fetchThreads({ filter: 'all', query: '' })).toMatchObject({
    data: { items: [{ id: 'a', counterpart: { displayName: '' }, activeOrderCount: 0 }] },
  });
  expect(server.mock.lastCall?.[0]).toBe('/api/mobile/messages/threads?filter=all&limit=25');
  expect(server.mock.lastCall?.[2]).not.toHaveProperty('allowOfflineProbe');
});

test.each([
  [{ orderContext: { orderId: 'o' } }, [{ orderId: 'o', threadId: 't' }]],
  [{ orderContext: { orderId: 'o' }, orderContexts: [] }, []],
  [{}, []],
])('reads the bookings of %j', async (page, orderContexts) => {
  respond({ thread: { id: 't' }, ...page });
  expect(await fetchThread('t', { locale: 'en' })).toMatchObject({ data: { orderContexts } });
});

test('marks each thread once, and updates the badge only after a success', async () => {
  activateMessageBadgeOwner('me');
  respond({ unreadCount: 2 });
  await markThreadsRead(['a', '', 'a', 'b'], 'me');
  expect(server.mock.lastCall?.[1]?.body).toBe('{"threadIds":["a","b"]}');
  server.mockResolvedValue({ ok: true, data: { ok: false } });
  await markThreadsRead(['a'], 'me');
  expect(getMessageBadgeSnapshot().unreadCount).toBe(2);
});

test('returns why an upload failed', async () => {
  jest.mocked(files.upload).mockResolvedValueOnce(403).mockRejectedValueOnce(new Error('gone'));
  const { signal } = new AbortController();
  const upload = () => uploadSignedImage('https://files', 'file:///a', 'image/png', signal);
  expect(await upload()).toEqual({ ok: false, error: 'ATTACHMENT_UPLOAD_HTTP_403' });
  expect(await upload()).toEqual({ ok: false, error: 'native_upload_error' });
});
