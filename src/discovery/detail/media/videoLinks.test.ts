/*
 * Checks how links are reduced to video ids, how a platform is chosen, and which addresses the
 * embedded players get and may open. The functions build on each other: the ids decide the
 * platform when the source type does not, and they also go into the embed addresses.
 */
import {
  bilibiliVideoId,
  getBilibiliEmbedUrl,
  getYouTubeEmbedUrl,
  isTrustedEmbeddedNavigation,
  videoPlatform,
  youtubeVideoId,
} from './videoLinks';

// Jest hoists this mock above the imports, which matters because the embed origin is computed from
// `webBaseUrl` as the module loads. The trailing slash is there to be stripped.
jest.mock('@/runtime/config/mobileEnv', () => ({
  env: { webBaseUrl: 'https://tarnova.example/' },
}));

// An id needs at least six characters, so `abcdef` passes and `abcde` does not. In the `embed` row
// the short `v` parameter is passed over and the id in the path is used.
test.each([
  ['https://youtu.be/abcdef/more', 'abcdef'],
  ['https://youtu.be/abcde', undefined],
  ['https://www.youtube.com/watch?v=abc_-123&t=4', 'abc_-123'],
  ['https://m.youtube.com/shorts/abcdef1?feature=share', 'abcdef1'],
  ['https://youtube.com/embed/abcdefghijk?v=abcde', 'abcdefghijk'],
  ['https://www.youtube.com/watch?v=abcde', undefined],
  ['https://www.youtube.com/live/abcdefghijk', undefined],
  ['https://music.youtube.com/watch?v=abcdefghijk', undefined],
  ['http://www.youtube.com/watch?v=abcdefghijk', undefined],
  ['https://www.youtube.com:8443/watch?v=abcdefghijk', undefined],
  ['https://me@www.youtube.com/watch?v=abcdefghijk', undefined],
  ['watch?v=abcdefghijk', undefined],
])('YouTube: the id in %s is %s', (link, id) => {
  expect(youtubeVideoId(link)).toBe(id);
});

// Matching ignores case, but the id is returned as written. Only a single slash may follow it, so
// `av123/4` has no id.
test.each([
  ['https://bilibili.com/video/BV1a2b3c/', { bvid: 'BV1a2b3c' }],
  ['https://m.bilibili.com/VIDEO/bv1a2b3c', { bvid: 'bv1a2b3c' }],
  ['https://www.bilibili.com/video/av123?p=2', { aid: '123' }],
  ['https://www.bilibili.com/video/av123/4', undefined],
  ['https://b23.tv/video/BV1a2b3c', undefined],
])('Bilibili: the id in %s is %j', (link, id) => {
  expect(bilibiliVideoId(link)).toEqual(id);
});

test('prefers the source type from the server to the one in the link', () => {
  const link = 'https://youtu.be/abcdef';
  expect(videoPlatform(link, 'BiliBili')).toBe('bilibili');
  expect(videoPlatform(link, 'upload')).toBe('youtube');
  expect(videoPlatform('https://www.bilibili.com/video/av1')).toBe('bilibili');
  expect(videoPlatform('https://tarnova.example/lesson.mp4', 'upload')).toBe('other');
});

test('embeds players with their settings in a fixed order', () => {
  // URLSearchParams escapes the colon and slashes as encodeURIComponent does, giving
  // `https%3A%2F%2Ftarnova.example`.
  const origin = encodeURIComponent('https://tarnova.example');
  expect(getYouTubeEmbedUrl('https://youtu.be/abcdef', true)).toBe(
    `https://www.youtube.com/embed/abcdef?playsinline=1&autoplay=1&controls=1&rel=0&enablejsapi=1&origin=${origin}&widget_referrer=${origin}`,
  );
  // Without the second argument, autoplay is off.
  expect(getBilibiliEmbedUrl('https://www.bilibili.com/video/av12')).toBe(
    'https://player.bilibili.com/player.html?high_quality=1&danmaku=0&autoplay=0&page=1&aid=12',
  );
  expect(getYouTubeEmbedUrl('https://tarnova.example')).toBeUndefined();
  expect(getBilibiliEmbedUrl('https://tarnova.example')).toBeUndefined();
});

test.each([
  ['about:blank', true],
  ['https://tarnova.example/any', true],
  ['https://WWW.youtube.com/embed/abcdef', true],
  ['https://player.bilibili.com/player.html', true],
  ['https://m.youtube.com/watch?v=abcdef', false],
  ['https://www.youtube.com.evil.example/', false],
  ['http://www.youtube.com/', false],
  ['about:srcdoc', false],
])('an embedded player may open %s: %s', (address, isTrusted) => {
  expect(isTrustedEmbeddedNavigation(address)).toBe(isTrusted);
});
