/*
 * Tests the loading of review pages and the reporting of a review against a mocked fetchWebApi.
 * The tables pair a server response with the result expected from it, including a device that is
 * offline.
 */
import { fetchWebApi, type WebApiResult } from '@/runtime/network/webApiClient';

import { fetchMobileCoachReviewsPage, reportMobileReview } from './coachReviewsApi';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
const server = jest.mocked(fetchWebApi);

const OFFLINE: WebApiResult = {
  ok: false,
  status: 0,
  error: 'network_offline',
  failure: 'offline',
};

// Page 2 of 6 reviews ends at 12, so one of the 13 is left; page 3 would reach 18. Without a
// response, the requested page number and size are kept and the total is 0.
test.each([
  [
    { reviewPage: 2, reviewTotal: 13 },
    { page: 2, pageSize: 6, total: 13, hasMore: true },
  ],
  [
    { reviewPage: 3, reviewTotal: 13 },
    { page: 3, pageSize: 6, total: 13, hasMore: false },
  ],
  [undefined, { reviews: [], page: 2, pageSize: 6, total: 0, hasMore: false }],
])('reads the response %j as the page %j', async (data, page) => {
  server.mockResolvedValue(data ? { ok: true, data } : OFFLINE);
  expect(await fetchMobileCoachReviewsPage('ann', 'en', 2)).toMatchObject(page);
});

// A response can arrive successfully and still carry `ok: false` in its body. That counts as a
// failure, with a general error code if the body names none.
test.each<[WebApiResult, object]>([
  [{ ok: true, data: { ok: true } }, { ok: true }],
  [
    { ok: true, data: { ok: false } },
    { ok: false, error: 'request_failed' },
  ],
  [
    { ok: true, data: { ok: false, error: 'ALREADY' } },
    { ok: false, error: 'ALREADY' },
  ],
  [OFFLINE, { ok: false, error: 'network_offline' }],
])('handles the response %j to a report', async (response, result) => {
  server.mockResolvedValue(response);
  expect(await reportMobileReview('a/b', 'spam')).toMatchObject(result);
  // The slash in the id must be encoded, or it would split the path into a different one.
  const [path, request] = server.mock.lastCall ?? [];
  expect([path, request?.body]).toEqual([
    '/api/mobile/reviews/a%2Fb/report',
    '{"reasonCode":"spam"}',
  ]);
});
