/*
 * Tests how coachDetailApi requests a coach's page and what it makes of the response. fetchWebApi
 * is replaced by a mock, while the code between it and the tested functions really runs.
 * respondWith sets the next page, and load also fetches it and returns the coach, so most tests
 * only state the fields that matter to them.
 */
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { fetchMobileCoachCertificateImageUrls, mobileGetCoachDetail } from './coachDetailApi';

// The other exports of the module stay real, because only the request itself is to be replaced.
jest.mock('@/runtime/network/webApiClient', () => ({
  ...jest.requireActual<object>('@/runtime/network/webApiClient'),
  fetchWebApi: jest.fn(),
}));
const server = jest.mocked(fetchWebApi);

/**
 * Must be a valid id in lower case: an invalid one is refused before any request, and the
 * upper-case variant below must differ from it.
 */
const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';
const PAGE = { coachId: ID, publicName: 'Ann' };

function respondWith(page: object) {
  server.mockResolvedValue({ ok: true, data: { ...PAGE, ...page } });
}

/**
 * Throws when no coach comes back, so the tests can read its fields without checking for null, and
 * a rejected page fails with a clear message.
 */
async function load(page: object, search?: Parameters<typeof mobileGetCoachDetail>[2]) {
  respondWith(page);
  const { coach } = await mobileGetCoachDetail(ID, 'en', search);
  if (!coach) throw new Error('No coach came back.');
  return coach;
}

// A single date is left out entirely, so the second request has the same path as a search without
// dates.
test('requests the page with the searched dates, if both are known', async () => {
  await load({}, { dateStart: '2026-12-20', dateEnd: '2026-12-22' });
  await load({}, { dateStart: '2026-12-20' });
  const path = `/api/coaches/${ID}?locale=en&reviewPage=1&reviewPageSize=6`;
  expect(server.mock.calls.map(([requested]) => requested)).toEqual([
    `${path}&dateStart=2026-12-20&dateEnd=2026-12-22`,
    path,
  ]);
});

// The first id fails validation. The upper-case one passes it, but the page names the lower-case
// id, and the comparison is exact. The last page belongs to the coach, but its name is blank after
// trimming.
test.each([
  ['no-uuid', {}, { coach: null, error: { code: 'invalid_search_query' } }],
  [ID.toUpperCase(), {}, { coach: null, error: { code: 'query_failed' } }],
  [ID, { publicName: ' ' }, { coach: null, error: { code: 'query_failed' } }],
])('returns no coach for the id %s and the page %j', async (id, page, result) => {
  respondWith(page);
  expect(await mobileGetCoachDetail(id, 'en')).toMatchObject(result);
});

// A 404 means that there is no public page, which is not an error. Other failures are read as an
// empty page, whose missing coachId leads to 'query_failed'.
test.each([
  [404, undefined],
  [503, 'query_failed'],
])('returns no coach for the status %d, with the error %s', async (status, code) => {
  server.mockResolvedValue({ ok: false, status, error: 'request_failed', failure: 'server' });
  const { coach, error } = await mobileGetCoachDetail(ID, 'en');
  expect([coach, error?.code]).toEqual([null, code]);
});

/**
 * The group price applies to 2 to 4 riders, so 3 riders fit and 5 do not.
 */
const group = { groupPriceMinRiders: 2, groupPriceMaxRiders: 4 };
const NISEKO = {
  id: 'niseko',
  pricingConfirmed: true,
  privatePrice: 9_000,
  groupPrice: 5_000,
  settlementCurrency: 'jpy',
  ...group,
};
const VERBIER = {
  ...NISEKO,
  id: 'verbier',
  privatePrice: 85,
  groupPrice: null,
  settlementCurrency: 'EUR',
};
/**
 * Differs from NISEKO only in the group price of 0, which must not be offered as a free lesson.
 */
const KIRORO = { ...NISEKO, id: 'kiroro', groupPrice: 0 };
const HAKUBA = { ...NISEKO, id: 'hakuba', pricingConfirmed: false };

// The last column is the private price in yen. It stays 9,000 even where the group price of 5,000
// applies, and is undefined for the resort that charges euros. The lower-case 'jpy' of the input
// comes back as 'JPY'.
test.each([
  ['the searched resort', { resortIds: ['verbier'] }, 85, 'EUR', 'private', undefined],
  ['the first resort', { resortIds: ['elsewhere'] }, 9_000, 'JPY', 'private', 9_000],
  ['a group that fits', { riders: 3 }, 5_000, 'JPY', 'group', 9_000],
  ['a group price of 0', { resortIds: ['kiroro'], riders: 3 }, 9_000, 'JPY', 'private', 9_000],
  ['a group that is too large', { riders: 5 }, 9_000, 'JPY', 'private', 9_000],
])('returns the price of %s', async (_what, search, amount, currency, kind, privatePriceJpy) => {
  const coach = await load({ supportedResorts: [NISEKO, VERBIER, HAKUBA, KIRORO] }, search);
  expect(coach).toMatchObject({ pricingPending: false, contextPrice: { amount, currency, kind } });
  expect(coach.privatePriceJpy).toBe(privatePriceJpy);
});

// The confirmed price of NISEKO comes first in the list, so falling back to the first resort would
// show a price that does not apply to the searched one.
test('returns no price for a resort without a confirmed one, even if other resorts have one', async () => {
  const coach = await load({ supportedResorts: [NISEKO, HAKUBA] }, { resortIds: ['hakuba'] });
  expect(coach.pricingPending).toBe(true);
  expect(coach.contextPrice).toBeUndefined();
  expect(coach.displayPrivateHourly).toBeUndefined();
});

test('sorts and counts certifications', async () => {
  const display = (sport: string, levelKey: string, org: string) => ({
    displayKey: org,
    display: { sport, levelKey, org, matched: true },
  });
  const { certifications, certificationGroups, trustSummary } = await load({
    certificates: [
      display('snowboard', 'level_3', 'AASI'),
      { displayKey: 'without a display' },
      display('ski', 'level_1', 'BASI'),
      display('ski', 'level_2', 'CSIA'),
      display('ski', 'level_2', 'SIA'),
    ],
  });
  // Ski comes before snowboard, even though the snowboard certificate has the highest level, and
  // within ski level 2 comes before level 1. The certificate without a display is left out, hence
  // the count of 4 below.
  expect(certifications.map(({ org }) => org)).toEqual(['CSIA', 'SIA', 'BASI', 'AASI']);
  expect(certificationGroups.snowboard).toEqual([certifications[3]]);
  expect(trustSummary).toMatchObject({
    verifiedCertificateCount: 4,
    levelCounts: { level_1: 1, level_2: 2, level_3: 1 },
    topCertification: { org: 'CSIA' },
  });
});

// The uploads differ in their file extension, which decides between image and video even in upper
// case and with a query after it. Item 4 uses the short form of a YouTube link and is expected to
// be dropped.
test('shows pictures and videos of accepted addresses only', async () => {
  const folder = `https://media.example/storage/v1/object/sign/coach-onboarding/${ID}`;
  const watch = 'https://www.youtube.com/watch?v=dQw4w9WgXcQ';
  const { media } = await load({
    videos: [
      { id: 1, sourceType: 'upload', sourceUrl: `${folder}/a.PNG?token=t` },
      { id: 2, sourceType: 'upload', sourceUrl: `${folder}/b.mp4?token=t`, thumbnailUrl: '/b.png' },
      { id: 3, sourceType: 'youtube', sourceUrl: watch },
      { id: 4, sourceType: 'youtube', sourceUrl: 'https://youtu.be/dQw4w9WgXcQ' },
      {
        id: 5,
        sourceType: 'bilibili',
        sourceUrl: 'https://www.bilibili.com/video/BV1a2b3c',
        thumbnailUrl: 'https://i0.hdslb.com/bfs/archive/a.jpg',
      },
    ],
  });
  // An image serves as its own thumbnail, and the YouTube thumbnail is derived from the video's
  // id. The relative thumbnail of item 2 is discarded, but its video stays.
  expect(media.map(({ id, kind, thumbnailUrl }) => [id, kind, thumbnailUrl])).toEqual([
    ['1', 'image', `${folder}/a.PNG?token=t`],
    ['2', 'video', undefined],
    ['3', 'video', 'https://i.ytimg.com/vi/dQw4w9WgXcQ/hqdefault.jpg'],
    ['5', 'video', 'https://i0.hdslb.com/bfs/archive/a.jpg'],
  ]);
});

test('summarizes the reviews', async () => {
  const { reviewsSummary } = await load({
    reviewTotal: 7,
    avgRating: 4.9,
    sidebarDimensionAverages: { safety: '9.5', communication: 11, interesting: null },
    reviews: [{ id: 'r', overallScore: 9, studentAvatarUrl: '/s.png', coachReply: null }],
  });
  // Numbers sent as text are converted, and a null average becomes 0. The total of 7 is more than
  // the six reviews requested per page, so there are more to load.
  expect(reviewsSummary).toMatchObject({
    total: 7,
    average: 4.9,
    dimensionAverages: { safety: 9.5, interesting: 0 },
    hasMore: true,
    recent: [{ overallScore: 9, studentAvatarUrl: expect.stringMatching(/^http.*\/s\.png$/) }],
  });
  expect(reviewsSummary.recent[0]?.coachReply).toBeUndefined();
});

// The second certificate has no file address and therefore gets no entry. The numeric id 7 becomes
// the text key '7'.
test('gives up on certificate pictures after six seconds', async () => {
  const certificates = [{ id: 7, fileUrl: 'https://media.example/7' }, { id: 8 }];
  server.mockResolvedValue({ ok: true, data: { certificates } });
  expect([...(await fetchMobileCoachCertificateImageUrls(ID))]).toEqual([
    ['7', 'https://media.example/7'],
  ]);

  jest.useFakeTimers();
  // A promise that never settles leaves the deadline as the only way for the request to end.
  server.mockReturnValue(new Promise(() => undefined));
  // Not awaited yet, because the fake clock must first be moved to the deadline; awaiting here
  // would hang.
  const pictures = fetchMobileCoachCertificateImageUrls(ID);
  await jest.advanceTimersByTimeAsync(6_000);
  expect((await pictures).size).toBe(0);
});
