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
])('somebody with the id %p gets %p', (id, avatar) => {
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
])('%p stands for the packaged avatar %p', (uri, position) => {
  const expected = position === undefined ? undefined : systemAvatars[position]?.image;
  expect(resolveBundledSystemAvatarSource(uri)).toBe(expected);
});

test("an earlier avatar's address stands for the default avatar of its id", () => {
  const address = `https://tarnova.example/api/public/media/legacy/avatar/${LEGACY_ID}?v=1`;
  const asDefault = resolveBundledSystemAvatarSource(defaultSystemAvatarUrl(LEGACY_ID));
  expect(resolveBundledSystemAvatarSource(address)).toBe(asDefault);
  expect(asDefault).toBeDefined();
});
