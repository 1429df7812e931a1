/*
 * Checks which preview picture a gallery item gets and how a gallery is ordered. Each case
 * overrides a few fields of a base item, an uploaded video without a thumbnail.
 */
import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { detailMediaPreviewUrl, sortCoachDetailMedia } from './gallery';

const item = (fields: Partial<CoachDetailMediaItem>): CoachDetailMediaItem => ({
  id: 'id',
  sourceUrl: 'https://tarnova.example/lesson',
  sourceType: 'upload',
  kind: 'video',
  ...fields,
});

const PICTURE = 'https://i0.hdslb.com/bfs/archive/a.jpg';
const YOUTUBE = { sourceType: 'youtube', sourceUrl: 'https://youtu.be/abcdef' };

// A blank thumbnail counts as missing: ' ' is trimmed to nothing, so the image falls back to its
// source address. A thumbnail that is refused for Bilibili gives undefined, with no further
// fallback.
test.each([
  ['its own thumbnail', { thumbnailUrl: ' https://a.example/b.jpg ' }, 'https://a.example/b.jpg'],
  ['a thumbnail of Bilibili', { sourceType: 'bilibili', thumbnailUrl: PICTURE }, PICTURE],
  [
    'no thumbnail from elsewhere for Bilibili',
    { sourceType: 'bilibili', thumbnailUrl: 'https://a.example/b.jpg' },
    undefined,
  ],
  [
    'no thumbnail with a fragment for Bilibili',
    { sourceType: 'bilibili', thumbnailUrl: `${PICTURE}#a` },
    undefined,
  ],
  ['the picture itself', { kind: 'image', thumbnailUrl: ' ' }, 'https://tarnova.example/lesson'],
  ["YouTube's picture", YOUTUBE, 'https://i.ytimg.com/vi/abcdef/hqdefault.jpg'],
  ['nothing for an uploaded video', {}, undefined],
] as const)('shows %s', (_what, fields, preview) => {
  expect(detailMediaPreviewUrl(item(fields))).toBe(preview);
});

test('pictures come first, each kind in its own order', () => {
  const media = ['video 1', 'image A', 'video 2', 'image B'].map((id) =>
    item({ id, kind: id.startsWith('image') ? 'image' : 'video' }),
  );
  const ids = (items: CoachDetailMediaItem[]) => items.map(({ id }) => id);
  expect(ids(sortCoachDetailMedia(media))).toEqual(['image A', 'image B', 'video 1', 'video 2']);
  // Sorting must work on a copy, so the caller's array keeps its order.
  expect(ids(media)).toEqual(['video 1', 'image A', 'video 2', 'image B']);
});
