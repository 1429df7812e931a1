/*
 * Drives the writer and the reader of the last page against the key-value store, under a fake
 * clock. A page becomes a navigation state, the writer stores it as text, and a later read must
 * return the same state or remove the record. Since the lease and the cleared flag are shared by
 * the whole module, each test depends on the reset before it.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import type { TabPage } from '../routes';
import { buildSafeInitialState } from '../tabPages';
import {
  clearNavigationRestore,
  createNavigationScope,
  createNavigationStateWriter,
  readNavigationRestore,
} from './navigationRestore';

/**
 * Must equal the name in restoreRecord.ts, because the tests read and plant raw text under this
 * key.
 */
const NAVIGATION_RESTORE_KEY = 'tarnova:navigation-restore:v1';
const NOW = Date.UTC(2026, 0, 15);
const DAY = 24 * 60 * 60 * 1000;
const learner = {
  scope: createNavigationScope({ userId: 'ann', role: 'student_parent', sessionSecret: 's1' }),
  role: 'student_parent',
  appVersion: '1.0.0',
};
const points: TabPage = { tab: 'AccountTab', screen: 'Points' };
const orders: TabPage = { tab: 'BookingsTab', screen: 'OrdersList' };

/**
 * The spy still calls the real method, so writes are counted and also stored.
 */
const store = jest.spyOn(keyValueStore, 'setItem');
const stored = () => keyValueStore.getItem(NAVIGATION_RESTORE_KEY);

// The cleared flag outlives a test and makes reads return null too, so tests that plant text
// without a writer also need the lease that is taken and given up here.
beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  await keyValueStore.removeItem(NAVIGATION_RESTORE_KEY);
  // Allows writing again after an earlier test has cleared the record.
  createNavigationStateWriter(learner).cancel();
  store.mockClear();
});

afterEach(() => jest.useRealTimers());

/**
 * Flushing skips the 600 ms delay. The returned writer still holds the lease, so a test can go on
 * using it.
 */
async function record(page: TabPage, identity = learner) {
  const writer = createNavigationStateWriter(identity);
  writer.schedule(buildSafeInitialState(page));
  await writer.flush();
  return writer;
}

describe('at the next start', () => {
  it('opens the last page, above the first screen of its tab', async () => {
    await record(points);
    expect(await readNavigationRestore(learner)).toEqual(buildSafeInitialState(points));
    expect(buildSafeInitialState(points).routes[0]?.state?.routes.at(-1)?.state?.routes).toEqual([
      { name: 'ProfileDashboard' },
      { name: 'Points' },
    ]);
  });

  it.each([
    [
      'another user',
      { scope: createNavigationScope({ userId: 'bob', role: null, sessionSecret: null }) },
    ],
    ['another role', { role: 'coach' }],
    ['another version', { appVersion: '1.0.1' }],
  ])('opens nothing for %s, and removes the record', async (_name, change) => {
    await record(points);
    expect(await readNavigationRestore({ ...learner, ...change })).toBeUndefined();
    expect(await stored()).toBeNull();
  });

  it('opens nothing after a week', async () => {
    await record(points);
    // The expiry is exclusive: the record is valid while expiresAt is greater than the current
    // time, so it ends exactly at seven days.
    jest.setSystemTime(NOW + 7 * DAY - 1);
    expect(await readNavigationRestore(learner)).toBeDefined();
    jest.setSystemTime(NOW + 7 * DAY);
    expect(await readNavigationRestore(learner)).toBeUndefined();
  });

  // Written out by hand so that a change to the stored format shows up here. The destination is
  // widened to object to let rows replace it with invalid pages.
  const envelope = {
    schema: 1,
    appVersion: '1.0.0',
    tenant: 'tarnova',
    scope: learner.scope,
    role: 'student_parent',
    createdAt: NOW,
    expiresAt: NOW + 7 * DAY,
    destination: orders as object,
  };
  const search = { tab: 'SearchTab', screen: 'SearchResults' };

  // Each row changes one valid record. The expiry must be exactly createdAt plus seven days, so
  // the clock rows move both values; a lead of 300,000 ms is still accepted. An undefined role is
  // dropped by JSON.stringify, which leaves seven of the eight keys. The destination is compared
  // as text, so even its key order counts.
  it.each([
    ['as the app writes it', {}, true],
    [
      'from a clock 5 minutes ahead',
      { createdAt: NOW + 300_000, expiresAt: NOW + 7 * DAY + 300_000 },
      true,
    ],
    [
      'from a clock further ahead',
      { createdAt: NOW + 300_001, expiresAt: NOW + 7 * DAY + 300_001 },
      false,
    ],
    ['that expires a millisecond early', { expiresAt: NOW + 7 * DAY - 1 }, false],
    ['of another schema', { schema: 2 }, false],
    ['with an unknown field', { extra: 1 }, false],
    ['without a role', { role: undefined }, false],
    ["of a page that is not the user's", { destination: { tab: 'CoachScheduleTab' } }, false],
    ['of a single order', { destination: { tab: 'BookingsTab', screen: 'OrderDetail' } }, false],
    [
      'in another order of keys',
      { destination: { screen: 'OrdersList', tab: 'BookingsTab' } },
      false,
    ],
    ['of a search', { destination: { ...search, params: { riders: 2, sort: 'price_asc' } } }, true],
    [
      'of a search with other parameters',
      { destination: { ...search, params: { riders: 2, q: 'a' } } },
      false,
    ],
    ['of an unknown tab', { destination: { tab: 'constructor', screen: 'name' } }, false],
  ])('accepts a record %s: %j → %s', async (_name, change, isAccepted) => {
    await keyValueStore.setItem(NAVIGATION_RESTORE_KEY, JSON.stringify({ ...envelope, ...change }));
    expect((await readNavigationRestore(learner)) !== undefined).toBe(isAccepted);
    expect((await stored()) !== null).toBe(isAccepted);
  });

  // The last text has only 2,056 characters, but each "é" takes two bytes in UTF-8: 4,096 + 8 =
  // 4,104 bytes, above the limit of 4,096.
  it.each(['{', '[]', 'null', `{"a":"${'é'.repeat(2048)}"}`])(
    'removes the invalid record %.20s',
    async (text) => {
      await keyValueStore.setItem(NAVIGATION_RESTORE_KEY, text);
      expect(await readNavigationRestore(learner)).toBeUndefined();
      expect(await stored()).toBeNull();
    },
  );
});

describe('while the app runs', () => {
  // The second call at 300 ms restarts the delay, so the write is due at 900 ms: nothing is stored
  // at 899.
  it('writes once, after the last change', async () => {
    const writer = createNavigationStateWriter(learner);
    writer.schedule(buildSafeInitialState(orders));
    await jest.advanceTimersByTimeAsync(300);
    writer.schedule(buildSafeInitialState(points));
    await jest.advanceTimersByTimeAsync(599);
    expect(store).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(store).toHaveBeenCalledTimes(1);
    expect(await stored()).toContain('Points');
  });

  // A failed write leaves the page pending, so the second flush has something to store without
  // another schedule call.
  it('retries a failed write with the next flush', async () => {
    store.mockRejectedValueOnce(new Error('full'));
    const writer = await record(points);
    expect(await stored()).toBeNull();
    await writer.flush();
    expect(await stored()).toContain('Points');
  });

  // The promise of the first flush covers both writes, because the writer's loop continues when it
  // finds a newer pending page after storing one.
  it('writes a newer page after the one that is being stored', async () => {
    const writer = createNavigationStateWriter(learner);
    writer.schedule(buildSafeInitialState(orders));
    const written = writer.flush();
    writer.schedule(buildSafeInitialState(points));
    await written;
    expect(store).toHaveBeenCalledTimes(2);
    expect(await stored()).toContain('Points');
  });

  it.each(['while a write waits', 'while a write runs'])(
    'clears the record at sign-out: %s',
    async (when) => {
      const writer = createNavigationStateWriter(learner);
      writer.schedule(buildSafeInitialState(points));
      if (when === 'while a write runs') void writer.flush();
      await clearNavigationRestore();
      // Clearing has ended the lease, so this call must be ignored rather than start a new timer.
      writer.schedule(buildSafeInitialState(points));
      await jest.runAllTimersAsync();
      await writer.flush();
      expect(await stored()).toBeNull();
    },
  );

  it('clears the record when a page that cannot be restored covers the tabs', async () => {
    const writer = await record(points);
    // The focused route is Auth, which yields no page to store. That clears the record and ends
    // the lease, so the same writer cannot store the next page either.
    writer.schedule({ index: 1, routes: [{ name: 'Main' }, { name: 'Auth' }] });
    writer.schedule(buildSafeInitialState(points));
    await writer.flush();
    expect(await stored()).toBeNull();
  });

  // Taking the new lease drops the earlier writer's pending page and its timer; otherwise that
  // timer could replace the newer record when the timers run.
  it('stops writing when the next container opens', async () => {
    const earlier = createNavigationStateWriter(learner);
    earlier.schedule(buildSafeInitialState(points));
    await record(orders);
    await jest.runAllTimersAsync();
    expect(await stored()).toContain('OrdersList');
    earlier.cancel();
  });
});
