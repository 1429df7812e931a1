/*
 * Tests the coach search from its parameters to the finished page, with fakeBackend answering the
 * calls and recording them. A search makes two calls in turn: one for the rows, and one for
 * details such as avatars and certifications. The tests show that a failure of the first call ends
 * the search with an error, while a failure of the second only costs the details. They also fix
 * the number of attempts, the deadlines and which failures are reported.
 */
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fakeBackend } from '@/testing/fakeBackend';

import { mobileSearchCoaches } from './coachSearchApi';

const SEARCH = 'rpc/release069_search_coaches_cursor';
const ENRICHMENT = 'rpc/release091_get_mobile_coach_search_enrichment';

const reported = jest.spyOn(mobileNetworkRuntime, 'reportTransientServerFailure');
// The spy is shared by all tests, so its calls must be cleared for the counts to hold.
beforeEach(() => reported.mockReset());
// Some tests switch to fake timers, which would otherwise stay active in the tests after them.
afterEach(() => jest.useRealTimers());

test('requests a page of coaches, then the data that its rows lack', async () => {
  // The third row repeats 'ann'. It adds no second item, but its cursor and `has_more` still count
  // for the page, just as the total comes from the first row.
  const rows = [
    { user_id: 'ann', public_name: ' Ann ', total_count: 12, avg_rating: 4.9 },
    { user_id: 'ben', sport_type: 'ski', teaching_styles: ['carving', 'carving ', 'moguls'] },
    { user_id: 'ann', has_more: true, row_cursor: 'next' },
  ];
  const certification = { coach_user_id: 'ann', matched: true, sport: 'ski', flag: '🇬🇧' };
  const calls = fakeBackend({
    [SEARCH]: () => rows,
    // The text 'ben' in place of an avatar record must be ignored, so that coach gets one of the
    // default pictures. Two certifications share the key 'level_3', and 'Level 4' must win
    // although it is neither first nor last.
    [ENRICHMENT]: () => ({
      avatars: [{ coach_user_id: 'ann', avatar_url: '/ann.png' }, 'ben'],
      certifications: [
        { ...certification, org: 'BASI', level: 'Level 2', country: 'UK', level_key: 'level_2' },
        { ...certification, org: 'BASI', level: 'Level 4', country: 'UK', level_key: 'level_3' },
        { ...certification, org: 'BASI', level: 'Level 3', country: 'UK', level_key: 'level_3' },
      ],
    }),
  });

  const dates = { dateStart: '2026-12-20', dateEnd: '2026-12-22' };
  const page = await mobileSearchCoaches({ locale: 'en', q: 'Ski', languageCodes: [], ...dates });

  expect(page).toMatchObject({
    total: 12,
    page: 1,
    pageSize: 10,
    hasMore: true,
    nextCursor: 'next',
  });
  // Ben's row has no name, which becomes an empty text. His styles are trimmed, freed of
  // duplicates and limited to known ones, so only 'carving' is left.
  expect(page.items).toEqual([
    expect.objectContaining({
      coachId: 'ann',
      publicName: 'Ann',
      avatarUrl: expect.stringMatching(/^http.*\/ann\.png$/),
      topCertification: expect.objectContaining({ level: 'Level 4' }),
    }),
    expect.objectContaining({
      coachId: 'ben',
      publicName: '',
      avatarUrl: expect.stringMatching(/^http.*\/img\/avatars\/skier-0\d\.png$/),
      sportType: 'both',
      teachingStyles: ['carving'],
      topCertification: null,
    }),
  ]);
  // The second call asks for each coach once, despite the repeated row. The empty list of
  // languages is sent as null.
  expect(calls.map(({ path, body }) => [path, body])).toEqual([
    [
      SEARCH,
      expect.objectContaining({
        p_q: 'Ski',
        p_language_codes: null,
        p_date_start: '2026-12-20',
        p_date_end: '2026-12-22',
      }),
    ],
    [ENRICHMENT, { p_coach_user_ids: ['ann', 'ben'], p_locale: 'en' }],
  ]);
});

// The date parameter must be absent, not null, unlike the empty language filter above.
test('leaves out the dates of a search without any', async () => {
  const calls = fakeBackend({});
  await mobileSearchCoaches({ locale: 'en' });
  expect(calls[0]?.body).not.toHaveProperty('p_date_start');
});

/**
 * Creates a new error for each use, with the message of React Native's failed fetch.
 */
const lostConnection = () => new TypeError('Network request failed');

// The first two failures may pass quickly, so the search is sent again and reported once, not once
// per attempt. A lack of database connections is reported without a repetition, and a wrong
// argument is the request's own error, so neither happens.
test.each([
  ['a lost connection', lostConnection(), { calls: 2, reports: 1 }],
  ['a timeout', { code: 'ETIMEDOUT' }, { calls: 2, reports: 1 }],
  ['no free database connection', { code: 'PGRST003' }, { calls: 1, reports: 1 }],
  ['a wrong argument', { code: '22023' }, { calls: 1, reports: 0 }],
])('%s ends the search', async (_what, failure, { calls, reports }) => {
  const sent = fakeBackend({
    [SEARCH]: () => {
      throw failure;
    },
  });
  const page = await mobileSearchCoaches({ locale: 'en' });
  expect(page).toMatchObject({ items: [], hasMore: false, error: { code: 'rpc_failed' } });
  expect(sent).toHaveLength(calls);
  expect(reported).toHaveBeenCalledTimes(reports);
});

test('recovers from a lost connection that returns immediately', async () => {
  const failures = [lostConnection()];
  fakeBackend({
    // The list holds one failure, so the first call throws and the second finds it empty and
    // returns the row.
    [SEARCH]: () => {
      const failure = failures.pop();
      if (failure) throw failure;
      return [{ user_id: 'ann' }];
    },
    // The details fail on every attempt, yet the page must have no error and nothing may be
    // reported.
    [ENRICHMENT]: () => {
      throw lostConnection();
    },
  });
  const page = await mobileSearchCoaches({ locale: 'en' });
  expect(page).toMatchObject({ items: [{ coachId: 'ann', pricingPending: false }] });
  expect(page.error).toBeUndefined();
  expect(reported).not.toHaveBeenCalled();
});

// Without a cursor the following page could not be requested, so the whole page is refused,
// including its valid row.
test('a page with successors but no cursor is an error', async () => {
  fakeBackend({ [SEARCH]: () => [{ user_id: 'ann', has_more: true, row_cursor: '' }] });
  const page = await mobileSearchCoaches({ locale: 'en' });
  expect(page).toMatchObject({ items: [], hasMore: false, error: { code: 'rpc_failed' } });
  expect(reported).toHaveBeenCalledTimes(1);
});

// The abort happens while the first call is being answered. Its row still arrives, but the call
// for details must not follow, and the caller gets a rejection instead of a page with an error.
test('an aborted search rejects and sends no further requests', async () => {
  const controller = new AbortController();
  const calls = fakeBackend({
    [SEARCH]: () => {
      controller.abort();
      return [{ user_id: 'ann' }];
    },
  });
  const search = mobileSearchCoaches({ locale: 'en' }, controller.signal);
  await expect(search).rejects.toMatchObject({ name: 'AbortError' });
  expect(calls).toHaveLength(1);
  expect(reported).not.toHaveBeenCalled();
});

test('sends no second request if aborted while waiting for the connection', async () => {
  jest.useFakeTimers();
  const controller = new AbortController();
  const calls = fakeBackend({
    [SEARCH]: () => {
      // The abort comes 20 ms after the failure, in the pause before the second attempt.
      setTimeout(() => controller.abort(), 20);
      throw lostConnection();
    },
  });
  const search = mobileSearchCoaches({ locale: 'en' }, controller.signal);
  // Moves far beyond that pause, so a second attempt that was still planned would have been
  // recorded by now.
  await jest.advanceTimersByTimeAsync(1000);
  await search;
  expect(calls).toHaveLength(1);
});

describe('a server that does not respond', () => {
  const silence = () => new Promise(() => undefined);
  beforeEach(() => jest.useFakeTimers());

  // Returns the page if the search has ended within the given time, otherwise undefined. It does
  // not await the search itself, which could not end before the fake clock moves.
  async function searchFor(milliseconds: number) {
    const ended = jest.fn();
    void mobileSearchCoaches({ locale: 'en' }).then(ended);
    await jest.advanceTimersByTimeAsync(milliseconds);
    return ended.mock.lastCall?.[0];
  }

  test('gets two attempts of 15 seconds', async () => {
    const calls = fakeBackend({ [SEARCH]: silence });
    // Two attempts take 30,000 ms, and the other 500 ms leave room for the pause between them.
    expect(await searchFor(30_500)).toMatchObject({ error: { code: 'rpc_failed' } });
    expect(calls).toHaveLength(2);
  });

  test('returns results without their details after that time', async () => {
    fakeBackend({ [SEARCH]: () => [{ user_id: 'ann' }], [ENRICHMENT]: silence });
    // The rows arrive at once, so the 15 seconds are spent on the details alone. The extra 100 ms
    // let the search finish after that deadline.
    expect(await searchFor(15_100)).toMatchObject({ items: [{ coachId: 'ann' }] });
  });
});

// The text 'many' cannot be read as a number, so the single row gives a total of 1.
test('counts the rows itself when the server returns no valid total', async () => {
  fakeBackend({ [SEARCH]: () => [{ user_id: 'ann', total_count: 'many' }] });
  expect(await mobileSearchCoaches({ locale: 'en' })).toMatchObject({ total: 1 });
});
