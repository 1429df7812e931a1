/*
 * Runs a whole conversation against a mocked message service and photo upload, while the page
 * reader, the outboxes and the storing code are real. open() enters a conversation, lets its first
 * load settle and adds helpers that read what is shown, typed and unsent. A second open() within a
 * test acts as a return to the screen, because both conversations use the same storage. The clock
 * is fake, so delayed work waits until pass() is awaited. One-time results are used up in call
 * order, so they must be set before the call that takes them.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import { keyValueStore } from '@/platform/keyValueStore';

import { readThreadPage } from '../messageRecords';
import { fetchThread, markThreadsRead, sendImage, sendText } from '../messageService';
import type { UploadedAttachment } from '../messageTypes';
import { uploadImageDraft } from './composer/imageDrafts';
import { createConversation } from './conversation';

jest.mock('../messageService');
jest.mock('./composer/imageDrafts');
const [load, send] = [jest.mocked(fetchThread), jest.mocked(sendText)];

/**
 * open() passes this id in upper case, while the pages and the expected send arguments have it in
 * lower case, so a difference in case must not matter.
 */
const ID = 'abcdefab-1111-4111-8111-111111111111';
const OFFLINE = { ok: false, error: 'network_offline', status: 0, failure: 'offline' } as const;
/**
 * Even with 0 milliseconds this lets settled promises run their callbacks, which is how a load or
 * a send finishes in these tests.
 */
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);
/**
 * Works for ids of a single digit: '4' becomes second 04, so a higher digit is also a later
 * message.
 */
const timeOf = (id: string) => `2020-01-01T00:00:0${id}Z`;

/** A page of the messages with these digits as their ids. */
function page(ids: string, nextBefore: string | null = null, more: object[] = []) {
  // Spreading the string gives one message per character, so page('34') holds the messages 3 and
  // 4. The records in more follow them.
  const messages = [...[...ids].map((id) => ({ id, createdAt: timeOf(id) })), ...more];
  const data = readThreadPage({ thread: { id: ID }, messages, nextBefore });
  if (!data) throw new Error('That is no page');
  return { ok: true, data } as const;
}

async function open() {
  const conversation = createConversation('me', ID.toUpperCase());
  const { visit, draft, texts } = conversation;
  conversation.enter('en');
  await pass();
  return {
    ...conversation,
    shown: () =>
      visit.state
        .read()
        .page?.messages.map(({ id }) => id)
        .join(''),
    typed: () => draft.state.read().text,
    unsent: () =>
      texts.state.read().texts.map(({ pending, status }) => `${pending.content} ${status}`),
    async write(text: string) {
      draft.setText(text);
      // Not awaited, because an answer may need fake time that passes only after write() has
      // returned.
      void texts.send();
      await pass();
    },
  };
}

beforeEach(async () => {
  jest.useFakeTimers();
  // The reset also drops one-time results that an earlier test did not use up.
  load.mockReset().mockResolvedValue(page('1'));
  send.mockReset().mockResolvedValue(OFFLINE);
  jest.mocked(markThreadsRead).mockResolvedValue(OFFLINE);
  await AsyncStorage.clear();
});
afterEach(() => jest.useRealTimers());

test('older pages stay when the newest one joins them, and go when there may be a gap', async () => {
  load.mockResolvedValueOnce(page('34', '3')).mockResolvedValueOnce(page('12', '1'));
  const { visit, shown } = await open();
  await visit.loadOlder();
  load.mockResolvedValueOnce(page('45', '4'));
  await visit.load();
  // The 4 is in both pages, so 1234 and 45 join to 12345. The cursor stays at '1', the oldest
  // message held, and does not move to the new page's '4'.
  expect([shown(), visit.state.read().page?.nextBefore]).toEqual(['12345', '1']);

  // A live message from beyond the gap does not bridge it.
  visit.takeLiveInsert({ new: { id: '9', thread_id: ID, created_at: timeOf('9') } });
  load.mockResolvedValueOnce(page('89', '8'));
  await visit.load();
  // Between 5 and 8 the messages 6 and 7 may be missing. The list therefore starts again with 89,
  // and its cursor '8' lets older loads fill the gap.
  expect([shown(), visit.state.read().page?.nextBefore]).toEqual(['89', '8']);
});

test('a full load keeps the records that have not changed, so that nothing draws them again', async () => {
  const { visit } = await open();
  const before = visit.state.read().page;
  // The page is built from new objects with equal values, so the toBe checks below pass only if
  // the earlier objects were kept.
  const newest = page('12');
  newest.data.thread.status = 'closed';
  load.mockResolvedValueOnce(newest);
  await visit.load();
  const after = visit.state.read().page;
  expect(after?.messages[0]).toBe(before?.messages[0]);
  expect(after?.orderContexts).toBe(before?.orderContexts);
  expect(after?.config).toBe(before?.config);
  expect(after?.thread.status).toBe('closed');
});

test('a failed text does not replace what was typed meanwhile, and is sent under its first id', async () => {
  const { draft, texts, write, typed, unsent } = await open();
  send.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 500, OFFLINE)));
  await write('first');
  expect([typed(), unsent()]).toEqual(['', ['first sending']]);
  draft.setText('second');
  await pass(500);
  expect([typed(), unsent()]).toEqual(['second', ['first queued']]);

  // The second argument of sendText is the client's id for the message. The retry must repeat it.
  const id = send.mock.lastCall?.[1] ?? '';
  send.mockResolvedValue({ ok: true, data: { messageId: '2' } });
  await texts.retry(id);
  expect([typed(), unsent(), send.mock.lastCall]).toEqual(['second', [], [ID, id, 'first']]);
});

test('a restored text that the server has leaves the queue and the composer', async () => {
  const before = await open();
  await before.write('lost answer');
  before.close();
  // The send was answered with a failure, yet the server has a message with its client id.
  const arrived = { id: '2', senderUserId: 'me', clientMessageId: send.mock.lastCall?.[1] };
  load.mockResolvedValue(page('1', null, [arrived]));
  const { typed, unsent } = await open();
  expect([typed(), unsent()]).toEqual(['', []]);
});

test.each([
  [500, 'kept', ['kept queued']],
  [403, '', []],
  [404, '', []],
])('after the status %d the device holds %j', async (status, draft, queue) => {
  const before = await open();
  await before.write('kept');
  before.close();
  // This failure is for the second opening alone. The third one gets the default page again and
  // shows what the device still holds.
  load.mockResolvedValueOnce({ ok: false, error: 'request_failed', status });
  const failed = await open();
  // Nothing is restored before a load succeeds, so the composer and the queue are empty after 500
  // too. An empty expected draft marks the rows where the thread is gone.
  expect([failed.typed(), failed.unsent(), failed.visit.state.read().isGone]).toEqual([
    '',
    [],
    !draft,
  ]);
  failed.close();
  const { typed, unsent } = await open();
  expect([typed(), unsent()]).toEqual([draft, queue]);
});

test('a caption that arrives after its screen has closed does not come back as a draft', async () => {
  jest.mocked(uploadImageDraft).mockResolvedValue({ ok: true, data: {} as UploadedAttachment });
  const arrived = { ok: true, data: undefined } as const;
  jest
    .mocked(sendImage)
    .mockReturnValue(new Promise((resolve) => setTimeout(resolve, 500, arrived)));
  const { draft, photos, close } = await open();
  const photo = { uri: 'file:///a', fileName: 'a.jpg', fileSize: 1, mimeType: 'image/jpeg' };
  photos.state.change({ drafts: [{ ...photo, status: 'selected' }] });
  draft.setText('my boots');
  void photos.send();
  // The image needs 500 ms, so this closes the conversation during the send. The store must stay
  // open until the caption has been removed.
  close();
  await pass(500);
  expect((await open()).typed()).toBe('');
});

test('a screen that returns takes the thread back, and keeps a text sent before any answer', async () => {
  const below = await open();
  below.leave();
  const above = await open();
  await above.write('from above');
  above.close();
  // Entering renews the store, and the full load that follows restores the text that the other
  // conversation queued.
  below.enter('en');
  await pass();
  expect(below.unsent()).toEqual(['from above queued']);

  below.leave();
  // With this load failing, the next text is written before the server has answered, and it must
  // join the stored text instead of replacing it.
  load.mockResolvedValueOnce(OFFLINE);
  below.enter('en');
  await below.write('offline');
  below.close();
  expect((await open()).unsent()).toEqual(['from above queued', 'offline queued']);
});

// One store rejects and the other never settles, so a load or a send that waited for either would
// fail here.
test.each([
  ['fails', () => Promise.reject(new Error('full'))],
  ['hangs', () => new Promise<void>(() => undefined)],
])('a store that %s keeps nothing from showing or being sent', async (_, setItem) => {
  const spy = jest.spyOn(keyValueStore, 'setItem').mockImplementation(setItem);
  const { write, shown } = await open();
  send.mockResolvedValue({ ok: true, data: { messageId: '2' } });
  await write('hello');
  // The loaded page has only message 1. The 2 comes from the answer to the send.
  expect(shown()).toBe('12');
  spy.mockRestore();
});
