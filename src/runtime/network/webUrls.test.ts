import { buildWebUrl, resolveWebAssetUrl } from './webUrls';

jest.mock('@/runtime/config/mobileEnv', () => ({
  env: { webBaseUrl: 'https://tarnova.example//' },
}));

it.each([
  [undefined, ''],
  ['  ', ''],
  ['media/1.jpg', 'https://tarnova.example/media/1.jpg'],
  [' /media/1.jpg ', 'https://tarnova.example/media/1.jpg'],
  ['/img/avatars/skier-03.svg?v=2', 'https://tarnova.example/img/avatars/skier-03.png?v=2'],
  ['/img/avatars/skier-07.svg', 'https://tarnova.example/img/avatars/skier-07.svg'],
  ['HTTPS://cdn.example/a.png', 'HTTPS://cdn.example/a.png'],
  ['https://cdn.example/img/avatars/Skier-01.SVG', 'https://cdn.example/img/avatars/Skier-01.png'],
  ['data:image/png;base64,AA', 'data:image/png;base64,AA'],
  ['file:///photo.jpg', 'file:///photo.jpg'],
])('resolves the asset %j to %j', (value, url) => {
  expect(resolveWebAssetUrl(value)).toBe(url);
});

it('joins a path to the origin with one slash', () => {
  expect(buildWebUrl('app')).toBe('https://tarnova.example/app');
});
