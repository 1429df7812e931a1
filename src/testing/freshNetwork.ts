import type * as Fetching from '@/runtime/network/mobileFetch';
import type * as Runtime from '@/runtime/network/mobileNetworkRuntime';
import type * as Client from '@/runtime/network/webApiClient';

/** The network modules as a new process has them: in the foreground, nobody signed in. */
export function freshNetwork() {
  jest.resetModules();
  return {
    ...jest.requireActual<typeof Runtime>('@/runtime/network/mobileNetworkRuntime'),
    ...jest.requireActual<typeof Fetching>('@/runtime/network/mobileFetch'),
    ...jest.requireActual<typeof Client>('@/runtime/network/webApiClient'),
  };
}

export function testSession(userId: string, token = `token-of-${userId}`) {
  return { access_token: token, refresh_token: `refresh-${token}`, user: { id: userId } };
}
