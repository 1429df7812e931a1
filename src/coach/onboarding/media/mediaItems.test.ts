/*
 * Checks the rules for photo slots and order, the search for a link in shared text, and the
 * caching of thumbnails. The file system is replaced by mocks, so the caching test looks at the
 * calls and their arguments rather than at real files.
 */
import { files } from '@/platform/files/files';

import { readCoachMediaItem } from '../../coachProfileApi';
import { cacheThumbnail, cachedThumbnailName } from './cachedThumbnail';
import { extractSharedVideoUrl } from './extractSharedVideoUrl';
import { freeSlots, photoOrderAfterMove } from './mediaItems';

// `info` finds no file, so each call has to download. `cacheFolder` must not be empty, or
// `cacheThumbnail` would return before it reaches the mocks.
jest.mock('@/platform/files/files', () => ({
  files: {
    cacheFolder: 'file:///cache/',
    info: jest.fn(async () => null),
    download: jest.fn(),
    move: jest.fn(),
    remove: jest.fn(async () => undefined),
  },
}));

/**
 * The last character of the type becomes the id: 'gallery_4' gets '4' and 'intro' gets 'o'. The
 * intro stands between two photos on purpose, to show that moving skips it.
 */
const MEDIA = ['gallery_1', 'intro', 'gallery_2', 'gallery_4'].map((type) =>
  readCoachMediaItem({ id: type.slice(-1), video_type: type }),
);

test('new photos use the free slots, and photos only change places with other photos', () => {
  expect(freeSlots(MEDIA)).toEqual([3, 5]);
  expect(photoOrderAfterMove(MEDIA, '2', -1)).toEqual(['2', '1', '4']);
  expect(photoOrderAfterMove(MEDIA, '1', -1)).toBeUndefined();
  expect(photoOrderAfterMove(MEDIA, '4', 1)).toBeUndefined();
});

// The cases cover an upper-case scheme, a quote that ends the link, closing marks that are cut
// only at the very end, and text without a scheme.
test.each([
  ['看看 HTTPS://b23.tv/a！\n谢谢', 'HTTPS://b23.tv/a'],
  ['("https://youtu.be/a")', 'https://youtu.be/a'],
  ['【https://b23.tv/a好看】。', 'https://b23.tv/a好看'],
  ['youtu.be/a', ''],
])('finds the link in %j', (text, link) => expect(extractSharedVideoUrl(text)).toBe(link));

test('a thumbnail gets its final name only after the download is complete', async () => {
  // The digits of the date are 20240305102030456, and the last twelve give 305102030456. Each of
  // the three characters in '../' becomes a hyphen, and the extension keeps its upper case.
  const item = { id: '../a', updated_at: '2024-03-05T10:20:30.456Z', source_url: 'a.PNG?b' };
  const name = cachedThumbnailName(readCoachMediaItem(item));
  expect(name).toBe('coach-gallery----a-305102030456.PNG');

  const { download, move, remove } = jest.mocked(files);
  // Only the next download fails; the second call to `cacheThumbnail` below gets the plain mock
  // and succeeds.
  download.mockRejectedValueOnce(new Error('torn'));
  expect(await cacheThumbnail(name, 'https://a.example')).toBeUndefined();
  // The temporary name has a unique suffix, so the expected value is taken from the download call
  // itself.
  expect(remove).toHaveBeenCalledWith(download.mock.lastCall?.[1]);
  expect(move).not.toHaveBeenCalled();

  expect(await cacheThumbnail(name, 'https://a.example')).toBe(`file:///cache/${name}`);
  expect(move).toHaveBeenCalledWith(expect.stringMatching(/\.part$/), `file:///cache/${name}`);
});
