import { BoundedMediaCache } from './BoundedMediaCache';

const gone = new Set<string>();
const makeCache = (capacity = 2) =>
  new BoundedMediaCache<string>(capacity, 1000, async (value) => !gone.has(value));

beforeEach(() => {
  gone.clear();
  jest.useFakeTimers({ now: 0 });
});
afterEach(() => jest.useRealTimers());

test('callers at the same time share one load, and a failure is not remembered', async () => {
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

test('loads again what has expired, was cleared or is gone', async () => {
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

test('a load that was running when the cache was cleared is still remembered', async () => {
  const cache = makeCache();
  const running = cache.getOrLoad('a', async () => 'first');
  cache.clear();
  await running;
  await expect(cache.getOrLoad('a', async () => 'second')).resolves.toBe('first');
});

test('lets go of the entry that was asked for longest ago, and of equals the first', async () => {
  const cache = makeCache();
  const load = (key: string) => cache.getOrLoad(key, async () => `new ${key}`);
  const remembered = async (key: string) => {
    let isRemembered = true;
    await cache.getOrLoad(key, async () => {
      isRemembered = false;
      return key;
    });
    return isRemembered;
  };
  await load('a');
  await load('b');
  jest.setSystemTime(1);
  await load('a');
  await load('c');
  expect(await remembered('a')).toBe(true);
  expect(await remembered('c')).toBe(true);
  expect(await remembered('b')).toBe(false);
  expect(await remembered('a')).toBe(false);
});
