/*
 * Drives the owner with fake channels and fake timers, so that each test decides when the service
 * reports a status, a table subscription or a change. `setUp` returns the handles: `listen`
 * registers a listener with mocked callbacks, `live` gives the newest channel and `app` switches
 * the foreground. The owner builds its channel asynchronously, so a test has to await `pass()`
 * before it uses `live()`.
 */
import { type LiveChannel, MessageRealtimeOwner, type TableChanges } from './MessageRealtimeOwner';
import type { MessageRealtimeRegistration } from './registration';

class FakeChannel implements LiveChannel {
  listeners = new Map<string, (payload: unknown) => void>();
  report: (status: string) => void = () => undefined;
  private systemListener: (payload: unknown) => void = () => undefined;

  on(kind: string, changes: object | TableChanges, listener: (payload: unknown) => void) {
    // Keyed by filter, so a test can pick the listener of one column and compare the subscriptions
    // in the order they were made.
    if ('filter' in changes) this.listeners.set(changes.filter, listener);
    else if (kind === 'system') this.systemListener = listener;
  }

  subscribe(report: (status: string) => void) {
    this.report = report;
  }

  emit() {
    this.listeners.forEach((listener) => listener('change'));
  }

  /** Simulates the service's report that it has subscribed to the tables, or has failed to. */
  reportTables(status: 'ok' | 'error') {
    // The error of another extension comes first and has to be ignored: it must not count as a
    // failed channel.
    this.systemListener({ extension: 'presence', status: 'error' });
    this.systemListener({ extension: 'postgres_changes', status });
  }
}

function setUp() {
  const open = new Set<FakeChannel>();
  const made: FakeChannel[] = [];
  const app = { setForeground: (_foreground: boolean): void => undefined };
  const owner = new MessageRealtimeOwner<FakeChannel>({
    createChannel() {
      const channel = new FakeChannel();
      made.push(channel);
      open.add(channel);
      return channel;
    },
    removeChannel: async (channel) => open.delete(channel),
    setTimer: (callback, delay) => setTimeout(callback, delay),
    clearTimer: (timer) => clearTimeout(timer),
    // Makes the random factor 0.75 + 0.5 * 0.5 = 1, so the waits are exactly 300, 600, 1,200 ms
    // and so on.
    random: () => 0.5,
    subscribeLifecycle(_key, listener) {
      app.setForeground = listener;
      return () => undefined;
    },
    initialForeground: () => true,
  });
  const listen = (changes: Partial<MessageRealtimeRegistration> = {}) => {
    const callbacks = {
      onEvent: jest.fn(),
      onCatchUp: jest.fn(async () => ({ messagesUnread: 3 })),
      onSnapshot: jest.fn(),
      onConnectionChange: jest.fn(),
    };
    const identity = { key: 'inbox', userId: 'a', role: 'coach', domain: 'inbox' } as const;
    return { ...callbacks, end: owner.subscribe({ ...identity, ...callbacks, ...changes }) };
  };
  return { open, made, app, listen, live: () => made.at(-1) ?? new FakeChannel() };
}

/**
 * Even with 0 ms this lets pending promises settle, which a requested rebuild needs in order to
 * run.
 */
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a burst of events causes one catch-up at once and one after the window, run by the highest priority', async () => {
  const { listen, live, made } = setUp();
  const badge = listen({ key: 'badge', refreshGroup: 'list' });
  const inbox = listen({ refreshGroup: 'list', refreshPriority: 10 });
  inbox.onEvent.mockImplementation(() => {
    throw new Error('a listener that fails');
  });
  await pass();
  expect(made).toHaveLength(1);

  // The first event reloads at 0 ms and opens the window, and the other four are flagged as one
  // reload at 2,000 ms. The window opened then ends at 4,000 ms with nothing flagged, so the count
  // stays at two.
  for (let event = 0; event < 5; event += 1) live().emit();
  await pass(1_999);
  expect(inbox.onCatchUp).toHaveBeenCalledTimes(1);
  await pass(10_000);
  expect(inbox.onCatchUp).toHaveBeenCalledTimes(2);
  expect(badge.onCatchUp).not.toHaveBeenCalled();
  expect(badge.onEvent).toHaveBeenCalledTimes(5);
  expect(badge.onSnapshot.mock.calls).toEqual(Array(2).fill([{ messagesUnread: 3 }]));
});

test('an event during a slow catch-up causes another one afterwards', async () => {
  const { listen, live } = setUp();
  const { onCatchUp } = listen();
  // The reload runs from 0 to 5,000 ms. The event at 2,500 ms is queued behind it and opens a
  // window until 4,500 ms, whose end opens another until 6,500 ms because the reload is still
  // running. The second reload starts at the end of that one: 2,500 + 3,999 + 1.
  onCatchUp.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 5_000)));
  await pass();
  live().emit();
  await pass(2_500);
  live().emit();
  await pass(3_999);
  expect(onCatchUp).toHaveBeenCalledTimes(1);
  await pass(1);
  expect(onCatchUp).toHaveBeenCalledTimes(2);
});

test('waits longer after each failed channel, counts only its first failure, and then reports the connection', async () => {
  const { listen, live, made, open } = setUp();
  const inbox = listen();
  await pass();
  for (const wait of [300, 600, 1_200, 2_400, 4_800, 8_000, 8_000]) {
    const failed = live();
    failed.report('CHANNEL_ERROR');
    // Follows the error of the same channel, and must neither double the wait nor report the lost
    // connection again.
    failed.report('CLOSED');
    await pass(wait - 1);
    expect(live()).toBe(failed);
    await pass(1);
    failed.report('CLOSED');
  }
  expect([made.length, open.size]).toEqual([8, 1]);
  live().report('SUBSCRIBED');
  // This is the eighth failure: a channel that was joined does not count as connected until its
  // tables are subscribed.
  live().reportTables('error');
  await pass(8_000);
  live().report('SUBSCRIBED');
  live().reportTables('ok');
  expect(inbox.onConnectionChange.mock.calls.flat()).toEqual([...Array(8).fill(false), true]);
});

test('catches up once the service reports table changes, also after a channel was only replaced', async () => {
  const { listen, live } = setUp();
  const inbox = listen();
  await pass();
  live().report('SUBSCRIBED');
  expect(inbox.onCatchUp).not.toHaveBeenCalled();
  live().reportTables('ok');
  await pass();
  expect(inbox.onCatchUp).toHaveBeenCalledTimes(1);

  const replaced = live();
  const thread = listen({ key: 'thread', domain: 'thread', threadIds: ['1'] });
  await pass();
  // The replaced channel belongs to an older generation, so its report must not cause a catch-up.
  replaced.reportTables('ok');
  expect(inbox.onCatchUp).toHaveBeenCalledTimes(1);
  live().reportTables('ok');
  await pass();
  expect([inbox, thread].map(({ onCatchUp }) => onCatchUp.mock.calls.length)).toEqual([2, 1]);
});

test('a change in any thread of the user reloads the open conversation', async () => {
  const { listen, live } = setUp();
  const thread = listen({ key: 'thread', domain: 'thread', threadIds: ['1'] });
  await pass();
  live().listeners.get('coach_user_id=eq.a')?.('change');
  expect(thread.onCatchUp).toHaveBeenCalledTimes(1);
  expect(thread.onEvent).not.toHaveBeenCalled();
});

test('has no channel in the background, and catches up on the return to the foreground', async () => {
  const { listen, live, open, app } = setUp();
  const inbox = listen();
  await pass();
  app.setForeground(false);
  live().emit();
  await pass();
  expect(open.size).toBe(0);

  app.setForeground(true);
  await pass();
  expect(inbox.onCatchUp).not.toHaveBeenCalled();
  live().report('SUBSCRIBED');
  expect(inbox.onCatchUp).toHaveBeenCalledTimes(1);
});

test('a registration of another user ends all those of the previous one', async () => {
  const { listen, live, open } = setUp();
  const first = listen();
  await pass();
  const learner = { userId: 'b', role: 'student_parent' };
  const second = listen(learner);
  // The empty id and the second '0' are dropped before the limit of eight applies, so '0' to '7'
  // remain.
  const threadIds = ['', '0', ...'0123456789'];
  const thread = listen({ ...learner, key: 'thread', domain: 'thread', threadIds });
  // Both users' registrations have the key 'inbox', so ending the first must leave the second in
  // place.
  first.end();
  await pass();
  expect([...live().listeners.keys()]).toEqual([
    'student_user_id=eq.b',
    ...[...'01234567'].map((id) => `thread_id=eq.${id}`),
  ]);
  // Opens a window for each of the two groups. The timer count of 0 at the end shows that ending
  // the registrations closes them.
  live().emit();
  expect(first.onEvent).not.toHaveBeenCalled();

  second.end();
  thread.end();
  await pass();
  expect([open.size, jest.getTimerCount()]).toEqual([0, 0]);
});
