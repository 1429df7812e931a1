/*
 * Tests the search hook together with the real paging code; just the API call and the network
 * recovery hook are mocked. Responses are queued in the order of the requests, and fake timers
 * control the debounce. Letters stand for coaches, so a list such as "abcd" shows at once which
 * pages were joined. The recorded cursors and abort signals show what was sent and what was
 * cancelled.
 */
import { act, renderHook } from '@testing-library/react-native';

import { testCoach } from '@/testing/testCoach';

import { mobileSearchCoaches, type CoachSearchResult } from '../api/coachSearchApi';
import { searchError } from '../api/searchErrors';
import type { CoachSearchInput } from '../searchParams';
import { useCoachSearch } from './useCoachSearch';

/**
 * Holds the recovery callback of the latest render, so that a test can trigger it. The name has to
 * start with "mock": Jest moves jest.mock calls to the top and rejects factories that use other
 * outer variables.
 */
const mockRecovery: { refresh?: () => unknown } = {};

jest.mock('../api/coachSearchApi', () => ({ mobileSearchCoaches: jest.fn() }));
jest.mock('@/navigation/useNetworkForegroundRefresh', () => ({
  useNetworkForegroundRefresh: (_key: string, refresh: () => unknown) => {
    mockRecovery.refresh = refresh;
  },
}));
const search = jest.mocked(mobileSearchCoaches);

/** Creates a page with one coach per letter. */
const page = (letters: string, nextCursor?: string, total = 9): CoachSearchResult => ({
  items: [...letters].map((letter) => testCoach(letter)),
  total,
  page: 1,
  pageSize: 10,
  hasMore: nextCursor !== undefined,
  nextCursor,
});

/**
 * The error on the page takes precedence over its contents, which would otherwise pass as a valid
 * empty result.
 */
const FAILED: CoachSearchResult = { ...page('', undefined, 0), error: searchError('rpc_failed') };

beforeEach(() => {
  jest.useFakeTimers();
  // Also drops queued responses that an earlier test left unused.
  search.mockReset();
});

/**
 * Even with 0 milliseconds, this lets pending promises finish and React apply the new state.
 */
const settle = (milliseconds = 0) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

async function open(...responses: CoachSearchResult[]) {
  for (const response of responses) search.mockResolvedValueOnce(response);
  const initialProps: CoachSearchInput = { locale: 'en' };
  const view = renderHook(useCoachSearch, { initialProps });
  // Equals the default debounce, so the first page has been requested and loaded when open
  // returns.
  await settle(400);
  const shown = () => view.result.current;
  return {
    ...view,
    shown,
    letters: () =>
      shown()
        .items.map(({ coachId }) => coachId)
        .join(''),
    async do(action: 'loadMore' | 'refresh' | 'retry') {
      // The action is started but not awaited, so a request that never resolves cannot block the
      // test.
      act(() => void shown()[action]());
      await settle();
    },
    cursors: () => search.mock.calls.map(([input]) => input.cursor),
  };
}

test('searches after a pause in typing, and is never empty in the meantime', async () => {
  search.mockResolvedValue(page('a'));
  const input = (q: string): CoachSearchInput => ({ locale: 'en', q });
  const { result, rerender } = renderHook(useCoachSearch, { initialProps: input('N') });
  for (const q of ['Ni', 'Nis']) {
    await settle(100);
    rerender(input(q));
  }
  // The last rerender came 200 ms after the start and began a new wait of 400 ms. After 399 ms
  // nothing may have been sent; the next millisecond sends the one request, for "Nis".
  await settle(399);
  expect(result.current).toMatchObject({ loading: true, empty: false, items: [] });
  expect(search).not.toHaveBeenCalled();
  await settle(1);
  expect(search.mock.calls.map(([{ q }]) => q)).toEqual(['Nis']);
  expect(result.current).toMatchObject({ loading: false, total: 9, items: [{ coachId: 'a' }] });
});

// The second page reports a total of 0, so the 9 of the page before it is kept. The third loadMore
// finds no next cursor, which is why there are three requests and not four.
test('loads all pages, and keeps the total that later pages leave out', async () => {
  const list = await open(page('ab', '1'), page('cd', '2', 0), page('e'));
  await list.do('loadMore');
  await list.do('loadMore');
  await list.do('loadMore');
  expect(list.letters()).toBe('abcde');
  expect(list.shown()).toMatchObject({ hasMore: false, total: 9 });
  expect(list.cursors()).toEqual([undefined, '1', '2']);
});

// Coach b is on both pages: "ab" and "bc" become "abc". A repeat across pages is tolerated, unlike
// one within a page.
test('lists a coach who moved to a later page only once, and continues paging', async () => {
  const list = await open(page('ab', '1'), page('bc', '2'), page('d'));
  await list.do('loadMore');
  await list.do('loadMore');
  expect(list.letters()).toBe('abcd');
  expect(list.shown()).toMatchObject({ hasMore: false, error: undefined });
});

// The first two pages are rejected as inconsistent, the third brings its own error. In all cases
// the loaded coaches and the cursor must survive, so the next loadMore sends cursor 1 again.
test.each([
  ['contains a coach twice', page('cc', '2')],
  ['has a successor but no cursor', { ...page('cd'), hasMore: true }],
  ['fails', FAILED],
])('retries a next page that %s', async (_what, bad) => {
  const list = await open(page('ab', '1'), bad, page('cd'));
  await list.do('loadMore');
  expect(list.letters()).toBe('ab');
  expect(list.shown()).toMatchObject({ hasMore: true, error: expect.anything() });
  await list.do('loadMore');
  expect(list.letters()).toBe('abcd');
  expect(list.shown().error).toBeUndefined();
  expect(list.cursors()).toEqual([undefined, '1', '1']);
});

// A failed refresh leaves "abcd" and cursor 2 in place, so paging goes on with "ef". A successful
// one replaces both the list and the cursor.
test('continues paging after a refresh, whether it failed or not', async () => {
  const list = await open(page('ab', '1'), page('cd', '2'), FAILED, page('ef', '3'));
  await list.do('loadMore');
  await list.do('refresh');
  expect(list.letters()).toBe('abcd');
  expect(list.shown().error?.code).toBe('rpc_failed');
  await list.do('loadMore');
  expect(list.letters()).toBe('abcdef');

  // Coaches a, b and c were in the old list, too. They must not be dropped as duplicates after the
  // refresh, so "xa" and "bc" give "xabc".
  search.mockResolvedValueOnce(page('xa', '1')).mockResolvedValueOnce(page('bc'));
  await list.do('refresh');
  expect(list.letters()).toBe('xa');
  await list.do('loadMore');
  expect(list.letters()).toBe('xabc');
  expect(list.cursors()).toEqual([undefined, '1', undefined, '2', undefined, '1']);
});

// Recovery requests the first page again. "ab" still joins the loaded "abcd", so the list stays
// and just the total changes from 9 to 8.
test('keeps the loaded pages after an interruption, unless the first page no longer joins them', async () => {
  const list = await open(page('ab', '1'), page('cd', '2'), page('ab', '1', 8), page('ef'));
  await list.do('loadMore');
  await act(async () => mockRecovery.refresh?.());
  expect(list.letters()).toBe('abcd');
  expect(list.shown().total).toBe(8);
  await list.do('loadMore');
  expect(list.letters()).toBe('abcdef');

  // "xy" has no coach in common with "abcdef", so the old pages cannot follow it and are
  // discarded.
  search.mockResolvedValueOnce(page('xy', '1'));
  await act(async () => mockRecovery.refresh?.());
  expect(list.letters()).toBe('xy');
});

test('a failed search is not reported as empty, not even during a retry', async () => {
  const list = await open(FAILED);
  expect(list.shown()).toMatchObject({ loading: false, empty: false, error: FAILED.error });
  // A promise that never resolves holds the retry in its loading state. The next retry must be
  // able to replace it.
  search.mockReturnValueOnce(new Promise(() => undefined));
  await list.do('retry');
  expect(list.shown()).toMatchObject({ loading: true, refreshing: false, empty: false });

  search.mockResolvedValueOnce(page('', undefined, 0));
  await list.do('retry');
  expect(list.shown()).toMatchObject({ loading: false, empty: true });
});

// The request for the second page is still open when the refresh starts. Its answer "cd" arrives
// after "xy" and must not be added.
test('ignores late responses', async () => {
  let respondLate = (_response: CoachSearchResult) => {};
  const late = new Promise<CoachSearchResult>((resolve) => {
    respondLate = resolve;
  });
  const list = await open(page('ab', '1'));
  search.mockReturnValueOnce(late).mockResolvedValueOnce(page('xy', '7'));
  await list.do('loadMore');
  await list.do('refresh');
  respondLate(page('cd'));
  await settle();
  expect(list.letters()).toBe('xy');
  // The second argument of the second call is the signal of the replaced request.
  expect(search.mock.calls[1]?.[1]?.aborted).toBe(true);

  // Unmounting closes the pages, which has to abort a request in progress.
  search.mockReturnValueOnce(new Promise(() => undefined));
  await list.do('refresh');
  list.unmount();
  expect(search.mock.lastCall?.[1]?.aborted).toBe(true);
});

// With 99 riders, normalization reports an error and falls back to 1 rider in params. Opening,
// retrying and recovering must each end in that error without a request, although the params
// themselves look usable.
test('never sends an invalid search', async () => {
  const initialProps: CoachSearchInput = { locale: 'en', riders: 99 };
  const { result } = renderHook(useCoachSearch, { initialProps });
  await settle(400);
  act(() => result.current.retry());
  await act(async () => mockRecovery.refresh?.());
  expect(search).not.toHaveBeenCalled();
  expect(result.current).toMatchObject({
    loading: false,
    empty: false,
    error: { code: 'invalid_search_query' },
    params: { riders: 1 },
  });
});
