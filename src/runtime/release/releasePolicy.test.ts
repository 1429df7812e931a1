import { keyValueStore } from '@/platform/keyValueStore';

import { allowsUnavailableVersionCheck, loadMinimumVersionDecision } from './releasePolicy';

const server = jest.spyOn(globalThis, 'fetch');

const decide = (channel?: string) =>
  loadMinimumVersionDecision('android', '1.0.0', {
    allowUnavailable: allowsUnavailableVersionCheck(channel),
    locale: 'en',
  });

const respondWith = (body: unknown, status = 200) =>
  server.mockImplementation(async () => Response.json(body, { status }));

test('decides by the newest available policy, else by the channel of the build', async () => {
  respondWith({}, 404);
  expect(await decide()).toEqual({ kind: 'configuration_error' });
  expect(await decide('apk-test')).toEqual({ kind: 'allowed' });

  respondWith({ enforce: false, releaseStage: 'pre_market' });
  expect(await decide()).toEqual({ kind: 'allowed' });
  respondWith([]);
  expect(await decide()).toEqual({ kind: 'allowed' });

  respondWith({ enforce: false, releaseStage: 'released' });
  expect(await decide()).toEqual({ kind: 'configuration_error' });
  respondWith({}, 404);
  expect(await decide('apk-test')).toEqual({ kind: 'configuration_error' });
});

test('does not wait for a response that never ends', async () => {
  jest.useFakeTimers();
  const { setItem } = keyValueStore;
  await setItem(
    'tarnova.mobile-release-policy.v2',
    '{"enforce":false,"releaseStage":"pre_market"}',
  );
  server.mockImplementation(async () => new Response(new ReadableStream()));
  const decision = decide();
  await jest.advanceTimersByTimeAsync(9_000);
  expect(await decision).toEqual({ kind: 'allowed' });
  jest.useRealTimers();
});
