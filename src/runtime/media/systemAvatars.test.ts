import {
  defaultSystemAvatarUrl,
  resolveBundledSystemAvatarSource,
  systemAvatars,
} from './systemAvatars';

const LEGACY_ID = 'ABCDEF00-0000-4000-8000-000000000000';

test.each([
  ['abc', 'skier-01'],
  ['ABC', 'skier-01'],
  ['a', 'skier-02'],
])('a user with the id %p gets %p', (id, avatar) => {
  expect(defaultSystemAvatarUrl(id)).toBe(`/img/avatars/${avatar}.svg`);
});

test.each([
  ['skier-01.png', 0],
  [' https://tarnova.example/img/avatars/SKIER-04.svg?x=1 ', 3],
  ['/img/avatars/skier-06.png#top', 5],
  ['/img/avatars/skier-07.png', undefined],
  ['/img/avatars/my-skier-01.png', undefined],
  ['/img/avatars/skier-01.png/more', undefined],
  [undefined, undefined],
])('%p resolves to the bundled avatar %p', (uri, position) => {
  const expected = position === undefined ? undefined : systemAvatars[position]?.image;
  expect(resolveBundledSystemAvatarSource(uri)).toBe(expected);
});

test('a legacy avatar URL resolves to the default avatar of its user id', () => {
  const address = `https://tarnova.example/api/public/media/legacy/avatar/${LEGACY_ID}?v=1`;
  const asDefault = resolveBundledSystemAvatarSource(defaultSystemAvatarUrl(LEGACY_ID));
  expect(resolveBundledSystemAvatarSource(address)).toBe(asDefault);
  expect(asDefault).toBeDefined();
});
