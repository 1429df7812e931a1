import { keyValueStore } from '@/platform/keyValueStore';

import { allowsUnavailableVersionCheck, loadMinimumVersionDecision } from './releasePolicy';

const server = jest.spyOn(globalThis, 'fetch');

const onNewer = jest.fn();

const decide = (channel?: string) =>
  loadMinimumVersionDecision('android', '1.0.0', {
    allowUnavailable: allowsUnavailableVersionCheck(channel),
    locale: 'en',
    onNewer,
  });

const respondWith = (body: unknown, status = 200) =>
  server.mockImplementation(async () => Response.json(body, { status }));

test('decides by the newest available policy, else by the channel of the build', async () => {
  respondWith({}, 404);
  expect(await decide()).toEqual({ kind: 'configuration_error' });
  expect(await decide('apk-test')).toEqual({ kind: 'allowed' });

  respondWith({ enforce: false, releaseStage: 'pre_market' });
  expect(await decide()).toEqual({ kind: 'allowed' });
  for (const noPolicy of [[], {}, { ok: false, error: 'internal_error' }]) {
    respondWith(noPolicy);
    expect(await decide()).toEqual({ kind: 'allowed' });
  }

  respondWith({ enforce: false, releaseStage: 'released' });
  expect(await decide()).toEqual({ kind: 'configuration_error' });
  respondWith({}, 404);
  expect(await decide('apk-test')).toEqual({ kind: 'configuration_error' });
});

describe('on a slow connection', () => {
  const preMarket = { enforce: false, releaseStage: 'pre_market' };
  const storeUrl = 'https://play.google.com/store/apps/details?id=com.tarnova.app';
  const android = { storeUrl, minimumVersion: '2.0.0' };
  const outdated = { enforce: true, releaseStage: 'released', android };

  const store = (policy: object) =>
    keyValueStore.setItem('tarnova.mobile-release-policy.v2', JSON.stringify(policy));
  const respondAfter = (ms: number, policy: object) =>
    server.mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, ms));
      return Response.json(policy);
    });

  beforeEach(() => {
    jest.useFakeTimers();
    onNewer.mockClear();
  });
  afterEach(() => jest.useRealTimers());

  test('a version that the last policy lets in starts soon, and the newer policy still counts', async () => {
    await store(preMarket);
    respondAfter(4_000, outdated);
    const decision = decide();
    await jest.advanceTimersByTimeAsync(1_500);
    expect(await decision).toEqual({ kind: 'allowed' });
    expect(onNewer).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(2_500);
    expect(onNewer).toHaveBeenCalledWith(expect.objectContaining({ kind: 'update_required' }));
  });

  test.each([
    ['no policy is known', {}],
    ['the last policy refuses the version', outdated],
  ])('the start waits for the newest policy while %s', async (_, last) => {
    await store(last);
    respondAfter(9_000, preMarket);
    const decision = decide();
    await jest.advanceTimersByTimeAsync(15_000);
    expect(await decision).toEqual({ kind: 'allowed' });
  });

  test('no response is waited for in vain', async () => {
    await store(outdated);
    server.mockImplementation(async () => new Response(new ReadableStream()));
    const decision = decide();
    await jest.advanceTimersByTimeAsync(16_000);
    expect(await decision).toMatchObject({ kind: 'update_required' });
  });
});
