/*
 * Tests the messaging routes over HTTP and live channels, with signed-in sample people. Most tests
 * start with meet, which opens one thread and returns helpers to write as the learner and to look
 * at the coach's list. They cover retries, unread counts, archiving, blocks, access by others and
 * the photo upload, and end with a table for the detection of risky texts.
 */
import type { SupabaseClient } from '@supabase/supabase-js';

import { backendForTests, subscribed } from '../../backendForTests';
import { people } from '../../data/people';
import { isRisky } from '../../rules/messages';

const { address, call, control, signIn } = backendForTests();

async function as(person: { email: string }) {
  const client = await signIn(person.email);
  // Only the first space is replaced, so "GET threads" becomes "GET /api/mobile/messages/threads".
  const ask = (request: string, body?: object) =>
    call(request.replace(' ', ' /api/mobile/messages/'), body, client);
  // Unwraps the data of a successful response. Tests that expect a refusal use ask, which keeps
  // the status and the error.
  const data = async (request: string, body?: object) => (await ask(request, body)).body.data;
  return { client, ask, data };
}

/** Opens the general thread between the second learner and the sample coach. */
async function meet() {
  const [learner, coach] = [await as(people.secondLearner), await as(people.coach)];
  const { threadId } = await learner.data('POST threads/consultation', {
    coachUserId: people.coach.id,
  });
  const thread = `threads/${threadId}`;
  // The content doubles as the client id, so saying the same text twice acts as a retry of one
  // message.
  const say = (content: string, clientMessageId = content) =>
    learner.ask(`POST ${thread}/messages/text`, { clientMessageId, content });
  // Looks through the coach's list and gives undefined if the filter leaves the thread out.
  const row = async (filter = 'all') =>
    (await coach.data(`GET threads?filter=${filter}`)).items.find(
      ({ id }: { id: string }) => id === threadId,
    );
  return { learner, coach, threadId, thread, say, row };
}

test('a text is stored once, stays unread until it is marked as read, and needs a reply until there is one', async () => {
  const { coach, threadId, thread, say, row } = await meet();
  // The count before the message is the baseline, so unread messages in the sample data do not
  // matter.
  const { unreadCount } = await coach.data('GET threads');
  expect(await row('unread')).toBeUndefined();
  // Both calls carry the client id "Hello", so the second returns the id of the first. The count
  // below rises by one, not by two.
  expect((await say('Hello')).body).toEqual((await say('Hello')).body);
  expect((await coach.data('GET threads')).unreadCount).toBe(unreadCount + 1);
  expect(await row('unread')).toMatchObject({ lastMessagePreview: 'Hello', needsReply: true });

  expect(await coach.data('POST threads/read-batch', { threadIds: [threadId] })).toEqual({
    unreadCount,
  });
  // Reading is not replying: the thread is no longer unread but still matches this filter.
  expect(await row('needs_reply')).toMatchObject({ unread: false });
  // The coach reuses the learner's client id on purpose. Ids are compared per sender, so this is a
  // new message and not a retry.
  await coach.ask(`POST ${thread}/messages/text`, { clientMessageId: 'Hello', content: 'Hi' });
  expect(await row()).toMatchObject({ lastMessagePreview: 'Hi', needsReply: false });
});

test('an archived conversation returns with a new message, and a block prevents both sides from sending', async () => {
  const { learner, coach, thread, say, row } = await meet();
  await coach.ask(`PATCH ${thread}/preferences`, { archived: true });
  expect(await row()).toBeUndefined();
  await say('Back');
  expect(await row()).toBeDefined();

  await coach.ask(`POST ${thread}/block`);
  // The learner can only remove a block of their own, so the coach's block still holds in the next
  // check.
  await learner.ask(`POST ${thread}/unblock`);
  expect((await say('Blocked')).body.error).toBe('THREAD_CLOSED');
  expect((await coach.data(`GET ${thread}`)).permissions.canSend).toBe(false);
  await coach.ask(`POST ${thread}/unblock`);
  // Exactly 1000 characters are accepted, and one more is refused.
  expect((await say('x'.repeat(1000))).status).toBe(200);
  expect((await say('x'.repeat(1001))).body.error).toBe('MESSAGE_TOO_LONG');
});

test('during an open booking a block refuses new bookings, but leaves the conversation open', async () => {
  const { learner, coach, thread, say } = await meet();
  // An accepted booking between the two keeps the conversation usable in spite of the block that
  // follows.
  await control('orders', { learnerId: people.secondLearner.id, upTo: 'accepted' });
  await learner.ask(`POST ${thread}/block`);
  expect((await say('Where do we meet?')).status).toBe(200);
  expect((await coach.data(`GET ${thread}`)).permissions.canSend).toBe(true);

  // This path is outside the messaging routes, so it goes through call directly and not through
  // ask.
  const offer = `GET /api/mobile/booking/init?coachId=${people.coach.id}`;
  expect((await call(offer, undefined, learner.client)).body.error).toBe('BOOKING_BLOCKED');
  await learner.ask(`POST ${thread}/unblock`);
  expect((await call(offer, undefined, learner.client)).status).toBe(200);
});

test('other accounts cannot read a thread, and get no live changes of it', async () => {
  const { coach, threadId, thread, say } = await meet();
  const stranger = await as(people.learner);
  const paths = ['messages/text', 'attachments/presign', 'messages/image', 'report', 'block'];
  // These requests have no body. The answer is still 404 and not 400, because the routes look up
  // the conversation before they check any field.
  for (const request of [`GET ${thread}`, ...paths.map((path) => `POST ${thread}/${path}`)]) {
    expect((await stranger.ask(request)).status).toBe(404);
  }
  expect((await stranger.ask('POST threads/read-batch', { threadIds: [threadId] })).status).toBe(
    404,
  );

  const listen = async (client: SupabaseClient) => {
    const received: string[] = [];
    // Gives the realtime connection the session of this client, by which the backend decides what
    // it may receive.
    await client.realtime.setAuth();
    const channel = client
      .channel('all')
      .on('postgres_changes', { event: '*', schema: 'public' }, ({ table }) =>
        received.push(table),
      );
    await subscribed(channel);
    // Messages arrive in order, so all earlier changes have arrived with the response to this.
    return async () => (await channel.send({ type: 'presence', event: 'ping' })) && received;
  };
  // Both must be subscribed before the message is sent, or an empty list would prove nothing about
  // the stranger.
  const [receivedByStranger, receivedByCoach] = [
    await listen(stranger.client),
    await listen(coach.client),
  ];
  await say('Secret');
  // One message causes one change in each table, the message first and its thread second.
  expect(await receivedByCoach()).toEqual(['messages', 'conversation_threads']);
  expect(await receivedByStranger()).toEqual([]);
});

test('a photo can be sent only after its upload, and read only with its signed URL', async () => {
  const { learner, coach, thread } = await meet();
  // The size of 3 matches the three bytes of "png" that are uploaded below.
  const photo = { fileName: 'a.png', fileSize: 3, mimeType: 'image/png' };
  const presign = (changes = {}) =>
    learner.ask(`POST ${thread}/attachments/presign`, { ...photo, ...changes });
  expect((await presign({ fileSize: 6e6 })).status).toBe(413);
  expect((await presign({ mimeType: 'image/svg+xml' })).status).toBe(415);

  const { signedUrl, uploadId } = (await presign()).body.data;
  const finalize = `POST ${thread}/attachments/${uploadId}/finalize`;
  // Nothing has been uploaded yet, so there is no file to finalize.
  expect((await learner.ask(finalize)).status).toBe(409);
  await fetch(signedUrl, { method: 'PUT', headers: { 'content-type': 'image/png' }, body: 'png' });
  const message = { clientMessageId: 'a', attachments: [await learner.data(finalize)] };
  // The attachment is final, but it belongs to the learner. Uploads are looked up by sender, so
  // the coach cannot send it.
  expect((await coach.ask(`POST ${thread}/messages/image`, message)).status).toBe(400);
  await learner.ask(`POST ${thread}/messages/image`, message);

  const { messages } = await coach.data(`GET ${thread}`);
  // Keeps the path and the signature in the query, and address points them to the test server.
  // Without the query the same path is refused.
  const { pathname, search } = new URL(messages.at(-1).attachments[0].url);
  expect(await (await fetch(address(pathname + search))).text()).toBe('png');
  expect((await fetch(address(pathname))).ok).toBe(false);
});

// The risky rows cover separators, a country code, full-width digits and a web address. The last
// row has a booking number, a date, a time and a price, whose digits must not pass for a phone
// number.
test.each([
  ['Call me on 090-1234-5678', true],
  ['+81 90 1234 5678', true],
  ['我的电话１３９００００１２３４', true],
  ['see my-lessons.com', true],
  ['Booking TN2612260001 on 2026-12-26 09:00, 18000 yen', false],
])('detects whether %j is risky', (content, risky) => expect(isRisky(content)).toBe(risky));
