/*
 * Exercises the search history and the list of viewed coaches through their exported functions,
 * together with the key-value store beneath them. Several tests write raw strings to the store
 * first, to show how damaged data is read back. The store outlives a single test, so the history
 * is emptied before each one; the list of viewed coaches is not.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { addRecentlyViewedCoach, getRecentlyViewedCoaches } from './recentlyViewed';
import {
  addSearchHistory,
  clearSearchHistory,
  getSearchHistory,
  removeSearchHistory,
} from './searchHistory';

const KEY = 'alpinix.search.history';

// Can be passed without a wrapper because clear is an arrow property that keeps its instance. Jest
// waits for the returned promise, so a test starts with an empty history.
beforeEach(clearSearchHistory);

test('keeps the last six searches, newest first', async () => {
  const places = ['a', 'b', 'c', 'd', 'e', 'f', 'g'];
  // Started at the same time: none of the changes may be lost.
  await Promise.all(places.map((q) => addSearchHistory(q, { q })));
  // Seven searches are added and six fit, so "a" drops out. The result also shows that overlapping
  // calls take effect in the order in which they were made.
  expect((await getSearchHistory()).map(({ label }) => label)).toEqual([...'gfedcb']);
});

test('a search that differs only in price replaces the earlier one; one with other resorts does not', async () => {
  await addSearchHistory('cheap', { q: 'Niseko', maxPrice: 8_000 });
  await addSearchHistory('resorts', { q: 'Niseko', resortIds: ['a', 'b'] });
  await addSearchHistory('other order', { q: 'Niseko', resortIds: ['b', 'a'] });
  const history = await addSearchHistory('dear', { q: 'Niseko', riders: 1, minPrice: 8_000 });
  // "dear" replaces "cheap" because prices are not part of the id and a missing number of riders
  // counts as 1. The two resort searches both stay, since the order of the resort ids is part of
  // the id.
  expect(history.map(({ label }) => label)).toEqual(['dear', 'other order', 'resorts']);
  expect(history[0]?.params).toEqual({ q: 'Niseko', riders: 1, minPrice: 8_000 });

  const rest = await removeSearchHistory(history[0]?.id ?? '');
  expect(rest).toEqual(history.slice(1));
  expect(await getSearchHistory()).toEqual(rest);
});

test('a search is kept after its dates have passed, then equals one without dates', async () => {
  jest.useFakeTimers({ now: new Date(2026, 0, 4) });
  const trip = { q: 'Niseko', dateStart: '2026-01-05', dateEnd: '2026-01-09' };
  await addSearchHistory('Hakuba', { ...trip, q: 'Hakuba' });
  await addSearchHistory('Niseko', { q: 'Niseko' });
  await addSearchHistory('Niseko · Dates set', trip);
  jest.setSystemTime(new Date(2026, 0, 8));
  const dates = { dateStart: '2026-01-08', dateEnd: '2026-01-09' };
  // On 8 January the trip from the 5th to the 9th has two days left, so its start moves to the
  // 8th.
  expect((await getSearchHistory())[0]?.params).toEqual({ ...trip, ...dates });
  jest.setSystemTime(new Date(2026, 0, 10));
  const searches = await getSearchHistory();
  // On the 10th the trip has lost both dates and has the same id as the plain Niseko search, so
  // one of the two remains.
  expect(searches.map(({ params }) => params)).toEqual([{ q: 'Niseko' }, { q: 'Hakuba' }]);
  jest.useRealTimers();
});

// The three cases are an object instead of a list, text that cannot be parsed, and a list whose
// one record has no label or params.
test.each(['{"id":"a"}', 'no JSON', '[null, 7, {"id":"a"}]'])(
  'reads %s as an empty list, which the next search replaces',
  async (stored) => {
    await keyValueStore.setItem(KEY, stored);
    expect(await getSearchHistory()).toEqual([]);
    await addSearchHistory('a', {});
    expect(await getSearchHistory()).toHaveLength(1);
  },
);

test('shows an added entry even if the device cannot store it', async () => {
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValueOnce(new Error('disk full'));
  expect(await addSearchHistory('a', {})).toHaveLength(1);
  // One write was rejected, so the add resolved to a list that the store never received.
  expect(await getSearchHistory()).toEqual([]);
});

test('moves a coach who is viewed again to the front', async () => {
  const coach = { name: 'Ann', avatarUrl: '', rating: 4.9, sportType: 'both' } as const;
  await addRecentlyViewedCoach({ ...coach, coachId: 'ann' });
  await addRecentlyViewedCoach({ ...coach, coachId: 'ben' });
  await addRecentlyViewedCoach({ ...coach, coachId: 'ann', rating: 5 });
  expect(await getRecentlyViewedCoaches()).toMatchObject([
    { coachId: 'ann', rating: 5 },
    { coachId: 'ben' },
  ]);
});

test('leaves out the damaged fields of a stored entry', async () => {
  const coach = { coachId: 'ann', name: 'Ann', avatarUrl: {}, rating: '5', privatePriceJpy: 'low' };
  await keyValueStore.setItem('alpinix.search.recentlyViewed', JSON.stringify([coach]));
  expect(await getRecentlyViewedCoaches()).toMatchObject([
    { name: 'Ann', avatarUrl: '', rating: 0, privatePriceJpy: undefined },
  ]);
  const params = { q: {}, resortIds: 7, riders: 2 };
  await keyValueStore.setItem(KEY, JSON.stringify([{ id: 'a', label: 'a', params }]));
  expect((await getSearchHistory())[0]?.params).toEqual({ riders: 2 });
});
