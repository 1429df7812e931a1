import {
  isVersionedPublicMedia,
  resolveMobileMediaSource,
  selectMobileMediaRequest,
  withMobileMediaVariant,
} from './mediaSource';

const ORIGIN = 'https://tarnova.example';
const VERSION = '0a1b2c3d-0000-4000-8000-00000000000F';
const PICTURE = `/api/public/media/coach/1.webp?v=${VERSION}`;

test.each([
  [undefined, ''],
  ['  ', ''],
  ['/a.png', `${ORIGIN}/a.png`],
  [' a.png ', `${ORIGIN}/a.png`],
  ['HTTPS://other.example/a.png', 'HTTPS://other.example/a.png'],
  ['data:image/png;base64,AA', 'data:image/png;base64,AA'],
  ['file:///cache/a.jpg', 'file:///cache/a.jpg'],
  ['blob:https://tarnova.example/1', 'blob:https://tarnova.example/1'],
  ['/img/avatars/skier-04.SVG?x=1', `${ORIGIN}/img/avatars/skier-04.png?x=1`],
  ['/img/avatars/skier-07.svg', `${ORIGIN}/img/avatars/skier-07.svg`],
])('resolves %p to %p', (uri, expected) => {
  expect(resolveMobileMediaSource(uri, `${ORIGIN}//`)).toBe(expected);
});

test.each([
  ['a relative path', PICTURE, true],
  ['an absolute URL', `${ORIGIN}${PICTURE}`, true],
  ['an unrelated parameter', `${PICTURE}&design=1`, true],
  ['a signed URL', `${PICTURE}&Sig=1`, false],
  ['an expiring URL', `/api/public/media/a?expires=9&v=${VERSION}`, false],
  ['a short version', PICTURE.slice(0, -1), false],
  ['no version', '/api/public/media/a', false],
  ['a path that leads elsewhere', `/api/public/media/../../me?v=${VERSION}`, false],
  ['an encoded path that leads elsewhere', `/api/public/media/%2E./me?v=${VERSION}`, false],
  ['a version among others', `/api/public/media/a?b=1&v=${VERSION}#top`, true],
  ['another path', `/api/private/media/a?v=${VERSION}`, false],
  ['another host', `https://other.example${PICTURE}`, false],
  ['plain http', `http://tarnova.example${PICTURE}`, false],
  ['an invalid URL', 'https://', false],
])('a picture with %s can be cached: %p', (_name, url, expected) => {
  expect(isVersionedPublicMedia(url, ORIGIN)).toBe(expected);
});

test('nothing can be cached without a web origin', () => {
  expect(isVersionedPublicMedia(`${ORIGIN}${PICTURE}`, '')).toBe(false);
});

test('the variant replaces the one that the URL already names', () => {
  const url = `${ORIGIN}${PICTURE}&variant=hero&dpr=3`;
  expect(withMobileMediaVariant(url, 'avatar', 2)).toBe(`${ORIGIN}${PICTURE}&variant=avatar&dpr=2`);
  expect(withMobileMediaVariant(PICTURE, 'avatar')).toBe(PICTURE);
  expect(withMobileMediaVariant(`${ORIGIN}/flag.png`, 'avatar')).toBe(`${ORIGIN}/flag.png`);
});

test.each([
  ['avatar', 48, 3, 2],
  ['avatar', 24.2, 1, 1],
  ['thumbnail', 343, 2.75, 2],
  ['hero', undefined, 2.625, 3],
  ['avatar', 500, 4, 3],
  ['avatar', 0, 0.5, 1],
] as const)(
  'a %s shown %p wide at pixel ratio %p requests dpr %p',
  (variant, width, ratio, dpr) => {
    expect(selectMobileMediaRequest(variant, width, ratio)).toEqual({ dpr });
  },
);
