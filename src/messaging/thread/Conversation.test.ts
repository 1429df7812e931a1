/*
 * Runs a whole `Conversation` against a mocked server under fake timers, with the outboxes, the
 * page reader and the storage code left real. A test sets what the server answers, opens a
 * conversation with `open`, and compares the ids shown, the text in the composer and the unsent
 * texts with their statuses. Calling `open` a second time builds a new instance rather than
 * reusing an unfinished one, so closing and opening again tests what reached the device. Responses
 * with a delay arrive when the test moves the clock with `pass`, which lets it look at the state
 * in between.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import * as Notifications from 'expo-notifications';

import { keyValueStore } from '@/platform/keyValueStore';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { readThreadPage } from '../messageRecords';
import { fetchThread, markThreadsRead, sendImage, sendText } from '../messagesApi';
import type { UploadedAttachment } from '../messageTypes';
import { dismissLateNotifications } from '../readNotifications';
import { type ImageDraft, uploadImageDraft } from './composer/imageDrafts';
import { Conversation, findUnfinished } from './Conversation';
import { shownMessages } from './list/shownMessages';

// Jest hoists these calls above the imports, so `Conversation` gets the mocked modules too. A
// mocked function returns undefined until a test or `beforeEach` gives it a result.
jest.mock('../messagesApi');
jest.mock('./composer/imageDrafts');
const [load, send] = [jest.mocked(fetchThread), jest.mocked(sendText)];
const [read, upload] = [jest.mocked(markThreadsRead), jest.mocked(uploadImageDraft)];

/**
 * Contains letters, so that its upper-case form differs. `open` passes that form by default, while
 * the pages and the expected calls use this one, which tests the normalization of ids along the
 * way.
 */
const ID = 'abcdefab-1111-4111-8111-111111111111';
/** The thread of one of the conversation's bookings. */
const BOOKED = 'b0000000-1111-4111-8111-111111111111';
/**
 * Extra fields for `page` that join two threads into one conversation, so that it can be opened by
 * either of them.
 */
const BOOKING = {
  generalThreadId: ID,
  relatedThreadIds: [ID, BOOKED],
  orderContexts: [{ orderId: 'order', threadId: BOOKED }],
};
/**
 * The two failures lead to different states: a text that gets REFUSED ends as "failed" and waits
 * for the user, while one that gets OFFLINE stays "queued" and is sent again without them.
 */
const REFUSED = { ok: false, error: 'request_failed', status: 500 } as const;
const OFFLINE = { ok: false, error: 'network_offline', status: 0, failure: 'offline' } as const;
/**
 * The status is 200 but the body could not be read, so the server may well have taken the message.
 * It has to be handled like a lost response.
 */
const UNREADABLE = {
  ok: false,
  error: 'network_invalid_response',
  status: 200,
  failure: 'invalid_response',
} as const;
const PHOTO: ImageDraft = {
  uri: 'file:///a',
  fileName: 'a.jpg',
  fileSize: 1,
  mimeType: 'image/jpeg',
  status: 'selected',
};
/**
 * The async variant also lets promise callbacks run between timers. With 0 it therefore settles
 * whatever can finish now, but leaves a response that takes 500 ms under way.
 */
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);
/**
 * Works for a single digit: '5' becomes 2020-01-01T00:00:05Z, so higher ids are also later
 * messages.
 */
const timeOf = (id: string) => `2020-01-01T00:00:0${id}Z`;

/** Returns a page of messages that have the digits of `ids` as their ids. */
function page(
  ids: string,
  nextBefore: string | null = null,
  more: object[] = [],
  threads: object = {},
) {
  // Spreads the string into its characters: '34' gives the messages 3 and 4. Messages in `more`
  // follow as they are, without a default time.
  const messages = [...[...ids].map((id) => ({ id, createdAt: timeOf(id) })), ...more];
  // The real reader fills in the fields that the tests leave out, such as an empty `content`, so
  // the fixtures have the shape that the screen receives.
  const data = readThreadPage({ thread: { id: ID }, messages, nextBefore, ...threads });
  if (!data) throw new Error('That is no page');
  return { ok: true, data } as const;
}

async function open(threadId = ID.toUpperCase(), orderId?: string) {
  const conversation = new Conversation('me', threadId, orderId);
  const { visit, draft, texts } = conversation;
  conversation.open();
  conversation.enter('en');
  await pass();
  // Adds the helpers to the conversation itself instead of wrapping it. A later test relies on
  // this when it compares the result of `findUnfinished` by identity.
  return Object.assign(conversation, {
    shown: () =>
      visit.record
        .read()
        .data?.messages.map(({ id }) => id)
        .join(''),
    typed: () => draft.state.read().text,
    unsent: () =>
      texts.state.read().texts.map(({ pending }) => `${pending.content} ${pending.status}`),
    async write(text: string) {
      draft.setText(text);
      // Not awaited, because a delayed response needs the clock to move, and waiting for it here
      // would block the test that has to move it.
      void texts.send();
      await pass();
    },
  });
}

beforeEach(async () => {
  jest.useFakeTimers();
  // The session has to exist before a conversation is built, since its constructor takes the
  // signal of the signed-in user.
  mobileNetworkRuntime.advanceAuthSession({ access_token: 'token', user: { id: 'me' } });
  load.mockReset().mockResolvedValue(page('1'));
  // Unless a test says otherwise, sending fails for lack of a connection, so written texts stay
  // queued.
  send.mockReset().mockResolvedValue(OFFLINE);
  read.mockReset().mockResolvedValue({ ok: true, data: { unreadCount: 0 } });
  await AsyncStorage.clear();
});
afterEach(() => {
  mobileNetworkRuntime.advanceAuthSession(null);
  jest.useRealTimers();
});

test('older pages are kept if the newest page overlaps them, and removed if there may be a gap', async () => {
  load.mockResolvedValueOnce(page('34', '3')).mockResolvedValueOnce(page('12', '1'));
  const { visit, shown } = await open();
  await visit.loadOlder();
  // This page shares message 4 with the loaded ones, so nothing can be missing between them. The
  // cursor stays at '1', from the oldest page, instead of going back to '4'.
  load.mockResolvedValueOnce(page('45', '4'));
  await visit.load();
  expect([shown(), visit.record.read().data?.nextBefore]).toEqual(['12345', '1']);

  // A live message from after the gap does not close it.
  visit.takeLiveInsert({ new: { id: '9', thread_id: ID, created_at: timeOf('9') } });
  // Message 9 is in both lists, but it came live. Between 5 and 8 there may be a 6 and a 7, so
  // everything before 8 is dropped and the cursor moves to '8', from where the rest can be loaded
  // again.
  load.mockResolvedValueOnce(page('89', '8'));
  await visit.load();
  expect([shown(), visit.record.read().data?.nextBefore]).toEqual(['89', '8']);
});

test('a full load keeps the objects that have not changed, so that they are not rendered again', async () => {
  const { visit } = await open();
  const before = visit.record.read().data;
  const newest = page('12');
  // One real change, which proves that the new page was taken over. Without it, ignoring the page
  // altogether would pass the identity checks below.
  newest.data.thread.status = 'closed';
  load.mockResolvedValueOnce(newest);
  await visit.load();
  const after = visit.record.read().data;
  expect(after?.messages[0]).toBe(before?.messages[0]);
  expect(after?.orderContexts).toBe(before?.orderContexts);
  expect(after?.config).toBe(before?.config);
  expect(after?.thread.status).toBe('closed');
});

test('a failed text does not replace what was typed meanwhile, and is sent again under its first id', async () => {
  const { draft, texts, write, typed, unsent } = await open();
  // `setTimeout` hands its third argument to the callback, so the promise resolves with OFFLINE
  // after 500 ms.
  send.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 500, OFFLINE)));
  await write('first');
  expect([typed(), unsent()]).toEqual(['', ['first sending']]);
  draft.setText('second');
  await pass(500);
  expect([typed(), unsent()]).toEqual(['second', ['first queued']]);

  // The second argument of `sendText` is the client message id. A retry has to repeat it, so that
  // both attempts count as the same message.
  const id = send.mock.lastCall?.[1] ?? '';
  send.mockResolvedValue({ ok: true, data: { messageId: '2' } });
  await texts.retry(id);
  expect([typed(), unsent(), send.mock.lastCall]).toEqual(['second', [], [ID, id, 'first']]);
});

test('a failed text stays "Not sent", and is replaced by its correction but not by another text', async () => {
  send.mockResolvedValue(REFUSED);
  const conversation = await open();
  const { visit, write, typed, unsent } = conversation;
  await write('See you at nine');
  // A full load restores the stored state and sends queued texts. The failed text must come out of
  // that unchanged.
  await visit.load();
  expect([typed(), unsent()]).toEqual(['See you at nine', ['See you at nine failed']]);
  conversation.close();

  // Failed texts do not keep a closed conversation alive, so this one can come from the device
  // alone.
  const next = await open();
  expect(next.unsent()).toEqual(['See you at nine failed']);
  // Counts as an edit of the failed text and takes its place, which leaves one entry. 'Bring
  // gloves' below is unrelated and becomes a second one.
  await next.write('See you at ten');
  expect(next.unsent()).toEqual(['See you at ten failed']);
  await next.write('Bring gloves');
  expect(next.unsent()).toEqual(['See you at ten failed', 'Bring gloves failed']);
  next.texts.discard(next.texts.state.read().texts[0]?.pending.clientMessageId ?? '');
  // The composer holds the text of the entry that remains, so discarding the other must not empty
  // it.
  expect([next.typed(), next.unsent()]).toEqual(['Bring gloves', ['Bring gloves failed']]);
});

test('unsent texts are restored whichever thread opens the conversation, also those of earlier versions', async () => {
  load.mockResolvedValue(page('1', null, [], BOOKING));
  // Spelled out instead of built with `recordKey`, so that a change of the key format, which would
  // lose texts already on devices, fails here.
  const key = (kind: string) => `@tarnova/messages/v2/me/${kind}/${BOOKED}`;
  // Has no status, as in the older records. It is expected to come back as failed, which leaves
  // the decision to send it to the user.
  const old = { threadId: BOOKED, clientMessageId: 'old', content: 'From before', attempts: 1 };
  await AsyncStorage.multiSet([
    [key('pending'), JSON.stringify([old])],
    [key('draft'), 'From before'],
  ]);
  const booked = await open(BOOKED, 'order');
  // The stored draft equals the unsent text, and `adoptUnsent` leaves out such a draft. Otherwise
  // the same words would be offered twice.
  expect([booked.typed(), booked.unsent()]).toEqual(['', ['From before failed']]);
  await booked.write('Where do we meet?');
  booked.draft.setText('Where do we meet? And when?');
  booked.close();

  const { texts, typed, unsent } = await open();
  expect(typed()).toBe('Where do we meet? And when?');
  expect(unsent()).toEqual(['From before failed', 'Where do we meet? queued']);
  await texts.retry(send.mock.lastCall?.[1] ?? '');
  // The text keeps the thread it was written for, although the conversation is now opened by its
  // general thread.
  expect(send.mock.lastCall?.[0]).toBe(BOOKED);
  // The filter matches keys of any kind, including the control record, so nothing at all may
  // remain under the booking's thread.
  expect((await AsyncStorage.getAllKeys()).filter((one) => one.endsWith(BOOKED))).toEqual([]);
});

test('shows and marks all messages, and ends the filter by booking when it would hide a new one', async () => {
  load.mockResolvedValue(page('1', null, [], BOOKING));
  const { visit } = await open(BOOKED, 'order');
  const receive = (id: string, thread_id: string) => {
    visit.takeLiveInsert({
      new: { id, thread_id, sender_user_id: 'you', created_at: timeOf('5') },
    });
    return visit.state.read().isFiltered;
  };
  // Opening by a booking selects it for sending but does not filter the list by it.
  expect(visit.state.read()).toMatchObject({ selectedOrderId: 'order', isFiltered: false });
  visit.selectOrder('order');
  // The elements are evaluated in order. Message 6 belongs to the selected booking and leaves the
  // filter on; message 5 is from the general thread and would be hidden, so the filter ends.
  expect([receive('6', BOOKED), receive('5', ID)]).toEqual([true, false]);
  // Messages with the same time stay in the order in which they arrived.
  expect(visit.record.read().data?.messages.map(({ id }) => id)).toEqual(['1', '6', '5']);
  await pass();
  // Both live messages arrive without a pause, so the marking of the first has no response yet
  // when the second comes, and the booked thread is listed again.
  expect(read.mock.calls.map(([threadIds]) => threadIds)).toEqual([
    [ID, BOOKED],
    [BOOKED],
    [BOOKED, ID],
  ]);
  // Ending the filter does not end the selection, so a reply still goes to the booking.
  expect(visit.sendThread()).toBe(BOOKED);

  // Marking changes the thread, which reloads the conversation. This must not repeat endlessly.
  await visit.load();
  expect(read).toHaveBeenCalledTimes(3);
});

test('a restored text that the server has received is removed from the queue and the composer', async () => {
  const before = await open();
  await before.write('lost response');
  before.close();
  // The same client message id proves that the text arrived although its response was lost. The
  // restored draft must go too, which is why `takeFullLoad` restores it before the texts.
  const arrived = { id: '2', senderUserId: 'me', clientMessageId: send.mock.lastCall?.[1] };
  load.mockResolvedValue(page('1', null, [arrived]));
  const { typed, unsent } = await open();
  expect([typed(), unsent()]).toEqual(['', []]);
});

// A 500 says nothing about access, so the records stay. With 403 or 404 the thread counts as gone
// and its records are removed. An empty draft in the row stands for that case.
test.each([
  [500, 'kept', ['kept queued']],
  [403, '', []],
  [404, '', []],
])('after the status %d the device still stores %j', async (status, draft, queue) => {
  const before = await open();
  await before.write('kept');
  before.close();
  load.mockResolvedValueOnce({ ...REFUSED, status });
  const failed = await open();
  // Nothing stored is shown in any of the cases, even where it is kept, because the records may be
  // read only after a successful response.
  expect([failed.typed(), failed.unsent(), failed.visit.state.read().isGone]).toEqual([
    '',
    [],
    !draft,
  ]);
  failed.close();
  const { typed, unsent } = await open();
  expect([typed(), unsent()]).toEqual([draft, queue]);
});

test('a caption that is sent after its screen has closed does not return as a draft', async () => {
  upload.mockResolvedValue({ ok: true, data: {} as UploadedAttachment });
  const arrived = { ok: true, data: undefined } as const;
  jest
    .mocked(sendImage)
    .mockReturnValue(new Promise((resolve) => setTimeout(resolve, 500, arrived)));
  const conversation = await open();
  const { draft, photos } = conversation;
  photos.state.change({ drafts: [PHOTO] });
  draft.setText('my boots');
  void photos.send();
  // Leaving flushes the draft while the photo is still under way. When the response comes 500 ms
  // later, the caption must not be left in storage.
  conversation.close();
  await pass(500);
  expect((await open()).typed()).toBe('');
});

test.each([
  ['lost', OFFLINE],
  ['garbled', UNREADABLE],
])('photos with a %s response are not sent twice, even with a new caption', async (_, failure) => {
  // `beforeEach` does not reset the image mocks, and this test counts their calls.
  upload.mockReset().mockResolvedValue({ ok: true, data: {} as UploadedAttachment });
  jest.mocked(sendImage).mockReset().mockResolvedValue(failure);
  const { draft, photos, typed } = await open();
  photos.state.change({ drafts: [PHOTO] });
  draft.setText('my boots');
  await photos.send();
  await photos.send();
  const [first, again] = jest.mocked(sendImage).mock.calls.map(([, id]) => id);
  // The second attempt repeats the first id, and the finished upload is used again instead of
  // being repeated.
  expect([again, upload.mock.calls.length]).toEqual([first, 1]);

  draft.setText('my new boots');
  // With a changed caption the photos cannot simply go out again under the old id. It first has to
  // be known whether the first message arrived, and as this load fails, an error is returned and
  // nothing is sent.
  load.mockResolvedValueOnce(OFFLINE);
  expect(await photos.send()).toBeDefined();
  const arrived = { id: '2', senderUserId: 'me', clientMessageId: first };
  load.mockResolvedValue(page('1', null, [arrived]));
  expect(await photos.send()).toBeUndefined();
  // The page shows the first message, so its photo leaves the composer. The new caption was never
  // part of it and stays.
  expect([photos.state.read().drafts, typed()]).toEqual([[], 'my new boots']);
  expect(sendImage).toHaveBeenCalledTimes(2);
});

test.each([
  ['after its upload', false],
  ['during its upload', true],
])(
  'a photo added after a lost response is sent alone if the first message appears %s',
  async (_, early) => {
    // Uses the photo's own address as its path, so that the expectation can tell which photo was
    // sent.
    const attachmentOf = (uri: string) => ({ storagePath: uri }) as UploadedAttachment;
    const { draft, photos, visit } = await open();
    const added = { ...PHOTO, uri: 'file:///b' };
    upload.mockImplementation(async (_thread, { uri }) => {
      // Lets the first message appear in the middle of the upload, after the outbox has already
      // begun to send both photos.
      if (early && uri === added.uri) await visit.load();
      return { ok: true, data: attachmentOf(uri) };
    });
    const sendPhotos = jest.mocked(sendImage).mockReset().mockResolvedValue(OFFLINE);
    photos.state.change({ drafts: [PHOTO] });
    draft.setText('my boots');
    await photos.send();
    photos.state.change({ drafts: [...photos.state.read().drafts, added] });
    const clientMessageId = sendPhotos.mock.lastCall?.[1];
    load.mockResolvedValue(page('1', null, [{ id: '2', senderUserId: 'me', clientMessageId }]));
    await photos.send();
    // Skips the thread and the id. The caption and the first photo were already delivered, so
    // neither may go out again with the added one.
    expect(sendPhotos.mock.lastCall?.slice(2)).toEqual(['', [attachmentOf(added.uri)]]);
    expect(photos.state.read().drafts).toMatchObject([{ uri: added.uri, status: 'failed' }]);
  },
);

test('texts without a connection are sent once and in order when it returns, also without their screen', async () => {
  mobileNetworkRuntime.setOnline(false);
  const conversation = await open();
  await conversation.write('I am late');
  await conversation.write('Wait for me');
  conversation.close();
  expect(conversation.unsent()).toEqual(['I am late queued', 'Wait for me queued']);

  // The reset also forgets earlier calls, so the count below covers what is sent after the
  // connection returns. The first text then succeeds, and the second is refused after 500 ms.
  send.mockReset().mockResolvedValueOnce({ ok: true, data: { messageId: '2' } });
  send.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 500, REFUSED)));
  mobileNetworkRuntime.setOnline(true);
  await pass();
  // Whoever returns meanwhile sees the same conversation, and what is under way.
  expect(findUnfinished('me', ID)).toBe(conversation);
  expect(conversation.unsent()).toEqual(['Wait for me sending']);
  await pass(500);
  expect(conversation.unsent()).toEqual(['Wait for me failed']);
  // Going offline and online again triggers `sendQueued` once more, which must leave the refused
  // text alone.
  mobileNetworkRuntime.setOnline(false);
  mobileNetworkRuntime.setOnline(true);
  await pass();
  expect(send.mock.calls.map(([, , content]) => content)).toEqual(['I am late', 'Wait for me']);
  expect(findUnfinished('me', ID)).toBeUndefined();
  expect((await open()).unsent()).toEqual(['Wait for me failed']);
});

test('a new text typed over a queued one is no correction of it, even if both begin alike', async () => {
  const { draft, write, unsent } = await open();
  await write('I am late, wait for me');
  // Relies on the queued text being back in the composer: starting from an empty one, the loop
  // would never reach 'I '. The edits come in small steps, as from a keyboard, since a single
  // `setText` would not show how the old text went away.
  for (let { text } = draft.state.read(); text !== 'I '; text = text.slice(0, -1)) {
    draft.setText(text);
  }
  for (const letter of 'need a helmet, too') draft.setText(draft.state.read().text + letter);
  await write('I need a helmet, too');
  expect(unsent()).toEqual(['I am late, wait for me queued', 'I need a helmet, too queued']);
});

test('texts are sent in the order in which they were written, whatever fails meanwhile', async () => {
  mobileNetworkRuntime.setOnline(false);
  const { write, unsent } = await open();
  const sent: string[] = [];
  const connect = (responses: unknown[]) => {
    send.mockReset().mockImplementation(async (_thread, _id, content) => {
      await new Promise((resolve) => setTimeout(resolve, 500));
      // Takes the listed responses first, then succeeds. `sent` leaves out OFFLINE, so it holds
      // what reached the server.
      const response = responses.shift() ?? { ok: true, data: { messageId: content } };
      if (response !== OFFLINE) sent.push(content);
      return response as never;
    });
  };
  await write('1');
  await write('2');
  // The device has not noticed yet that the connection is back.
  connect([OFFLINE]);
  await write('3');
  await pass(500);
  // Just one failure was listed, so a further attempt would show as "sending" here. After the
  // failure of '1' the later texts have to wait, or they would overtake it.
  expect([sent, unsent()]).toEqual([[], ['1 queued', '2 queued', '3 queued']]);

  connect([]);
  mobileNetworkRuntime.setOnline(true);
  await write('4');
  // Four texts of 500 ms each, one after another, take exactly 2,000 ms.
  await pass(2_000);
  expect([sent, unsent()]).toEqual([['1', '2', '3', '4'], []]);
});

test('a screen that is shown again restores the stored texts, and stores a text sent before any response', async () => {
  const below = await open();
  below.leave();
  const above = await open();
  await above.write('from above');
  above.close();
  below.enter('en');
  await pass();
  expect(below.unsent()).toEqual(['from above queued']);

  below.leave();
  // The load of this visit fails, so 'offline' is written before the server has responded to it.
  // It must still be stored, and beside the earlier text rather than in its place.
  load.mockResolvedValueOnce(OFFLINE);
  below.enter('en');
  await below.write('offline');
  below.close();
  expect((await open()).unsent()).toEqual(['from above queued', 'offline queued']);
});

test('a text that was sent from another screen of the conversation leaves the composer', async () => {
  const below = await open();
  below.draft.setText('hello');
  below.leave();
  const above = await open();
  send.mockResolvedValue({ ok: true, data: { messageId: '2' } });
  // Nothing is typed here: what is sent is the draft that the first screen stored when it was
  // left.
  await above.texts.send();
  above.close();
  below.enter('en');
  await pass();
  expect(below.typed()).toBe('');

  // A text that could not be stored is kept.
  await open();
  below.draft.setText('not stored');
  // The screen opened just above began a newer scope, so this one can no longer store its draft.
  // What comes back from storage lacks the text and must not replace it.
  below.leave();
  below.enter('en');
  await pass();
  expect(below.typed()).toBe('not stored');
});

// The second case never settles, so any loading or sending that waits for the storage would stall
// for good.
test.each([
  ['fails', () => Promise.reject(new Error('full'))],
  ['hangs', () => new Promise<void>(() => undefined)],
])('messages are shown and sent even if the storage %s', async (_, setItem) => {
  const spy = jest.spyOn(keyValueStore, 'setItem').mockImplementation(setItem);
  const { write, shown } = await open();
  send.mockResolvedValue({ ok: true, data: { messageId: '2' } });
  await write('hello');
  expect(shown()).toBe('12');
  // The spy replaces the method on the shared store, so later tests would otherwise be unable to
  // store anything.
  spy.mockRestore();
});

test('with a clock that is behind, an own text still comes last', async () => {
  // One day before message 1. Sorted by the device's time alone, the own text would come first.
  jest.setSystemTime(new Date('2019-12-31'));
  const { visit, texts, write, shown } = await open();
  await write('hello');
  const { data } = visit.record.read();
  const rows = data && shownMessages(data, texts.state.read().texts, 'me');
  expect(rows?.map(({ content }) => content)).toEqual(['', 'hello']);
  send.mockResolvedValue({ ok: true, data: { messageId: '2' } });
  await texts.retry(send.mock.lastCall?.[1] ?? '');
  expect(shown()).toBe('12');
});

test('messages below what the reader is looking at stay unread and in the tray, and never replace it', async () => {
  const push = { identifier: 'push', content: { data: { kind: 'message', thread_id: ID } } };
  // The tray is empty at the first look and holds the notification from then on, like one that is
  // delivered late.
  jest
    .mocked(Notifications.getPresentedNotificationsAsync)
    .mockResolvedValueOnce([])
    .mockResolvedValue([{ request: push } as never]);
  const { visit, shown } = await open();
  visit.setAtEnd(false);
  read.mockClear();
  const from = (id: string) => ({ id, threadId: ID, senderUserId: 'you', createdAt: timeOf(id) });
  // Messages 5 and 6 do not touch the loaded message 1. At the end of the list that would drop the
  // older ones, but here the reader is looking at them, so the next page, with 1 and 4, is loaded
  // to close the gap.
  load.mockResolvedValueOnce(page('', '5', [from('5'), from('6')]));
  load.mockResolvedValueOnce(page('1', '1', [from('4')]));
  await visit.load();
  dismissLateNotifications(3);
  await pass();
  expect(shown()).toBe('1456');
  expect(read).not.toHaveBeenCalled();
  expect(Notifications.dismissNotificationAsync).not.toHaveBeenCalled();
  visit.setAtEnd(true);
  // One entry for each of the messages 4, 5 and 6, which share a thread.
  expect(read.mock.calls).toEqual([[[ID, ID, ID], 'me']]);
  await pass();
  expect(Notifications.dismissNotificationAsync).toHaveBeenCalledWith('push');
});

test('a message that arrives after its reader has left stays in the tray', async () => {
  const push = { identifier: 'push', content: { data: { kind: 'message', thread_id: ID } } };
  jest
    .mocked(Notifications.getPresentedNotificationsAsync)
    .mockResolvedValue([{ request: push } as never]);
  jest.mocked(Notifications.dismissNotificationAsync).mockClear();
  const marked = { ok: true, data: { unreadCount: 0 } } as const;
  // The response comes 500 ms later, after the reader has left, so the late check finds a
  // notification for a thread that is no longer on screen.
  read.mockReturnValue(new Promise((resolve) => setTimeout(resolve, 500, marked)));
  const { visit } = await open();
  visit.leave();
  await pass(500);
  dismissLateNotifications(1);
  await pass();
  expect(Notifications.dismissNotificationAsync).not.toHaveBeenCalled();
});

test('a text that arrives after its screen was left marks no messages as read', async () => {
  // The marking on opening fails, so message 1 still needs it. If the arriving text started
  // another attempt, there would be a second call.
  read.mockResolvedValue(OFFLINE);
  const { visit, write } = await open();
  const arrived = { ok: true, data: { messageId: '2' } } as const;
  send.mockReturnValue(new Promise((resolve) => setTimeout(resolve, 500, arrived)));
  await write('hello');
  visit.leave();
  await pass(500);
  expect(read).toHaveBeenCalledTimes(1);
});
