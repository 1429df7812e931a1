/*
 * Checks how the version decision falls back from the server's policy to the stored one, and from
 * there to the build channel, with `fetch` mocked. The steps of the first test depend on their
 * order, because each accepted policy is stored for the next ones.
 */
import { keyValueStore } from '@/platform/keyValueStore';

import { allowsUnavailableVersionCheck, loadMinimumVersionDecision } from './releasePolicy';

const server = jest.spyOn(globalThis, 'fetch');

const decide = (channel?: string) =>
  loadMinimumVersionDecision('android', '1.0.0', {
    allowUnavailable: allowsUnavailableVersionCheck(channel),
    locale: 'en',
  });

const answers = (body: unknown, status = 200) =>
  server.mockImplementation(async () => Response.json(body, { status }));

test('decides by the newest policy that can be had, else by the channel of the build', async () => {
  answers({}, 404);
  expect(await decide()).toEqual({ kind: 'configuration_error' });
  expect(await decide('apk-test')).toEqual({ kind: 'allowed' });

  answers({ enforce: false, releaseStage: 'pre_market' });
  expect(await decide()).toEqual({ kind: 'allowed' });
  // An array is not accepted as a policy, so the stored 'pre_market' one decides.
  answers([]);
  expect(await decide()).toEqual({ kind: 'allowed' });

  answers({ enforce: false, releaseStage: 'released' });
  expect(await decide()).toEqual({ kind: 'configuration_error' });
  // The stored 'released' policy outranks the channel, so 'apk-test' no longer helps.
  answers({}, 404);
  expect(await decide('apk-test')).toEqual({ kind: 'configuration_error' });
});

test('does not wait for an answer that never ends', async () => {
  jest.useFakeTimers();
  const { setItem } = keyValueStore;
  await setItem(
    'tarnova.mobile-release-policy.v2',
    '{"enforce":false,"releaseStage":"pre_market"}',
  );
  // The body never closes, so only a deadline can end the wait.
  server.mockImplementation(async () => new Response(new ReadableStream()));
  const decision = decide();
  await jest.advanceTimersByTimeAsync(9_000);
  expect(await decision).toEqual({ kind: 'allowed' });
  jest.useRealTimers();
});
