/*
 * Checks that a Bilibili link is turned into an ordered list of playable addresses by two API
 * requests, the first for the video's details and the second for its files. A fake `request`
 * serves queued responses and records its calls, so the tests can inspect the addresses requested,
 * the order of the results and the error code with which a broken chain ends.
 */
import { resolveBilibiliNativeVideoSources } from './bilibiliNativeVideo';

const LINK = 'https://www.bilibili.com/video/BV1a2b3c/';
const DETAILS = { code: 0, data: { aid: 7, cid: 42 } };
/**
 * Exercises the clean-up of addresses: the main one needs trimming and appears again among the
 * backups, while the `http` one and the one with port 81 must be dropped. Two of the five remain.
 */
const FILE = {
  url: ' https://a.example/main ',
  backup_url: [
    'https://b.example/1',
    'https://a.example/main',
    'http://c.example/2',
    'https://c.example:81/3',
  ],
};

/** Fakes the responses to the two requests, in order; a number is the status of a failure. */
function server(...responses: (object | number)[]) {
  return jest.fn<Promise<Response>, Parameters<typeof fetch>>(async () => {
    // A request beyond the end of the queue gets status 500, so an unplanned extra request makes
    // the resolver reject.
    const response = responses.shift() ?? 500;
    return typeof response === 'number'
      ? new Response('', { status: response })
      : Response.json(response);
  });
}

test('finds the files of a video, the best place of each platform first', async () => {
  const request = server(DETAILS, { code: 0, data: { durl: [FILE] } });
  const sources = await resolveBilibiliNativeVideoSources(LINK, request, 'android');
  // Backups lead on Android: b/1, a/main, c/2, c:81/3, then a/main again. The filter drops both c
  // addresses and the Set keeps the first a/main.
  expect(sources.map(({ uri }) => uri)).toEqual(['https://b.example/1', 'https://a.example/main']);
  // The second request takes `cid` 42 from the first response but keeps the link's `bvid`,
  // although the details also report `aid` 7. Whole strings are compared, so the order of the
  // parameters matters.
  expect(request.mock.calls.map(([address]) => address)).toEqual([
    'https://api.bilibili.com/x/web-interface/view?bvid=BV1a2b3c',
    'https://api.bilibili.com/x/player/playurl?cid=42&qn=64&fnver=0&fnval=0&fourk=0&platform=html5&bvid=BV1a2b3c',
  ]);
  expect(sources[0]?.headers).toEqual({
    Referer: 'https://www.bilibili.com/',
    'User-Agent': expect.stringContaining('Android 14'),
  });

  // The first queue is used up, so this call needs its own. Without a platform the resolver
  // assumes `ios`, which puts the main address first.
  const again = server(DETAILS, { code: 0, data: { durl: [FILE] } });
  const [first] = await resolveBilibiliNativeVideoSources(LINK, again);
  expect(first?.uri).toBe('https://a.example/main');
});

test('requests a video by its number if the link contains one', async () => {
  // These details contain no `aid`, so the 12 in the second request must come from the link. The
  // parameter is called `aid` in the first request and `avid` in the second.
  const request = server({ code: 0, data: { cid: 42 } }, { code: 0, data: { durl: [FILE] } });
  await resolveBilibiliNativeVideoSources('https://www.bilibili.com/video/av12', request);
  expect(request.mock.calls.map(([address]) => String(address).split('?')[1])).toEqual([
    'aid=12',
    'cid=42&qn=64&fnver=0&fnval=0&fourk=0&platform=html5&avid=12',
  ]);
});

// The rows follow the chain from link to files. The short link fails before any request, hence its
// empty queue. An HTTP error gives an UNAVAILABLE code, whereas a successful response with a
// nonzero `code` or unusable content gives an INVALID one. The -404 row carries valid data to show
// that `code` alone is enough to reject it.
test.each([
  ['BILIBILI_URL_INVALID', 'https://b23.tv/abc', []],
  ['BILIBILI_METADATA_UNAVAILABLE', LINK, [412]],
  ['BILIBILI_METADATA_INVALID', LINK, [{ code: -404, data: DETAILS.data }]],
  ['BILIBILI_METADATA_INVALID', LINK, [{ code: 0, data: { aid: 7, cid: 0 } }]],
  ['BILIBILI_PLAYBACK_UNAVAILABLE', LINK, [DETAILS, 403]],
  [
    'BILIBILI_PLAYBACK_INVALID',
    LINK,
    [DETAILS, { code: 0, data: { durl: [{ url: 'http://a' }] } }],
  ],
  ['BILIBILI_PLAYBACK_INVALID', LINK, [DETAILS, { code: 1, data: { durl: [FILE] } }]],
])('fails with %s for %s when the site responds with %j', async (code, link, responses) => {
  await expect(resolveBilibiliNativeVideoSources(link, server(...responses))).rejects.toThrow(code);
});
