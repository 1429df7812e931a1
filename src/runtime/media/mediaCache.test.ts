import '@/testing/cacheStorage';

import { files } from '@/platform/files/files';

import type * as MediaCache from './mediaCache';

const ORIGIN = 'https://tarnova.example';
const FOLDER = 'file:///cache/release068-media-v1/';

// The browser's file storage outlives what the tests below call a process.
jest.mock('@/platform/files/files', () => jest.requireActual('@/platform/files/files.web'));
jest.mock('../config/mobileEnv', () => ({ env: { webBaseUrl: 'https://tarnova.example' } }));

/** The server's response for each picture's path; all other paths get a 404. */
const served = new Map<string, string>();
const requests: string[] = [];
const pictureUrl = (name: string) =>
  `${ORIGIN}/api/public/media/${name}?v=00000000-0000-4000-8000-000000000000`;

async function respond(input: RequestInfo | URL) {
  const url = new URL(String(input));
  requests.push(url.href);
  const body = served.get(url.pathname.slice('/api/public/media/'.length));
  return new Response(body ?? '', { status: body === undefined ? 404 : 200 });
}

let cache: typeof MediaCache;
function startProcess() {
  jest.isolateModules(() => {
    cache = jest.requireActual('./mediaCache');
  });
  // The modules of the new process have installed their own `fetch`.
  jest.spyOn(globalThis, 'fetch').mockImplementation(respond);
}

const resolve = (name: string) => cache.resolveMobileMediaUri(pictureUrl(name), 'avatar');
const cachedNames = async () => (await files.list(FOLDER)).map(({ name }) => name);

beforeEach(() => {
  served.clear();
  requests.length = 0;
  startProcess();
});

afterEach(async () => {
  jest.restoreAllMocks();
  await files.remove('file:///cache/');
});

test('a picture is downloaded once, for all callers and for later processes', async () => {
  served.set('a', 'picture');
  const [first, second] = await Promise.all([resolve('a'), resolve('a')]);
  expect(first).toMatch(/^blob:/);
  expect(second).toBe(first);
  cache.clearMobileMediaMemoryCache();
  await resolve('a');
  startProcess();
  await resolve('a');
  expect(requests).toEqual([`${pictureUrl('a')}&variant=avatar&dpr=1`]);
  expect(await cachedNames()).toEqual([expect.stringMatching(/^[\da-f]{64}\.webp$/)]);
});

test('a picture whose file was deleted is downloaded again', async () => {
  served.set('a', 'picture');
  await resolve('a');
  await files.remove(FOLDER);
  await resolve('a');
  expect(requests).toHaveLength(2);
  expect(await cachedNames()).toHaveLength(1);
});

test.each([
  ['40,960 bytes', 'x'.repeat(40_960), undefined],
  ['40,961 bytes', 'x'.repeat(40_961), 'MEDIA_VARIANT_BUDGET_EXCEEDED:avatar'],
  ['nothing', '', 'MEDIA_VARIANT_BUDGET_EXCEEDED:avatar'],
  ['a 404', undefined, '404'],
])('an avatar of %s', async (_name, body, failure) => {
  if (body !== undefined) served.set('a', body);
  const result = resolve('a');
  if (failure) await expect(result).rejects.toThrow(failure);
  else await result;
  expect(await cachedNames()).toHaveLength(failure ? 0 : 1);
});

test('unfinished downloads of an earlier process are deleted, and those of this one end', async () => {
  served.set('a', 'picture').set('slow', 'picture');
  await files.createFolder(FOLDER);
  await files.writeText(`${FOLDER}torn.part`, 'pic');
  const download = files.download;
  let finish = () => {};
  const finished = new Promise<void>((resolve) => (finish = resolve));
  jest.spyOn(files, 'download').mockImplementationOnce(async (url, uri) => {
    const size = await download(url, uri);
    await finished;
    return size;
  });
  const slow = resolve('slow');
  await resolve('a');
  await cache.pruneMediaCache();
  expect(await cachedNames()).not.toContain('torn.part');
  finish();
  await slow;
  expect(await cachedNames()).toHaveLength(2);
});

test('keeps the 128 newest pictures when the app is left', async () => {
  let now = 0;
  jest.spyOn(Date, 'now').mockImplementation(() => ++now);
  for (let index = 0; index < 129; index += 1) {
    served.set(`${index}`, 'picture');
    await resolve(`${index}`);
  }
  await cache.pruneMediaCache();
  expect(await cachedNames()).toHaveLength(128);
  await resolve('128');
  expect(requests).toHaveLength(129);
  await resolve('0');
  expect(requests).toHaveLength(130);
});

test('private, unsent and foreign pictures keep their own URL', async () => {
  const url = pictureUrl('a');
  await expect(cache.resolveMobileMediaUri(url, 'avatar', 'private')).resolves.toBe(url);
  await expect(cache.resolveMobileMediaUri(url, 'avatar', 'transient')).resolves.toBe(url);
  const flag = 'https://other.example/flag.png';
  await expect(cache.resolveMobileMediaUri(flag, 'avatar')).resolves.toBe(flag);
  expect(requests).toEqual([]);
});
