import { BoundedMediaCache } from './BoundedMediaCache';

const gone = new Set<string>();
const makeCache = (capacity = 2) =>
  new BoundedMediaCache<string>(capacity, 1000, async (value) => !gone.has(value));

beforeEach(() => {
  gone.clear();
  jest.useFakeTimers({ now: 0 });
});
afterEach(() => jest.useRealTimers());

test('simultaneous callers share one load, and a failure is not cached', async () => {
  const cache = makeCache();
  const loader = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue('file');
  const together = [cache.getOrLoad('a', loader), cache.getOrLoad('a', loader)];
  await expect(Promise.allSettled(together)).resolves.toMatchObject([
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
  expect(loader).toHaveBeenCalledTimes(1);

  await expect(cache.getOrLoad('a', loader)).resolves.toBe('file');
  await cache.getOrLoad('a', loader);
  expect(loader).toHaveBeenCalledTimes(2);
});

test('loads a value again when it has expired, was cleared or is gone', async () => {
  const cache = makeCache();
  const loader = jest.fn(async () => 'file');
  await cache.getOrLoad('a', loader);
  jest.setSystemTime(999);
  await cache.getOrLoad('a', loader);
  expect(loader).toHaveBeenCalledTimes(1);
  jest.setSystemTime(1000);
  await cache.getOrLoad('a', loader);
  expect(loader).toHaveBeenCalledTimes(2);
  cache.clear();
  await cache.getOrLoad('a', loader);
  expect(loader).toHaveBeenCalledTimes(3);
  gone.add('file');
  await cache.getOrLoad('a', loader);
  expect(loader).toHaveBeenCalledTimes(4);
});

test('the result of a load that was running when the cache was cleared is still cached', async () => {
  const cache = makeCache();
  const running = cache.getOrLoad('a', async () => 'first');
  cache.clear();
  await running;
  await expect(cache.getOrLoad('a', async () => 'second')).resolves.toBe('first');
});

test('evicts the least recently used entry, and the oldest one among equals', async () => {
  const cache = makeCache();
  const load = (key: string) => cache.getOrLoad(key, async () => `new ${key}`);
  const isCached = async (key: string) => {
    let hit = true;
    await cache.getOrLoad(key, async () => {
      hit = false;
      return key;
    });
    return hit;
  };
  await load('a');
  await load('b');
  jest.setSystemTime(1);
  await load('a');
  await load('c');
  expect(await isCached('a')).toBe(true);
  expect(await isCached('c')).toBe(true);
  expect(await isCached('b')).toBe(false);
  expect(await isCached('a')).toBe(false);
});
