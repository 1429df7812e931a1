/*
 * Tests that photo uploads never put two photos in the same slot: during a running upload, during
 * a slow reload and after a failed one. The real `ProfileStudio` runs against a fake server, whose
 * `slots` array receives the slot of each upload request and is what the next profile load
 * returns.
 */
import { files } from '@/platform/files/files';
import { photoPicker } from '@/platform/media/photoPicker';
import { fetchWebApi, type WebApiResult } from '@/runtime/network/webApiClient';
import { inEnglish } from '@/testing/testTexts';

import { ProfileStudio } from '../studio/ProfileStudio';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const PHOTO = { uri: 'file:///a.jpg', mimeType: 'image/jpeg' };
const LOST = { ok: false, status: 0, error: 'network_timeout', failure: 'timeout' } as const;
const pick = jest.spyOn(photoPicker, 'pick');

const ui = { t: inEnglish, locale: () => 'en' as const, show: jest.fn(), ask: jest.fn() };
/** The slots of the photos on the profile, in the order in which they were added. */
let slots: number[];
let coachUserId: string;

/**
 * The outer `ok` is the result of the client, the inner one belongs to the body of the response.
 */
const respond = (data: object): WebApiResult => ({ ok: true, data: { ok: true, data } });

async function loadProfile() {
  // Slot 2 becomes `gallery_2`, from which the code under test works out which slots are taken.
  const media = slots.map((slot) => ({ video_type: `gallery_${slot}` }));
  return respond({ coachUserId, gate: 'approved', media });
}
const load = jest.fn(loadProfile);

async function openPhotos() {
  const studio = new ProfileStudio(ui);
  await studio.load();
  return studio.photos;
}

/** Returns a promise that resolves when `end` is called. */
function pause() {
  // The promise runs its callback at once, so `end` is already the real resolver when it is
  // returned.
  let end: () => void = () => undefined;
  const ended = new Promise<void>((resolve) => (end = resolve));
  return { ended, end };
}

beforeEach(() => {
  // The progress and the uploading slots live in the module and are not reset here, so each test
  // must let its uploads finish.
  slots = [];
  coachUserId = 'noah';
  load.mockImplementation(loadProfile);
  ui.show.mockReset();
  jest.mocked(fetchWebApi).mockImplementation(async (_, request) => {
    // Requests without a method load the profile. The others are uploads, and just those with a
    // slot in the body fill one.
    if (!request?.method) return load();
    const { slot } = JSON.parse(String(request.body));
    if (slot) slots.push(slot);
    return respond({ id: 'a', signedUrl: 'https://storage.example/a' });
  });
  jest.spyOn(files, 'info').mockResolvedValue({ isFolder: false, size: 900 });
  jest.spyOn(files, 'upload').mockResolvedValue(200);
  pick.mockResolvedValue([PHOTO]);
});

test('a running upload is shown on each new page, and no other can start until it ends', async () => {
  const { ended, end } = pause();
  jest.mocked(files.upload).mockImplementation(() => ended.then(() => 200));
  const photos = await openPhotos();
  const uploads = [photos.pickMedia('gallery')];
  // Lets the pending promises run, so that the upload has started and waits for `end`.
  await new Promise(setImmediate);
  const later = await openPhotos();
  expect(later.state.read().run).toMatchObject({ kind: 'gallery', finished: 0, count: 1 });
  uploads.push(later.pickMedia('gallery'));
  await new Promise(setImmediate);
  end();
  await Promise.all(uploads);
  expect(later.state.read().run).toBeUndefined();
  // The second call was ignored, as an upload was running. This third one gets slot 2, which shows
  // that uploads are possible again.
  await photos.pickMedia('gallery');
  expect(slots).toEqual([1, 2]);
});

test('photos that are picked during a slow reload do not replace each other', async () => {
  const photos = await openPhotos();
  const { ended, end } = pause();
  load.mockImplementation(() => ended.then(loadProfile));
  const first = photos.pickMedia('gallery');
  await new Promise(setImmediate);
  // The first upload is still reloading and has reported no progress, so a second pick is allowed.
  // Each takes its slot after the reload, and the second must skip the first one's.
  const second = photos.pickMedia('gallery');
  await new Promise(setImmediate);
  end();
  await Promise.all([first, second]);
  expect(slots).toEqual([1, 2]);
});

test('a photo does not replace one from another device that could not be loaded', async () => {
  const photos = await openPhotos();
  // Filled after the studio loaded, so its record still lists slot 1 as free.
  slots.push(1);
  load.mockResolvedValue(LOST);
  const discard = jest.spyOn(photoPicker, 'discard');
  await photos.pickMedia('gallery');
  expect(slots).toEqual([1]);
  expect(discard).toHaveBeenCalledWith(PHOTO);
  expect(ui.show.mock.calls).toEqual([[inEnglish('coachLaunch.assetUploadFailed'), 'error']]);
});
