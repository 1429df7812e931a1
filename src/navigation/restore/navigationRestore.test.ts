import { keyValueStore } from '@/platform/keyValueStore';

import type { TabPage } from '../routes';
import { stateAtTabPage } from '../tabPages';
import {
  clearNavigationRestore,
  createNavigationScope,
  createNavigationStateWriter,
  readNavigationRestore,
} from './navigationRestore';
import { NAVIGATION_RESTORE_KEY } from './restoreRecord';

const NOW = Date.UTC(2026, 0, 15);
const DAY = 24 * 60 * 60 * 1000;
const learner = {
  scope: createNavigationScope({ userId: 'ann', role: 'student_parent', sessionSecret: 's1' }),
  role: 'student_parent',
  appVersion: '1.0.0',
};
const points: TabPage = { tab: 'AccountTab', screen: 'Points' };
const orders: TabPage = { tab: 'BookingsTab', screen: 'OrdersList' };

const store = jest.spyOn(keyValueStore, 'setItem');
const stored = () => keyValueStore.getItem(NAVIGATION_RESTORE_KEY);

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  await keyValueStore.removeItem(NAVIGATION_RESTORE_KEY);
  // Lifts what an earlier test's removal has left.
  createNavigationStateWriter(learner).cancel();
  store.mockClear();
});

afterEach(() => jest.useRealTimers());

async function record(page: TabPage, identity = learner) {
  const writer = createNavigationStateWriter(identity);
  writer.schedule(stateAtTabPage(page));
  await writer.flush();
  return writer;
}

describe('at the next start', () => {
  it('opens the page that was left, above the first screen of its tab', async () => {
    await record(points);
    expect(await readNavigationRestore(learner)).toEqual(stateAtTabPage(points));
    expect(stateAtTabPage(points).routes[0]?.state?.routes.at(-1)?.state?.routes).toEqual([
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

  it('opens nothing a week later', async () => {
    await record(points);
    jest.setSystemTime(NOW + 7 * DAY - 1);
    expect(await readNavigationRestore(learner)).toBeDefined();
    jest.setSystemTime(NOW + 7 * DAY);
    expect(await readNavigationRestore(learner)).toBeUndefined();
  });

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

  it.each([
    ['as it is written', {}, true],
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
    ['that ends a millisecond early', { expiresAt: NOW + 7 * DAY - 1 }, false],
    ['of another schema', { schema: 2 }, false],
    ['with a field too many', { extra: 1 }, false],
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
      'of a search with more in it',
      { destination: { ...search, params: { riders: 2, q: 'a' } } },
      false,
    ],
    ['of an unknown tab', { destination: { tab: 'constructor', screen: 'name' } }, false],
  ])('takes a record %s: %j → %s', async (_name, change, isTaken) => {
    await keyValueStore.setItem(NAVIGATION_RESTORE_KEY, JSON.stringify({ ...envelope, ...change }));
    expect((await readNavigationRestore(learner)) !== undefined).toBe(isTaken);
    expect((await stored()) !== null).toBe(isTaken);
  });

  it.each(['{', '[]', 'null', `{"a":"${'é'.repeat(2048)}"}`])('drops %.20s', async (text) => {
    await keyValueStore.setItem(NAVIGATION_RESTORE_KEY, text);
    expect(await readNavigationRestore(learner)).toBeUndefined();
    expect(await stored()).toBeNull();
  });
});

describe('while the app runs', () => {
  it('writes once, when the user has come to rest', async () => {
    const writer = createNavigationStateWriter(learner);
    writer.schedule(stateAtTabPage(orders));
    await jest.advanceTimersByTimeAsync(300);
    writer.schedule(stateAtTabPage(points));
    await jest.advanceTimersByTimeAsync(599);
    expect(store).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(store).toHaveBeenCalledTimes(1);
    expect(await stored()).toContain('Points');
  });

  it('tries again with the next flush what could not be stored', async () => {
    store.mockRejectedValueOnce(new Error('full'));
    const writer = await record(points);
    expect(await stored()).toBeNull();
    await writer.flush();
    expect(await stored()).toContain('Points');
  });

  it('writes a newer page after the one that is being stored', async () => {
    const writer = createNavigationStateWriter(learner);
    writer.schedule(stateAtTabPage(orders));
    const written = writer.flush();
    writer.schedule(stateAtTabPage(points));
    await written;
    expect(store).toHaveBeenCalledTimes(2);
    expect(await stored()).toContain('Points');
  });

  it.each(['while a write waits', 'while a write runs'])(
    'forgets at sign-out: %s',
    async (when) => {
      const writer = createNavigationStateWriter(learner);
      writer.schedule(stateAtTabPage(points));
      if (when === 'while a write runs') void writer.flush();
      await clearNavigationRestore();
      writer.schedule(stateAtTabPage(points));
      await jest.runAllTimersAsync();
      await writer.flush();
      expect(await stored()).toBeNull();
    },
  );

  it('forgets the page when a page without return lies over the tabs', async () => {
    const writer = await record(points);
    writer.schedule({ index: 1, routes: [{ name: 'Main' }, { name: 'Auth' }] });
    writer.schedule(stateAtTabPage(points));
    await writer.flush();
    expect(await stored()).toBeNull();
  });

  it('hands over to the next container', async () => {
    const earlier = createNavigationStateWriter(learner);
    earlier.schedule(stateAtTabPage(points));
    await record(orders);
    await jest.runAllTimersAsync();
    expect(await stored()).toContain('OrdersList');
    earlier.cancel();
  });
});
